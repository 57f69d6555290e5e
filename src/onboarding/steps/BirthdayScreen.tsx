/*
 * Asks for the date of birth and derives the zodiac sign from it. The wheels write to the local
 * `birthday`, from which each render works out the date for the zodiac card and the age check;
 * nothing reaches `continueWith` until the user goes on. That is barred while the age is below the
 * minimum or a wheel still rolls.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { useTranslation } from '@/i18n/translator';
import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

import {
  ageOn,
  CURRENT_YEAR,
  formatDateISO,
  MINIMUM_AGE,
  parseDateISO,
  toLocalDate,
  TYPICAL_AGE,
} from '../birthday';
import { BirthdayWheels } from '../BirthdayWheels';
import { useOnboarding } from '../OnboardingProvider';
import { getZodiacSign } from '../zodiac';

import { StepPage } from './StepPage';
import { useStepContinue } from './useStepContinue';
import { ZodiacCard } from './ZodiacCard';

export function BirthdayScreen() {
  const { t } = useTranslation();
  const { data } = useOnboarding();
  const continueWith = useStepContinue('birthday', 'Profile');
  // The initialiser runs on the first render only, so a later change of `data.dateOfBirth` does
  // not move the wheels. Without a stored date they start at 15 June, `TYPICAL_AGE` years before
  // `CURRENT_YEAR`.
  const [birthday, setBirthday] = useState(() =>
    data.dateOfBirth
      ? parseDateISO(data.dateOfBirth)
      : { year: CURRENT_YEAR - TYPICAL_AGE, month: 6, day: 15 },
  );
  // While this is true, `birthday` may lag behind what the wheels show, so going on would send a
  // date the user is just leaving.
  const [isRolling, setIsRolling] = useState(false);
  const { year, month, day } = birthday;
  const date = toLocalDate(birthday);
  // Worked out on each render against the present day. An age equal to `MINIMUM_AGE` passes.
  const isUnderAge = ageOn(new Date(), birthday) < MINIMUM_AGE;

  // The same two values go out twice: first under the server's field names, then under the names
  // used in the onboarding data.
  const handleContinue = () => {
    const dateOfBirth = formatDateISO(year, month, day);
    const zodiacSign = getZodiacSign(date).sign;
    void continueWith(
      { date_of_birth: dateOfBirth, zodiac_sign: zodiacSign },
      { dateOfBirth, zodiacSign },
    );
  };

  return (
    <StepPage
      step="birthday"
      title={t('onboarding.birthdayTitle')}
      previous="Gender"
      canContinue={!isUnderAge && !isRolling}
      refusal={isUnderAge && <UnderAgeNotice />}
      onContinue={handleContinue}
    >
      <View style={styles.content}>
        <BirthdayWheels birthday={birthday} onChange={setBirthday} onRollingChange={setIsRolling} />
        <ZodiacCard date={date} />
      </View>
    </StepPage>
  );
}

/**
 * `accessible` joins the box into one element that is read by its label, and the polite live
 * region lets Android announce the notice when it appears without cutting off other speech.
 */
function UnderAgeNotice() {
  const { t } = useTranslation();
  const { colors } = useTheme();
  return (
    <View
      style={[
        styles.error,
        { backgroundColor: colors.background.error, borderColor: colors.border.error },
      ]}
      accessible
      accessibilityLabel="You must be 18 or older to use Zavrin"
      accessibilityLiveRegion="polite"
      testID="onboarding-birthday-age-error"
    >
      <Text style={[styles.errorText, { color: colors.text.error }]}>
        {t('onboarding.ageRestriction')}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  content: { gap: SPACING.xl, paddingTop: 40 },
  error: { padding: SPACING.md, borderWidth: 1, borderRadius: BORDER_RADIUS.md },
  errorText: { ...TYPOGRAPHY.label, textAlign: 'center' },
});
