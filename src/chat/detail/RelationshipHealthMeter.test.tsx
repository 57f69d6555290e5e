import { render, screen } from '@testing-library/react-native';

import { providers } from '@/testing/providers';
import { LIGHT_COLORS } from '@/ui/colors';

import { RelationshipHealthMeter } from './RelationshipHealthMeter';

const count = (sign: string) => screen.queryAllByText(sign, { includeHiddenElements: true }).length;

beforeEach(() => jest.useFakeTimers());

test.each([
  { badXp: 2, faces: 2, warning: 'Theo seems slightly tense.' },
  { badXp: 3, faces: 3, warning: 'Theo seems a bit reserved lately.' },
  { badXp: 6, faces: 6, warning: /^Theo seems hurt/ },
  { badXp: 10, faces: 10, warning: /^Theo feels distant/, tip: true },
  { badXp: 40, faces: 15, warning: /^Theo feels distant/, tip: true },
  { badXp: 2, isCritical: true, faces: 1, warning: /^Theo's feelings are deeply hurt/, tip: true },
])(
  'a strain of $badXp shows $faces faces and $warning',
  async ({ faces, warning, tip, ...meter }) => {
    await render(<RelationshipHealthMeter {...meter} characterName="Theo" />, providers());
    expect([count('😞'), count('💔')]).toEqual([faces, meter.isCritical ? 1 : 0]);
    expect(screen.getByText(warning)).toBeVisible();
    expect(screen.queryAllByText(/Tip:/)).toHaveLength(tip ? 1 : 0);
  },
);

test('the compact form keeps the faces and the last change, and no strain shows nothing', async () => {
  const meter = (badXp: number, change: number) => (
    <RelationshipHealthMeter compact badXp={badXp} badXpChange={change} />
  );
  await render(meter(12, 2), providers());
  expect(count('😞')).toBe(12);
  expect(screen.queryByText(/distant|Tip/)).toBeNull();
  expect(screen.getByText('+2')).toHaveStyle({ color: LIGHT_COLORS.text.error });

  await screen.rerender(meter(11, -1));
  expect(screen.getByText('-1')).toHaveStyle({ color: LIGHT_COLORS.status.success });

  await screen.rerender(meter(0, -11));
  expect(count('😞') + count('-11')).toBe(0);
});
