import Ionicons from '@expo/vector-icons/Ionicons';
import { Pressable, StyleSheet } from 'react-native';

import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

import { PickerSheet } from './PickerSheet';
import { TIMEZONE_OPTIONS } from './timezones';

interface Props {
  visible: boolean;
  timezone: string;
  onChange: (timezone: string) => void;
  onClose: () => void;
  title: string;
  closeLabel: string;
  /** What a screen reader says of a row. */
  optionLabel: (label: string) => string;
  /** The sheet adds "-picker" to it, and each row its zone. */
  testID: string;
}

export function TimezoneSheet({ timezone, onChange, optionLabel, testID, ...sheet }: Props) {
  const { colors } = useTheme();
  return (
    <PickerSheet {...sheet} testID={`${testID}-picker`}>
      {TIMEZONE_OPTIONS.map(({ value, label }) => (
        <Pressable
          key={value}
          style={[styles.entry, value === timezone && { backgroundColor: `${colors.primary}1F` }]}
          onPress={() => {
            onChange(value);
            sheet.onClose();
          }}
          accessibilityRole="button"
          aria-selected={value === timezone}
          accessibilityLabel={optionLabel(label)}
          testID={`${testID}-${value}`}
        >
          <Text style={[TYPOGRAPHY.lead, { color: colors.text.primary }]}>{label}</Text>
          {value === timezone && <Ionicons name="checkmark" size={20} color={colors.primary} />}
        </Pressable>
      ))}
    </PickerSheet>
  );
}

const styles = StyleSheet.create({
  entry: {
    minHeight: 48,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: SPACING.md,
    borderRadius: BORDER_RADIUS.md,
  },
});
