import Ionicons from '@expo/vector-icons/Ionicons';
import { useState } from 'react';
import { Pressable, StyleSheet } from 'react-native';

import { useTranslation } from '@/i18n/translator';
import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

import { TIMEZONE_OPTIONS, timezoneLabel } from '../timezones';

import { Field, PickerButton } from './fields';
import { PickerSheet } from './PickerSheet';

interface LocationFieldProps {
  timezone: string;
  onChange: (timezone: string) => void;
}

export function LocationField({ timezone, onChange }: LocationFieldProps) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const [isOpen, setIsOpen] = useState(false);
  const location = timezoneLabel(timezone);

  return (
    <Field label={t('profile.fieldLocation')}>
      <PickerButton
        text={location}
        onPress={() => setIsOpen(true)}
        accessibilityLabel={t('profile.selectLocationLabel', { location })}
      />
      <PickerSheet
        visible={isOpen}
        title={t('profile.selectLocation')}
        closeLabel={t('profile.closeLocationPicker')}
        onClose={() => setIsOpen(false)}
        testID="profile-edit-location"
      >
        {TIMEZONE_OPTIONS.map(({ value, label }) => (
          <Pressable
            key={value}
            style={[styles.entry, value === timezone && { backgroundColor: `${colors.primary}1F` }]}
            onPress={() => {
              onChange(value);
              setIsOpen(false);
            }}
            accessibilityRole="button"
            aria-selected={value === timezone}
            accessibilityLabel={t('profile.selectLocationOption', { label })}
          >
            <Text style={[TYPOGRAPHY.lead, { color: colors.text.primary }]}>{label}</Text>
            {value === timezone && <Ionicons name="checkmark" size={20} color={colors.primary} />}
          </Pressable>
        ))}
      </PickerSheet>
    </Field>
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
