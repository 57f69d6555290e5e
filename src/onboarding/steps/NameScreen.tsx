/*
 * Asks for the user's name. The field keeps the text as typed, while each render derives a trimmed
 * name and its error from it; only a name without an error is passed on. Whether the error shows
 * is a separate matter, so that an empty field is not marked wrong before the user has had a
 * chance to fill it.
 */
import { useEffect, useRef, useState, type ComponentRef } from 'react';
import { Keyboard, StyleSheet, View } from 'react-native';

import { useAuth } from '@/account/AuthProvider';
import { useTranslation } from '@/i18n/translator';
import { AnswerField } from '@/ui/AnswerField';
import { SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

import { NAME_VALIDATION } from '../constants';
import { useOnboarding } from '../OnboardingProvider';

import { getInitialName, NAME_ERROR_KEYS, nameErrorOf } from './name';
import { StepPage } from './StepPage';
import { useStepContinue } from './useStepContinue';

const FOCUS_DELAY_MS = 100;

export function NameScreen() {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const { user } = useAuth();
  const { data } = useOnboarding();
  const continueWith = useStepContinue('name', 'Gender');
  // Worked out once, from the onboarding data and the account's name. Later changes to either do
  // not overwrite what was typed, nor do they run the focus effect again.
  const [initialName] = useState(() => getInitialName(data.name, user?.name));
  const [text, setText] = useState(initialName);
  /** The field was left, or the button pressed: time to say that a name is missing. */
  const [isTouched, setIsTouched] = useState(false);
  const field = useRef<ComponentRef<typeof AnswerField>>(null);

  // Focuses the field only if it starts empty, so a prefilled name does not bring up the keyboard.
  // The cleanup cancels the timer if the screen goes within the delay.
  useEffect(() => {
    if (initialName) return undefined;
    const timer = setTimeout(() => field.current?.focus(), FOCUS_DELAY_MS);
    return () => clearTimeout(timer);
  }, [initialName]);

  // Trimmed here and not in `text`: trimming the field's own value would swallow the space between
  // two words as it is typed. 'Anna ' stays in the field but counts as 'Anna'.
  const name = text.trim();
  const error = nameErrorOf(name);
  // A name that has been begun shows its error at once; an empty one, or one of spaces alone,
  // waits for `isTouched`.
  const shownError = name || isTouched ? error : null;

  // With an error nothing is sent. Setting `isTouched` brings out the message for an empty name;
  // for any other faulty name it is on the screen already.
  const handleContinue = () => {
    Keyboard.dismiss();
    if (error) setIsTouched(true);
    else void continueWith({ name }, { name });
  };

  return (
    <StepPage
      step="name"
      title={t('onboarding.nameTitle')}
      previous="SizzleReel"
      onContinue={handleContinue}
    >
      <View style={styles.space} />
      <AnswerField
        ref={field}
        style={styles.field}
        hasError={shownError !== null}
        value={text}
        onChangeText={setText}
        onBlur={() => setIsTouched(true)}
        placeholder={t('onboarding.namePlaceholder')}
        // A few more than allowed: a name that is too long can be seen to be so.
        maxLength={NAME_VALIDATION.MAX_LENGTH + 5}
        autoCapitalize="words"
        autoCorrect={false}
        returnKeyType="done"
        accessibilityLabel="Name input"
        accessibilityHint="Enter your name between 2 and 50 characters"
        testID="onboarding-name-input"
      />
      {shownError && (
        <Text style={[styles.error, { color: colors.text.error }]} accessibilityLiveRegion="polite">
          {t(NAME_ERROR_KEYS[shownError])}
        </Text>
      )}
    </StepPage>
  );
}

const styles = StyleSheet.create({
  space: { flexGrow: 1, maxHeight: 80 },
  field: { minHeight: 56, fontFamily: 'DMSans-Medium', fontSize: 18 },
  error: { ...TYPOGRAPHY.note, marginTop: SPACING.sm },
});
