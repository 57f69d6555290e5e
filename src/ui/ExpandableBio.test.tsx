/*
 * Pins the length beyond which a collapsed bio can be opened, counted in UTF-16 units.
 */
import { render, screen, userEvent } from '@testing-library/react-native';

import { ExpandableBio } from './ExpandableBio';

test.each([
  ['90 letters', 'a'.repeat(90), false],
  ['91 letters', 'a'.repeat(91), true],
  ['46 emoji, which count double', '😀'.repeat(46), true],
])('a bio of %s: expandable is %s', async (_, bio, expandable) => {
  const onToggle = jest.fn();
  await render(<ExpandableBio bio={bio} expanded={false} onToggle={onToggle} />);
  expect(screen.queryAllByText('...more')).toHaveLength(expandable ? 1 : 0);
  // The press starts at the text and reaches the handler through the Pressable around it, unless
  // that is disabled.
  await userEvent.press(screen.getByText(bio));
  expect(onToggle).toHaveBeenCalledTimes(expandable ? 1 : 0);
});
