/*
 * Runs the review question with its real hook, coordinator and stored state, replacing only the
 * store's own review calls. A small host completes dates and shows the question when the hook asks
 * for it. Each test begins with an emptied store and one completed date, which is enough to open
 * the question.
 */
import { fireEvent, render, screen, userEvent } from '@testing-library/react-native';

import { getState, incrementDateCompletionCount } from '@/core/reviewGate';
import { keyValueStore } from '@/platform/keyValueStore';
import { storeReview } from '@/platform/storeReview';
import { pass } from '@/testing/clock';

import { RateAppPreprompt } from './RateAppPreprompt';
import { Text } from './Text';
import { ThemeProvider } from './ThemeProvider';
import { useReviewPrompt } from './useReviewPrompt';

function Host() {
  const prompt = useReviewPrompt();
  // The count is stored before the hook is asked, because eligibility would otherwise be judged
  // without this date.
  const completeDate = async () => {
    await incrementDateCompletionCount();
    await prompt.requestReviewIfEligible('date_completion');
  };
  return (
    <ThemeProvider>
      <Text onPress={completeDate}>Complete a date</Text>
      <RateAppPreprompt
        visible={prompt.showPreprompt}
        onYes={prompt.handlePrepromptYes}
        onMaybeLater={prompt.handlePrepromptNo}
        onDropped={prompt.handlePrepromptDropped}
        onShown={prompt.handlePrepromptShown}
      />
    </ThemeProvider>
  );
}

const completeDate = () => fireEvent.press(screen.getByText('Complete a date'));
/**
 * No native window opens in a test, so the event by which it reports being on screen is fired by
 * hand.
 */
const seeQuestion = () => fireEvent(screen.getByTestId('rate-app-preprompt'), 'show');

beforeEach(async () => {
  jest.useFakeTimers({ doNotFake: ['nextTick'] });
  // The store is emptied before the host is rendered, so neither the hook nor the first date meets
  // counts from an earlier test.
  await keyValueStore.removeMany(await keyValueStore.allKeys());
  await render(<Host />);
  await completeDate();
});
afterEach(() => {
  // The coordinator outlives a test: let it finish with this one's modal.
  jest.advanceTimersByTime(2000);
  jest.restoreAllMocks();
  jest.useRealTimers();
});

test('only who likes the app is sent on to the store', async () => {
  const user = userEvent.setup({ advanceTimers: jest.advanceTimersByTime });
  jest.spyOn(storeReview, 'isAvailable').mockResolvedValue(true);
  const request = jest.spyOn(storeReview, 'request').mockResolvedValue();

  await seeQuestion();
  // A refusal is counted but never reaches the store. The name is the button's accessibility
  // label, which is longer than its title.
  await user.press(screen.getByRole('button', { name: 'Maybe later, dismiss' }));
  expect(request).not.toHaveBeenCalled();
  expect((await getState()).prepromptDismissCount).toBe(1);

  // Three days on, the question may come again.
  await pass(3 * 86_400_000);
  await completeDate();
  await user.press(screen.getByRole('button', { name: 'Yes, loving it' }));
  expect(request).toHaveBeenCalled();
  expect((await getState()).userRated).toBe(true);
});

test('the pause until the next question starts when this one is seen, and only once', async () => {
  // The question is already open here, yet no time is stored: asking for it isn't enough, it has
  // to be seen.
  expect((await getState()).lastPromptAt).toBeNull();
  await seeQuestion();
  const { lastPromptAt } = await getState();
  expect(lastPromptAt).not.toBeNull();

  // A more urgent modal pushed it aside; now it is back.
  await pass(5000);
  await seeQuestion();
  expect((await getState()).lastPromptAt).toBe(lastPromptAt);
});
