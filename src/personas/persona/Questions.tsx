/*
 * Lays out the questions about a persona and keeps no answers of its own. What it shows comes from
 * form, and an answer goes back through change as just the field it touches, which the owner has
 * to merge into the rest. Gender and sign hold one choice that a second press takes back, while
 * interests hold several; all three are built from the same chips.
 */
import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';

import { useTranslation } from '@/i18n/translator';
import { AVAILABLE_GENDERS, ZODIAC_SIGNS } from '@/onboarding/constants';
import { signName } from '@/onboarding/zodiac';

import { Chip, Chips, LongAnswer, Note, Question, ShortAnswer } from './controls';
import type { PersonaForm } from './form';
import { TimezoneQuestion } from './TimezoneQuestion';

interface Props {
  form: PersonaForm;
  /**
   * A key that is there with undefined in it is an answer taken back, not one left alone: a press
   * on the chosen gender sends { gender: undefined }. The merge has to let that overwrite the old
   * value, as spreading does.
   */
  change: (fields: Partial<PersonaForm>) => void;
  /**
   * Only puts the star at the interests. That a new persona needs at least one is enforced by
   * complaintAbout on saving.
   */
  isNew: boolean;
  /**
   * Stands between the name and the look, and takes no part in form or change.
   */
  avatar?: ReactNode;
}

/**
 * For the name alone: LongAnswer sets the limit of the long texts itself.
 */
const MAX_NAME_LENGTH = 100;

export function Questions({ form, change, isNew, avatar }: Props) {
  const { t } = useTranslation();
  // A press builds a new array and leaves this one as it is, since it may be the persona's own,
  // passed on by formOf. From ['male', 'female'], a press on female gives ['male'], and one on
  // male then gives []: the last one can be taken away here, unlike in toggleInterest.
  const { interests } = form;
  return (
    <>
      <Question label={t('persona.nameLabel')}>
        <ShortAnswer
          value={form.name}
          onChangeText={(name) => change({ name })}
          maxLength={MAX_NAME_LENGTH}
          placeholder={t('persona.namePlaceholder')}
          accessibilityLabel={t('persona.nameAccessibility')}
          testID="persona-edit-modal-name-input"
        />
      </Question>
      {avatar}
      <Question label={t('persona.describeLook')}>
        <LongAnswer
          value={form.look}
          onChangeText={(look) => change({ look })}
          placeholder={t('persona.describeLookPlaceholder')}
          accessibilityLabel={t('persona.describeLook')}
          testID="persona-edit-modal-avatar-description-input"
        />
        <Note>{t('persona.describeLookHelper')}</Note>
      </Question>
      <Question label={t('persona.bioLabel')}>
        <LongAnswer
          value={form.bio}
          onChangeText={(bio) => change({ bio })}
          placeholder={t('persona.bioPlaceholder')}
          accessibilityLabel={t('persona.bioLabel')}
          testID="persona-edit-modal-bio-input"
        />
      </Question>
      <Question label={t('persona.genderLabel')}>
        <Chips>
          {AVAILABLE_GENDERS.map((gender) => (
            <Chip
              key={gender}
              title={gender}
              isSelected={gender === form.gender}
              onPress={() => change({ gender: gender === form.gender ? undefined : gender })}
              accessibilityLabel={t('persona.selectGender', { gender })}
              testID={`persona-edit-modal-gender-${gender}`}
            />
          ))}
        </Chips>
      </Question>
      <Question label={t('persona.interestedInLabel')} isRequired={isNew}>
        <Chips>
          {AVAILABLE_GENDERS.map((gender) => (
            <Chip
              key={gender}
              title={gender}
              isSelected={interests.includes(gender)}
              onPress={() =>
                change({
                  interests: interests.includes(gender)
                    ? interests.filter((other) => other !== gender)
                    : [...interests, gender],
                })
              }
              accessibilityLabel={t('persona.interestedInOption', { gender })}
              accessibilityHint={t('persona.toggleInterestHint')}
              testID={`persona-edit-modal-interested-${gender}`}
            />
          ))}
        </Chips>
      </Question>
      <Question label={t('persona.zodiacLabel')}>
        <Chips>
          {ZODIAC_SIGNS.map((sign) => (
            <Chip
              key={sign}
              title={signName(sign)}
              isSelected={sign === form.sign}
              onPress={() => change({ sign: sign === form.sign ? undefined : sign })}
              style={styles.quarter}
              accessibilityLabel={t('persona.selectZodiac', { sign })}
              testID={`persona-edit-modal-zodiac-${sign}`}
            />
          ))}
        </Chips>
      </Question>
      <TimezoneQuestion timezone={form.timezone} onChange={(timezone) => change({ timezone })} />
    </>
  );
}

/**
 * Four chips take 4 × 22 = 88% of a row, and the other 12% has room for the three gaps between
 * them. A fifth would need 110%, so it wraps. The chip's flexGrow then widens the four to fill the
 * row.
 */
const styles = StyleSheet.create({
  quarter: { width: '22%' },
});
