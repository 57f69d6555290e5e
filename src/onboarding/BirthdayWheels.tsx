import { memo, useRef, useState, type Dispatch, type SetStateAction } from 'react';
import { StyleSheet, View } from 'react-native';

import { useTranslation } from '@/i18n/translator';
import { SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';

import { BIRTH_YEARS, daysInMonth, upTo, withPart, type Birthday } from './birthday';
import { WheelPicker } from './steps/WheelPicker';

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
  onChange: Dispatch<SetStateAction<Birthday>>;
  /** While any wheel rolls, the date in sight is not `birthday`. */
  onRollingChange: (isRolling: boolean) => void;
  /** In the place of the translated ones. */
  monthNames?: readonly string[];
  headings?: Record<keyof Birthday, string>;
  testIDPrefix?: string;
}

/** Memoised: there are more than a hundred values on the wheels. */
export const BirthdayWheels = memo(
  ({
    birthday,
    onChange,
    onRollingChange,
    monthNames,
    headings,
    testIDPrefix = 'onboarding-birthday',
  }: BirthdayWheelsProps) => {
    const { t } = useTranslation();
    const { colors } = useTheme();
    // A stored year stays on offer, however far off it is.
    const [years] = useState(() =>
      [...new Set([birthday.year, ...BIRTH_YEARS])].sort((a, b) => b - a),
    );

    const change = (part: Partial<Birthday>) => onChange((current) => withPart(current, part));

    const rolling = useRef({ month: false, day: false, year: false });
    const noteRolling = (wheel: keyof Birthday, isRolling: boolean) => {
      rolling.current[wheel] = isRolling;
      onRollingChange(Object.values(rolling.current).includes(true));
    };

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

    return (
      <View style={styles.row} testID={`${testIDPrefix}-picker`}>
        <WheelPicker
          {...look}
          width={120}
          items={monthNames ?? MONTH_KEYS.map((key) => t(key))}
          selectedIndex={birthday.month - 1}
          onSelect={(index) => change({ month: index + 1 })}
          onRollingChange={(isRolling) => noteRolling('month', isRolling)}
          getAccessibilityLabel={(month) => month}
          heading={headings?.month}
          testIDPrefix={`${testIDPrefix}-month`}
        />
        <WheelPicker
          {...look}
          width={60}
          items={upTo(daysInMonth(birthday))}
          selectedIndex={birthday.day - 1}
          onSelect={(index) => change({ day: index + 1 })}
          onRollingChange={(isRolling) => noteRolling('day', isRolling)}
          getAccessibilityLabel={(day) => `Day ${day}`}
          heading={headings?.day}
          testIDPrefix={`${testIDPrefix}-day`}
        />
        <WheelPicker
          {...look}
          width={80}
          items={years}
          selectedIndex={years.indexOf(birthday.year)}
          onSelect={(index) => change({ year: years[index] })}
          onRollingChange={(isRolling) => noteRolling('year', isRolling)}
          getAccessibilityLabel={String}
          heading={headings?.year}
          testIDPrefix={`${testIDPrefix}-year`}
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
