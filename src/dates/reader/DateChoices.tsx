import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { useTranslation } from '@/i18n/translator';
import { haptics } from '@/ui/haptics';
import { SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

import type { DateChoice, DateLoadingPhase } from '../types';

import { ChoiceButton } from './ChoiceButton';
import { cleanChoiceText, CUSTOM_CHOICE_ID } from './choiceText';
import { FreeAnswerBox } from './FreeAnswerBox';

interface DateChoicesProps {
  choices: DateChoice[];
  onChoiceSelect: (choiceId: string) => void;
  disabled?: boolean;
  selectedChoiceId?: string | null;
  loadingPhase?: DateLoadingPhase;
  /** Without it no free answer is offered. */
  onCustomChoiceSubmit?: (text: string) => void;
  onCustomInputToggle?: (isOpen: boolean) => void;
  /** The free answer that the server holds, from an earlier visit. */
  recordedAnswer?: string | null;
}

/** What the user can do at the end of a scene. */
export function DateChoices({
  choices,
  onChoiceSelect,
  disabled = false,
  selectedChoiceId,
  loadingPhase = 'idle',
  onCustomChoiceSubmit,
  onCustomInputToggle,
  recordedAnswer,
}: DateChoicesProps) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  /** Null while the box is closed. */
  const [typed, setTyped] = useState<string | null>(null);
  const [sentAnswer, setSentAnswer] = useState('');
  const isBusy = loadingPhase !== 'idle';
  const isFreeAnswerSelected = selectedChoiceId === CUSTOM_CHOICE_ID;

  const choose = (id: string) => {
    void haptics.notificationSuccess();
    onChoiceSelect(id);
  };
  const toggleBox = (isOpen: boolean) => {
    // Where the box is offered again after an answer, that answer hasn't arrived.
    setTyped(isOpen ? sentAnswer : null);
    setSentAnswer('');
    onCustomInputToggle?.(isOpen);
  };
  const send = (answer: string) => {
    void haptics.notificationSuccess();
    setSentAnswer(answer);
    onCustomChoiceSubmit?.(answer);
    setTyped(null);
  };

  const freeAnswer =
    typed === null ? (
      <ChoiceButton
        icon="pencil"
        text={t('date.orWriteYourOwn')}
        disabled={disabled}
        onPress={() => toggleBox(true)}
        accessibilityLabel="Write your own response"
        testID="date-choice-custom-toggle"
      />
    ) : (
      <FreeAnswerBox
        text={typed}
        onChangeText={setTyped}
        onSend={() => send(typed.trim())}
        onCancel={() => toggleBox(false)}
      />
    );

  return (
    <View style={styles.panel}>
      <Text style={[styles.prompt, { color: colors.text.secondary }]} accessibilityRole="header">
        {t('date.whatWillYouDo')}
      </Text>
      {choices.map(({ id, text }) => (
        <ChoiceButton
          key={id}
          text={cleanChoiceText(text)}
          phase={id === selectedChoiceId ? loadingPhase : undefined}
          disabled={disabled || isBusy}
          onPress={() => choose(id)}
          testID={`date-choice-${id}`}
        />
      ))}
      {onCustomChoiceSubmit && !isFreeAnswerSelected && !isBusy && freeAnswer}
      {isFreeAnswerSelected && isBusy && (
        <ChoiceButton
          text={sentAnswer || (recordedAnswer ?? '')}
          phase={loadingPhase}
          disabled
          testID="date-choice-custom-submitted"
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  panel: { gap: SPACING.md },
  prompt: { ...TYPOGRAPHY.label, textAlign: 'center' },
});
