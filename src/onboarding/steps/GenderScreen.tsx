/*
 * Asks for the user's own gender. The choice lives in local state, seeded from the stored answer,
 * and goes to `continueWith` only when the user goes on. The stored `interestedIn` decides nothing
 * but the order of the options.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { useTranslation } from '@/i18n/translator';

import { AVAILABLE_GENDERS } from '../constants';
import { useOnboarding } from '../OnboardingProvider';
import type { Gender, InterestedIn } from '../types';

import { GenderRadioGroup } from './GenderRadioGroup';
import { StepPage } from './StepPage';
import { useStepContinue } from './useStepContinue';

/** The likelier answer stands first. */
const GENDER_ORDER: Record<InterestedIn, readonly Gender[]> = {
  men: ['female', 'male', 'non-binary'],
  women: ['male', 'female', 'non-binary'],
  everyone: AVAILABLE_GENDERS,
};

export function GenderScreen() {
  const { t } = useTranslation();
  const { data } = useOnboarding();
  const continueWith = useStepContinue('gender', 'Birthday');
  // Null while there is no answer, which keeps `canContinue` false. Coming back with a stored
  // answer, the user can go on at once.
  const [gender, setGender] = useState(data.gender);

  // With 'men' stored, 'female' heads the list; with nothing stored, the order for 'everyone' is
  // used.
  return (
    <StepPage
      step="gender"
      title={t('onboarding.genderTitle')}
      previous="Name"
      canContinue={gender !== null}
      onContinue={() => void continueWith({ gender }, { gender })}
    >
      <View style={styles.space} />
      <GenderRadioGroup
        selectedGender={gender}
        onSelect={setGender}
        genders={GENDER_ORDER[data.interestedIn ?? 'everyone']}
      />
    </StepPage>
  );
}

const styles = StyleSheet.create({ space: { height: 60 } });
