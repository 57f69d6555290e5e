import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { useTranslation } from '@/i18n/translator';
import { CURRENT_YEAR, formatDateISO, toLocalDate, TYPICAL_AGE } from '@/onboarding/birthday';
import { AS_TEXT, getZodiacSign, signName } from '@/onboarding/zodiac';
import { showAlert } from '@/ui/alerts';
import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

import { BirthdaySheet } from './BirthdaySheet';
import { readBirthday, spellBirthday } from './birthdayText';
import { Field, PickerButton } from './fields';
import type { ProfileForm } from './profileForm';

interface BirthdayFieldProps {
  birthday?: string;
  isLocked: boolean;
  onChange: (fields: Pick<ProfileForm, 'birthday' | 'zodiacSign'>) => void;
}

export function BirthdayField({ birthday, isLocked, onChange }: BirthdayFieldProps) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const [isOpen, setIsOpen] = useState(false);
  const [picked, setPicked] = useState({ year: CURRENT_YEAR - TYPICAL_AGE, month: 1, day: 1 });
  const date = birthday ? readBirthday(birthday) : null;
  const zodiac = date && getZodiacSign(toLocalDate(date));

  const open = () => {
    if (isLocked) {
      void showAlert(t('profile.birthdayLockedTitle'), t('profile.birthdayLockedHint'));
      return;
    }
    if (date) setPicked(date);
    setIsOpen(true);
  };

  const confirm = () => {
    onChange({
      birthday: formatDateISO(picked.year, picked.month, picked.day),
      zodiacSign: getZodiacSign(toLocalDate(picked)).sign,
    });
    setIsOpen(false);
  };

  return (
    <Field label={t('profile.fieldBirthday')}>
      <PickerButton
        text={date ? spellBirthday(date) : t('profile.setBirthday')}
        badge={
          zodiac && (
            <View style={[styles.badge, { backgroundColor: `${colors.primary}26` }]}>
              <Text style={[TYPOGRAPHY.caption, { color: colors.text.primary }]}>
                {zodiac.icon + AS_TEXT} {signName(zodiac.sign)}
              </Text>
            </View>
          )
        }
        isLocked={isLocked}
        onPress={open}
        accessibilityLabel={
          date && zodiac
            ? t('profile.birthdayAccessibility', { date: `${spellBirthday(date)}, ${zodiac.sign}` })
            : t('profile.setBirthdayLabel')
        }
        accessibilityHint={t(
          isLocked ? 'profile.birthdayLockedAccessibilityHint' : 'profile.birthdayChangeHint',
        )}
      />
      {isLocked && (
        <Text style={[TYPOGRAPHY.caption, { color: colors.text.secondary }]}>
          {t('profile.birthdayLockedHint')}
        </Text>
      )}
      <BirthdaySheet
        visible={isOpen}
        birthday={picked}
        onChange={setPicked}
        onConfirm={confirm}
        onClose={() => setIsOpen(false)}
      />
    </Field>
  );
}

const styles = StyleSheet.create({
  badge: { paddingVertical: 2, paddingHorizontal: SPACING.sm, borderRadius: BORDER_RADIUS.round },
});
