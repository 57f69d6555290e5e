import Ionicons from '@expo/vector-icons/Ionicons';
import { useState, type Dispatch, type SetStateAction } from 'react';
import { StyleSheet, View } from 'react-native';

import { useTranslation } from '@/i18n/translator';
import { ageOn, MINIMUM_AGE, toLocalDate, type Birthday } from '@/onboarding/birthday';
import { BirthdayWheels } from '@/onboarding/BirthdayWheels';
import { AS_TEXT, getZodiacSign, signName } from '@/onboarding/zodiac';
import { showAlert } from '@/ui/alerts';
import { Button } from '@/ui/Button';
import { SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

import { PickerSheet } from '../PickerSheet';

import { MONTH_NAMES } from './birthdayText';

interface BirthdaySheetProps {
  visible: boolean;
  birthday: Birthday;
  onChange: Dispatch<SetStateAction<Birthday>>;
  /** Only for the birthday of an adult. */
  onConfirm: () => void;
  onClose: () => void;
}

const isUnderAge = (birthday: Birthday) => ageOn(new Date(), birthday) < MINIMUM_AGE;

export function BirthdaySheet({ birthday, onChange, onConfirm, ...sheet }: BirthdaySheetProps) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const [isRolling, setIsRolling] = useState(false);
  const { sign, icon } = getZodiacSign(toLocalDate(birthday));

  const confirm = () => {
    if (!isUnderAge(birthday)) return onConfirm();
    void showAlert(t('profile.ageRequirementTitle'), t('profile.ageRequirementMessage'));
  };

  return (
    <PickerSheet
      {...sheet}
      title={t('onboarding.birthdayTitle')}
      closeLabel={t('profile.closeBirthdayPicker')}
      footer={
        <>
          {isUnderAge(birthday) && (
            <View style={styles.line}>
              <Ionicons name="warning" size={16} color={colors.text.error} aria-hidden />
              <Text
                style={[styles.note, { color: colors.text.error }]}
                accessibilityLiveRegion="polite"
              >
                {t('profile.ageRequirementMessage')}
              </Text>
            </View>
          )}
          <Button
            title={t('common.confirm')}
            disabled={isUnderAge(birthday) || isRolling}
            onPress={confirm}
            accessibilityLabel={t('profile.confirmBirthdayLabel')}
          />
        </>
      }
      testID="profile-edit-birthday"
    >
      <BirthdayWheels
        birthday={birthday}
        onChange={onChange}
        onRollingChange={setIsRolling}
        monthNames={MONTH_NAMES}
        headings={{
          month: t('profile.pickerMonth'),
          day: t('profile.pickerDay'),
          year: t('profile.pickerYear'),
        }}
        testIDPrefix="profile-edit-birthday"
      />
      <View style={[styles.line, styles.zodiac]}>
        <Text style={[TYPOGRAPHY.title, { color: colors.primary }]} aria-hidden>
          {icon + AS_TEXT}
        </Text>
        <Text style={[TYPOGRAPHY.subheading, { color: colors.text.primary }]}>
          {t('onboarding.zodiacYoureA', { sign: t(`onboarding.zodiac${signName(sign)}`) })}
        </Text>
      </View>
      <Text style={[styles.note, { color: colors.text.secondary }]}>
        {t(`onboarding.zodiacTagline.${sign}`)}
      </Text>
    </PickerSheet>
  );
}

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: SPACING.sm },
  zodiac: { marginTop: SPACING.lg },
  note: { ...TYPOGRAPHY.note, flexShrink: 1, textAlign: 'center' },
});
