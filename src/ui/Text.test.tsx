/*
 * Checks what `Text` and `TextInput` make of the device's settings: the limit on font scale, the
 * extra weight of bold text and the marks that keep mixed scripts in order. Some tests render the
 * components, others ask the functions of `boldText` directly. The weight comes from
 * `sandboxDevice`, the direction from a replaced `I18nManager.isRTL`.
 */
import { act, render, screen } from '@testing-library/react-native';
import { AppState, I18nManager, type TextStyle } from 'react-native';

import { fontWeight } from '@/platform/fontWeight';

import {
  computeBoldOverride,
  getFontWeightAdjustment,
  initBoldText,
  refreshBoldText,
} from './boldText';
import { Text } from './Text';
import { TextInput } from './TextInput';
import { MAX_FONT_SCALE } from './typography';

test('large text of the system settings has its limit, and bold text shows when the user comes back', async () => {
  // Must come before `initBoldText`, or the listener registered there isn't recorded and
  // `returnToApp` has nothing to call.
  const listen = jest.spyOn(AppState, 'addEventListener');
  initBoldText();
  const returnToApp = () => act(async () => listen.mock.calls[0]?.[1]('active'));

  await render(
    <>
      <Text style={{ fontFamily: 'DMSans-Regular' }}>Mara</Text>
      <Text>is typing</Text>
    </>,
  );
  expect(screen.getByText('Mara')).toHaveStyle({ fontFamily: 'DMSans-Regular' });
  expect(screen.getByText('Mara')).toHaveProp('maxFontSizeMultiplier', MAX_FONT_SCALE);

  // The new weight shows only after the return. A known font family changes to its bold file; text
  // without a family gets a number, 400 + 300 = 700.
  sandboxDevice.fontWeightAdjustment = 300;
  await returnToApp();
  expect(screen.getByText('Mara')).toHaveStyle({ fontFamily: 'DMSans-Bold' });
  expect(screen.getByText('is typing')).toHaveStyle({ fontWeight: '700' });

  sandboxDevice.fontWeightAdjustment = 0;
  await returnToApp();
  expect(screen.getByText('Mara')).toHaveStyle({ fontFamily: 'DMSans-Regular' });
});

test('keeps the setting of the start where the device has no newer word', async () => {
  sandboxDevice.fontWeightAdjustment = 300;
  // The first refresh gets null and the second a failure. Neither may reset the 300 to 0.
  jest
    .spyOn(fontWeight, 'getAdjustment')
    .mockResolvedValueOnce(null)
    .mockRejectedValueOnce(new Error('no activity'));

  await refreshBoldText();
  expect(getFontWeightAdjustment()).toBe(300);
  await refreshBoldText();
  expect(getFontWeightAdjustment()).toBe(300);
});

// Turned means led by U+200F, the right-to-left mark. The turned rows begin with Latin letters or
// digits and have Arabic letters further on. Arabic digits alone don't count, nor do Arabic
// letters within an isolate, as in the row with the time.
test.each([
  [true, 'Mara يكتب الآن...', true],
  [true, '5 / 20 XP لبلوغ المستوى', true],
  [true, '٣٧ / ٢٠٦ XP لبلوغ المستوى', true],
  [true, 'Total XP: ٦٤٠', false],
  [true, 'تعرّف على Mara', false],
  [true, 'See you soon!', false],
  [true, 'Closed from \u20686:30 م\u2069 on', false],
  [false, 'Keep العربية', false],
])('in a layout with isRTL %s, "%s" is turned right to left: %s', async (isRTL, text, isTurned) => {
  // Put back before the expectations, so a failing one doesn't leave its direction to the next
  // test.
  const direction = jest.replaceProperty(I18nManager, 'isRTL', isRTL);
  await render(
    <>
      <Text>{text}</Text>
      <TextInput placeholder={text} />
    </>,
  );
  direction.restore();
  const shown = isTurned ? `\u200f${text}` : text;
  expect(screen.getByText(shown)).toBeOnTheScreen();
  expect(screen.getByPlaceholderText(shown)).toBeOnTheScreen();
});

// U+2066 and U+2069 enclose a run that is read left to right. Children in pieces are joined first,
// so '+' and 22 share one pair. Only the number with its sign is enclosed, not the Arabic word
// after it, and a bare 22 needs nothing.
test.each([
  [['+', 22], '\u2066+22\u2069'],
  [[1, ' / ', 3], '\u20661 / 3\u2069'],
  ['99+', '\u206699+\u2069'],
  ['-5 جوهرة', '\u2066-5\u2069 جوهرة'],
  ['10-20', '\u206610-20\u2069'],
  ['22', '22'],
])('in a layout from right to left, %j keeps its signs in place', async (children, shown) => {
  const direction = jest.replaceProperty(I18nManager, 'isRTL', true);
  await render(<Text>{children}</Text>);
  direction.restore();
  expect(screen.getByText(shown)).toBeOnTheScreen();
});

// Null means that the style stays as it is. 600 + 50 = 650 becomes 700, while 600 + 40 = 640 falls
// back to 600 and changes nothing. 700 + 300 stops at 900, a weight that isn't known counts as
// 400, and an icon font is left alone even with a weight.
test.each<[TextStyle, number, TextStyle | null]>([
  [{ fontFamily: 'Fraunces-SemiBold' }, 300, { fontFamily: 'Fraunces-Bold' }],
  [{ fontFamily: 'DMSans-Bold' }, 300, null],
  [{ fontFamily: 'ionicons', fontWeight: '400' }, 300, null],
  [{ fontWeight: 'bold' }, 300, { fontWeight: '900' }],
  [{ fontWeight: 900 }, 300, null],
  [{ fontWeight: '600' }, 50, { fontWeight: '700' }],
  [{ fontWeight: '600' }, 40, null],
  [{ fontWeight: 'semibold' as TextStyle['fontWeight'] }, 300, { fontWeight: '700' }],
  [{}, -100, null],
])('%j with %i more weight becomes %j', (style, adjustment, expected) => {
  expect(computeBoldOverride(style, adjustment)).toEqual(expected);
});
