import { fireEvent, render, screen } from '@testing-library/react-native';
import { useState } from 'react';

import { pass } from '@/testing/clock';
import { fakeApi, lateReply, refusal, type FakeApi } from '@/testing/fakeApi';
import { havePhoto } from '@/testing/photos';
import { providers } from '@/testing/providers';
import { Text } from '@/ui/Text';
import { toastManager } from '@/ui/toastManager';

import { FeedbackBottomSheet } from './FeedbackBottomSheet';

function Settings() {
  const [visible, setVisible] = useState(false);
  return (
    <>
      <Text onPress={() => setVisible(true)}>open</Text>
      <FeedbackBottomSheet visible={visible} onClose={() => setVisible(false)} />
    </>
  );
}

let api: FakeApi;
let toasts: jest.SpyInstance;
const sheet = () => screen.queryByTestId('feedback-sheet');
const field = () => screen.getByPlaceholderText('Describe your feedback');
async function tap(label: string) {
  await fireEvent.press(screen.getByLabelText(label));
  await pass(0);
}
async function open() {
  await fireEvent.press(screen.getByText('open'));
  await pass(800);
  await fireEvent(sheet()!, 'show');
}

beforeEach(async () => {
  jest.useFakeTimers();
  api = fakeApi({ 'POST /api/feedback': {} });
  toasts = jest.spyOn(toastManager, 'show');
  havePhoto();
  await render(<Settings />, providers());
  await open();
});
afterEach(async () => {
  await pass(6000);
  jest.restoreAllMocks();
});

test.each([
  { taps: ['Bug', 'Add Screenshot'], sent: { category: 'bug', screenshot: 'jpeg' } },
  { taps: ['Bug', 'Add Screenshot', 'Remove screenshot'], sent: { category: 'bug' } },
  { taps: ['Bug', 'Add Screenshot', 'Suggestion', 'Bug'], sent: { category: 'bug' } },
  { taps: ['Bug', 'Add Screenshot', 'Feature'], sent: { category: 'feature_request' } },
])('$taps sends $sent', async ({ taps, sent }) => {
  for (const label of taps) await tap(label);
  await fireEvent.changeText(field(), '  ');
  await tap('Submit Feedback');
  await fireEvent.changeText(field(), ' It hums. ');
  await tap('Submit Feedback');
  await pass(1000);
  expect(api.asked.map(({ form }) => form)).toEqual([{ ...sent, body: 'It hums.' }]);
  expect(toasts.mock.calls).toEqual([['success', { text1: 'Thanks for your feedback!' }]]);
  expect(sheet()).toBeNull();
});

test('a failure shows above the sheet, and keeps what was written', async () => {
  expectConsoleError(/Failed to submit feedback/);
  api.answer({ 'POST /api/feedback': refusal(400) });
  await tap('Bug');
  await fireEvent.changeText(field(), 'It hums.');
  await tap('Submit Feedback');
  await pass(100);
  expect(sheet()).toHaveTextContent(/Something went wrong/);
  expect(field()).toHaveDisplayValue('It hums.');
});

test('left with Back while it is sent, it thanks later and lets the next opening alone', async () => {
  const late = lateReply();
  api.answer({ 'POST /api/feedback': late.reply });
  await tap('Bug');
  await fireEvent.changeText(field(), 'It hums.');
  await tap('Submit Feedback');
  await tap('Submit Feedback');
  await fireEvent(sheet()!, 'requestClose');

  await open();
  expect(field()).toHaveDisplayValue('');
  await fireEvent.changeText(field(), 'And another thing');
  late.send({});
  await pass(1000);
  expect(api.asked).toHaveLength(1);
  expect(toasts).toHaveBeenCalledWith('success', expect.anything());
  expect(field()).toHaveDisplayValue('And another thing');
});
