/*
 * Offers three wheels, for month, day and year, that together edit one `Birthday`. A wheel reports
 * an index, which `change` merges as a part into the parent's state; the new birthday comes back
 * as a prop and sets the selected indices and the number of days. Rolling is noted per wheel and
 * reported to the parent as a single flag.
 */
import { memo, useRef, type Dispatch, type SetStateAction } from 'react';
import { StyleSheet, View } from 'react-native';

import { useTranslation } from '@/i18n/translator';
import { SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';

import { BIRTH_YEARS, daysInMonth, upTo, withPart, type Birthday } from '../birthday';

import { WheelPicker } from './WheelPicker';

/**
 * The order matters: a position here is the month number less one, so index 0 is month 1.
 */
const MONTH_KEYS = [
  'onboarding.monthJanuary',
  'onboarding.monthFebruary',
  'onboarding.monthMarch',
  'onboarding.monthApril',
  'onboarding.monthMay',
  'onboarding.monthJune',
  'onboarding.monthJuly',
  'onboarding.monthAugust',
  'onboarding.monthSeptember',
  'onboarding.monthOctober',
  'onboarding.monthNovember',
  'onboarding.monthDecember',
] as const;

interface BirthdayWheelsProps {
  birthday: Birthday;
  /**
   * Must accept an updater function, since `change` passes one. A state setter also keeps its
   * identity between renders, without which the memo would not spare any work.
   */
  onChange: Dispatch<SetStateAction<Birthday>>;
  /** While any wheel rolls, the date in sight is not `birthday`. */
  onRollingChange: (isRolling: boolean) => void;
}

/** Memoised: there are more than a hundred values on the wheels. */
export const BirthdayWheels = memo(
  ({ birthday, onChange, onRollingChange }: BirthdayWheelsProps) => {
    const { t } = useTranslation();
    const { colors } = useTheme();

    // Merges into the latest state, not into the `birthday` of this render, so two wheels that
    // settle close together do not undo each other's part.
    const change = (part: Partial<Birthday>) => onChange((current) => withPart(current, part));

    // Kept in a ref because nothing here is drawn from it: the notes survive between renders, and
    // changing them causes none.
    const rolling = useRef({ month: false, day: false, year: false });
    // The parent hears false only when the last wheel rests. If month and day both roll and the
    // month stops, the day's entry is still true, so true is reported again; once the day stops
    // too, false goes out.
    const noteRolling = (wheel: keyof Birthday, isRolling: boolean) => {
      rolling.current[wheel] = isRolling;
      onRollingChange(Object.values(rolling.current).includes(true));
    };

    // Spread into all three wheels, so that a change of look reaches each of them.
    const look = {
      wheelContainerStyle: { backgroundColor: colors.background.tertiary },
      selectionHighlightStyle: { backgroundColor: colors.primary },
      renderItem: (value: string | number, isSelected: boolean) => (
        <Text
          style={[
            styles.value,
            { color: isSelected ? colors.text.primary : colors.text.secondary },
            isSelected && styles.selected,
          ]}
          numberOfLines={1}
          adjustsFontSizeToFit
        >
          {value}
        </Text>
      ),
    };

    // Months and days count from one, indices from zero: 15 June selects indices 5 and 14. The
    // list of days follows the month and year of `birthday`, so it can grow or shrink when another
    // wheel settles. A year that is not in `BIRTH_YEARS` gives -1, which `Math.max` lifts to 0,
    // the first entry.
    return (
      <View style={styles.row} testID="onboarding-birthday-picker">
        <WheelPicker
          {...look}
          width={120}
          items={MONTH_KEYS.map((key) => t(key))}
          selectedIndex={birthday.month - 1}
          onSelect={(index) => change({ month: index + 1 })}
          onRollingChange={(isRolling) => noteRolling('month', isRolling)}
          getAccessibilityLabel={(month) => month}
          testIDPrefix="onboarding-birthday-month"
        />
        <WheelPicker
          {...look}
          width={60}
          items={upTo(daysInMonth(birthday))}
          selectedIndex={birthday.day - 1}
          onSelect={(index) => change({ day: index + 1 })}
          onRollingChange={(isRolling) => noteRolling('day', isRolling)}
          getAccessibilityLabel={(day) => `Day ${day}`}
          testIDPrefix="onboarding-birthday-day"
        />
        <WheelPicker
          {...look}
          width={80}
          items={BIRTH_YEARS}
          selectedIndex={Math.max(BIRTH_YEARS.indexOf(birthday.year), 0)}
          onSelect={(index) => change({ year: BIRTH_YEARS[index] })}
          onRollingChange={(isRolling) => noteRolling('year', isRolling)}
          getAccessibilityLabel={String}
          testIDPrefix="onboarding-birthday-year"
        />
      </View>
    );
  },
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', justifyContent: 'center', gap: SPACING.sm },
  value: { fontFamily: 'DMSans-Regular', fontSize: 18, textAlign: 'center' },
  selected: { fontFamily: 'DMSans-SemiBold' },
});
