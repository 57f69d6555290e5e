import { fireEvent, render, screen } from '@testing-library/react-native';

import { pass } from '@/testing/clock';
import { providers } from '@/testing/providers';

import { DatePreferenceModal } from './DatePreferenceModal';
import { RequestDateButton } from './RequestDateButton';
import type { DateStatus } from './types';

beforeEach(() => jest.useFakeTimers());
// The coordinator outlives a test: let it finish with this one's modal.
afterEach(() => pass(2000));

describe('DatePreferenceModal', () => {
  const part = (name: string) => screen.getByTestId(`date-preference-modal-${name}`);

  async function show() {
    const [onClose, onRequestDate] = [jest.fn(), jest.fn()];
    const modal = (more?: object) => (
      <DatePreferenceModal
        visible
        gemCost={50}
        isLoading={false}
        {...{ onClose, onRequestDate }}
        {...more}
      />
    );
    await render(modal(), providers());
    await pass(500);
    async function change(more: object) {
      await screen.rerender(modal(more));
      await pass(1000);
    }
    return { onClose, onRequestDate, change };
  }

  test.each([
    { typed: ' Tea \n', button: 'request', sent: 'Tea' },
    { typed: '  ', button: 'request', sent: undefined },
    { typed: 'Tea', button: 'surprise', sent: undefined },
  ])('$typed and the $button button ask for $sent', async ({ typed, button, sent }) => {
    const { onRequestDate } = await show();
    await fireEvent.changeText(part('input'), typed);
    expect(screen.getByText(`${typed.length}/200`)).toBeOnTheScreen();
    await fireEvent.press(part(`${button}-button`));
    expect(onRequestDate.mock.calls.map(([preference]) => preference)).toEqual([sent]);
  });

  test('takes nothing while a request is under way, and opens empty the next time', async () => {
    const { onClose, onRequestDate, change } = await show();
    await fireEvent.changeText(part('input'), 'Tea');
    await change({ isLoading: true });
    for (const name of ['overlay', 'close-button', 'surprise-button', 'request-button']) {
      await fireEvent.press(part(name));
    }
    await fireEvent(screen.getByTestId('date-preference-modal'), 'requestClose');
    expect([onClose.mock.calls, onRequestDate.mock.calls]).toEqual([[], []]);

    await change({ visible: false });
    await change({});
    expect(part('input')).toHaveDisplayValue('');
  });
});

test.each<[Partial<DateStatus>, string, string[]]>([
  [{ can_request_date: true }, 'Request Date for 50 gems', ['asked']],
  [{}, 'Request Date for 50 gems. Currently blocked.', []],
  [
    { request_blocked_reason: 'bad_xp' },
    'Request Date for 50 gems. Currently blocked.',
    ['bad_xp'],
  ],
  [
    { request_blocked_reason: 'insufficient_gems' },
    'Request Date for 50 gems. Tap to see options.',
    ['store'],
  ],
  [
    { request_blocked_reason: 'insufficient_gems', can_request_date: true, current_level: 1 },
    'Request Date locked. Reach level 2 to unlock.',
    [],
  ],
])('RequestDateButton for %j is "%s"', async (status, name, expected) => {
  const heard: string[] = [];
  await render(
    <RequestDateButton
      dateStatus={{
        can_request_date: false,
        current_level: 2,
        min_level: 2,
        gem_cost: 50,
        ...status,
      }}
      onPress={() => heard.push('asked')}
      onBlockedPress={(reason) => heard.push(reason)}
      onNavigateToStore={() => heard.push('store')}
      isLoading={false}
    />,
    providers(),
  );
  await fireEvent.press(screen.getByRole('button', { name }));
  await pass(500);
  const toStore = screen.queryByText('Go to Store');
  if (toStore) await fireEvent.press(toStore);
  expect(heard).toEqual(expected);
});
