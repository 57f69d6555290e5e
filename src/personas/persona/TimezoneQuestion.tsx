/*
 * Shows the timezone on a button that opens a sheet for choosing another. Only whether the sheet
 * is open is kept here: the choice goes up through onChange and comes back as the timezone prop,
 * which feeds both the button and the sheet.
 */
import { useState } from 'react';
import { Pressable, StyleSheet } from 'react-native';

import { useTranslation } from '@/i18n/translator';
import { COLORS } from '@/ui/colors';
import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { TYPOGRAPHY } from '@/ui/typography';

import { DEFAULT_TIMEZONE, timezoneLabel } from '../timezones';
import { TimezoneSheet } from '../TimezoneSheet';

import { Note, Question } from './controls';

interface Props {
  timezone?: string;
  onChange: (timezone: string) => void;
}

/**
 * The default is only for show. A form without a timezone displays DEFAULT_TIMEZONE, but its field
 * stays undefined until the player picks one. It steps in for undefined alone, not for an empty
 * text, which formOf has turned into undefined before.
 */
export function TimezoneQuestion({ timezone = DEFAULT_TIMEZONE, onChange }: Props) {
  const { t } = useTranslation();
  const [isOpen, setOpen] = useState(false);
  // Read out as well as displayed, so both name the zone alike.
  const shown = timezoneLabel(timezone);
  return (
    <Question label={t('persona.timezoneLabel')}>
      <Note>{t('persona.timezoneHelper')}</Note>
      <Pressable
        onPress={() => setOpen(true)}
        style={styles.button}
        accessibilityRole="button"
        accessibilityLabel={t('persona.selectTimezoneLabel', { timezone: shown })}
        testID="persona-edit-modal-timezone-button"
      >
        <Text style={styles.zone}>{shown}</Text>
        <Text style={styles.arrow}>▼</Text>
      </Pressable>
      <TimezoneSheet
        visible={isOpen}
        timezone={timezone}
        onChange={onChange}
        onClose={() => setOpen(false)}
        title={t('persona.selectTimezoneTitle')}
        closeLabel={t('persona.closeTimezonePicker')}
        optionLabel={(label) => t('persona.selectTimezoneOption', { label })}
        testID="persona-edit-modal-timezone"
      />
    </Question>
  );
}

/**
 * The zone takes up the free width, which pushes the arrow to the end of the row.
 */
const styles = StyleSheet.create({
  button: {
    minHeight: 48,
    flexDirection: 'row',
    alignItems: 'center',
    paddingHorizontal: SPACING.lg,
    borderWidth: 1.5,
    borderColor: COLORS.border.medium,
    borderRadius: BORDER_RADIUS.lg,
    backgroundColor: COLORS.inputBg,
  },
  zone: { ...TYPOGRAPHY.body, flex: 1, color: COLORS.text.primary },
  arrow: { fontSize: 10, color: COLORS.text.secondary },
});
