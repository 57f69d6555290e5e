/*
 * Checks that what the result card shows agrees with what a screen reader is told, and that a
 * press reports the date's id.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';

import type { DateOutcome } from '@/chat/types';
import { ThemeProvider } from '@/ui/ThemeProvider';

import { DateResultCard } from './DateResultCard';

// A missing outcome counts as neutral, an unlisted one keeps its raw name under a calendar, and a
// score of 0 still gives 0/10 where null gives nothing.
test.each([
  ['success', 25, 8, /✨.*Success\+25 XP8\/10Tap/, 'Success\n+25 XP\n8/10'],
  ['catastrophic', -12, null, /💥.*Catastrophic-12 XPTap/, 'Catastrophic\n-12 XP'],
  ['mixed_result', 0, 0, /📅.*Mixed_result\+0 XP0\/10Tap/, 'Mixed_result\n+0 XP\n0/10'],
  [undefined, undefined, undefined, /😊.*NeutralTap/, 'Neutral'],
])('%s with %s XP and a score of %s', async (outcome, delta, score, text, spoken) => {
  const onPress = jest.fn();
  const dateResult = {
    date_instance_id: '41',
    title: 'Night market',
    outcome: outcome as DateOutcome | undefined,
    relationship_delta: delta,
    compatibility_score: score,
  };
  await render(<DateResultCard dateResult={dateResult} onPress={onPress} />, {
    wrapper: ThemeProvider,
  });
  const card = screen.getByRole('button', { name: 'View Night market date results' });
  expect(card).toHaveTextContent(text);
  expect(card).toHaveProp('accessibilityHint', spoken);
  await fireEvent.press(card);
  // The id arrives as the string 41 and is handed on as a number.
  expect(onPress).toHaveBeenCalledWith(41);
});
