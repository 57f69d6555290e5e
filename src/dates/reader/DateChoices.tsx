/*
 * Offers the choices of a scene and, if the caller accepts one, a free answer typed in a box. The
 * draft lives in a store under the scene's id rather than in the component, so it survives closing
 * the reader. The caller owns the selection and the loading phase; this component reports presses
 * and draws what comes back. Once a phase other than idle is set, the choices are locked and a
 * sent free answer is shown in place of its box.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import type { Id } from '@/api/types';
import { useStore } from '@/core/Store';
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
import { freeAnswers } from './freeAnswers';

interface DateChoicesProps {
  sceneId: Id;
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
  sceneId,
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
  const answers = freeAnswers();
  // A scene without a draft reads as an empty string, which the next state relies on to start with
  // a closed box.
  const answer = useStore(answers, (held) => held[sceneId] ?? '');
  const write = (text: string) => answers.set({ [sceneId]: text });
  // Evaluated on mount only: a draft left from an earlier visit opens the box straight away.
  const [isBoxOpen, setIsBoxOpen] = useState(answer !== '');
  const isBusy = loadingPhase !== 'idle';
  const isFreeAnswerSelected = selectedChoiceId === CUSTOM_CHOICE_ID;

  const choose = (id: string) => {
    void haptics.notificationSuccess();
    onChoiceSelect(id);
  };
  // Opening and cancelling pass through here and are reported to the caller. Sending closes the
  // box directly.
  const toggleBox = (isOpen: boolean) => {
    setIsBoxOpen(isOpen);
    onCustomInputToggle?.(isOpen);
  };
  // The draft must be emptied as well, or the next opening would bring the old words back.
  const cancel = () => {
    write('');
    toggleBox(false);
  };
  // The words are kept: where the box is offered again after them, they haven't arrived.
  const send = (text: string) => {
    void haptics.notificationSuccess();
    write(text);
    onCustomChoiceSubmit?.(text);
    setIsBoxOpen(false);
  };

  // Built here but drawn only while idle with no free answer selected. Afterwards the locked
  // button shows the server's recorded answer, or the draft if that is missing or empty.
  const freeAnswer = isBoxOpen ? (
    <FreeAnswerBox
      text={answer}
      onChangeText={write}
      onSend={() => send(answer.trim())}
      onCancel={cancel}
    />
  ) : (
    <ChoiceButton
      icon="pencil"
      text={t('date.orWriteYourOwn')}
      disabled={disabled}
      onPress={() => toggleBox(true)}
      accessibilityLabel="Write your own response"
      testID="date-choice-custom-toggle"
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
          text={recordedAnswer || answer}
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
