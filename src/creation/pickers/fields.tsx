/*
 * Renders two controlled form fields, a text input for a name and a row of radio chips for a
 * gender, both inside the same heading-and-content frame. The chosen value lives with the parent:
 * typing or pressing calls onChange, and the field shows the new value only when it comes back
 * through the value prop. The one piece of local state is whether the name input has been left
 * once, which decides if the verdict of validateName is shown.
 */
import { useState, type ReactNode } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import { useTranslation } from '@/i18n/translator';
import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { TextInput } from '@/ui/TextInput';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

import type { CharacterGender } from '../types';
import { ErrorNote } from '../wizard/ErrorNote';
import { CHARACTER_GENDER_OPTIONS } from '../wizard/genders';

import { validateName } from './validateName';

/** More than a name may have, so that a long one is explained and not cut. */
const FIELD_MAX_LENGTH = 45;

/** Longer than a tap. An error that came sooner would push a gender from under the finger. */
const ERROR_AFTER_MS = 300;

/**
 * A missing value means nothing has been entered: the name input then shows an empty string, and
 * no gender chip is marked. The testID is a prefix, to which the fields add endings such as
 * -name-input.
 */
interface FieldProps<Value> {
  value?: Value;
  onChange: (value: Value) => void;
  disabled: boolean;
  testID: string;
}

/**
 * The error is worked out anew on each render and never stored, so it can't lag behind the text.
 * The input takes up to 45 characters while validateName allows 20, so a name of 25 can be typed
 * and is then reported as too long.
 */
export function NameField({ value = '', onChange, disabled, testID }: FieldProps<string>) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  // Turns true some time after the first blur and never goes back while the field is mounted. From
  // then on the error follows the typing: "J" is too short, and the message goes as soon as the
  // parent passes back "Jo".
  const [isTouched, setTouched] = useState(false);
  // Passing t keeps the message in the player's language, as validateName falls back to English
  // without it.
  const error = isTouched ? validateName(value, t) : undefined;

  return (
    <Labelled label={t('characterCreation.nameLabel')}>
      <TextInput
        value={value}
        onChangeText={onChange}
        onBlur={() => setTimeout(() => setTouched(true), ERROR_AFTER_MS)}
        editable={!disabled}
        maxLength={FIELD_MAX_LENGTH}
        autoCapitalize="words"
        autoCorrect={false}
        returnKeyType="done"
        placeholder={t('characterCreation.namePlaceholder')}
        placeholderTextColor={colors.placeholder}
        style={[
          styles.input,
          { color: colors.text.primary, backgroundColor: colors.inputBg },
          { borderColor: error ? colors.status.error : colors.border.medium },
        ]}
        accessibilityLabel="Character name"
        accessibilityHint="Letters, numbers, apostrophes, and hyphens only"
        testID={`${testID}-name-input`}
      />
      <ErrorNote text={error} style={styles.error} testID={`${testID}-name-error`} />
    </Labelled>
  );
}

/**
 * Works as a radio group over CHARACTER_GENDER_OPTIONS. Pressing the chosen chip again reports the
 * same value, so a choice can be changed but not taken back.
 */
export function GenderField({ value, onChange, disabled, testID }: FieldProps<CharacterGender>) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  return (
    <Labelled label={t('characterCreation.genderLabel')}>
      <View style={styles.chips} accessibilityRole="radiogroup">
        {CHARACTER_GENDER_OPTIONS.map((option) => {
          const isChosen = option.value === value;
          return (
            <Pressable
              key={option.value}
              onPress={() => onChange(option.value)}
              disabled={disabled}
              style={[
                styles.chip,
                isChosen
                  ? { backgroundColor: colors.primary, borderColor: colors.primary }
                  : { backgroundColor: colors.inputBg, borderColor: colors.border.medium },
              ]}
              accessibilityRole="radio"
              aria-checked={isChosen}
              accessibilityLabel={`Gender: ${option.label}`}
              testID={`${testID}-gender-${option.value}`}
            >
              <Text
                style={[TYPOGRAPHY.label, { color: isChosen ? colors.white : colors.text.primary }]}
              >
                {t(option.textKey)}
              </Text>
            </Pressable>
          );
        })}
      </View>
    </Labelled>
  );
}

function Labelled({ label, children }: { label: string; children: ReactNode }) {
  const { colors } = useTheme();
  return (
    <View style={styles.field}>
      <Text style={[TYPOGRAPHY.subheading, { color: colors.text.primary }]}>{label}</Text>
      {children}
    </View>
  );
}

/**
 * Input and chips always have a border of width 1, and an error or a choice changes only its
 * colour, so nothing shifts when the state does. Chips wrap onto further rows when the translated
 * texts are too wide for one.
 */
const styles = StyleSheet.create({
  field: { gap: SPACING.sm },
  input: {
    ...TYPOGRAPHY.lead,
    paddingVertical: SPACING.md,
    paddingHorizontal: SPACING.lg,
    borderWidth: 1,
    borderRadius: BORDER_RADIUS.md,
    outlineStyle: 'solid',
    outlineWidth: 0,
  },
  error: { textAlign: 'auto' },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: SPACING.sm },
  chip: {
    minHeight: 44,
    justifyContent: 'center',
    paddingHorizontal: 20,
    borderWidth: 1,
    borderRadius: BORDER_RADIUS.round,
  },
});
