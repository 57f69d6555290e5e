import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { useIsInFront } from '@/core/useIsInFront';
import { SPACING } from '@/ui/scales';
import { toastManager } from '@/ui/toastManager';
import { useKeyboardVisible } from '@/ui/useKeyboardVisible';

import type { DateLoadingPhase, DateSceneRecord } from '../types';

import { DateChoices } from './DateChoices';
import { Dialogue } from './Dialogue';
import { FADE_IN_MS } from './FadeIn';
import { FinishButton } from './FinishButton';
import { PAGE } from './page';
import { useReadingTime } from './useReadingTime';

export interface SceneProps {
  scene: DateSceneRecord;
  characterName: string;
  characterAvatar?: string;
  onChoiceSelect: (choiceId: string) => void;
  /** Without it no free answer is offered. */
  onCustomChoiceSubmit?: (text: string) => void;
  /** Without it there is no button that finishes the date. */
  onFinishDate?: () => void;
  /** The player has had the time for the last words of an ending. */
  onEndingRead?: () => void;
  /** A choice or the completion is under way. */
  isSubmitting?: boolean;
  selectedChoiceId?: string | null;
  loadingPhase?: DateLoadingPhase;
}

/** The time that a new layout takes, and one that waits for the keyboard too. */
const LAYOUT_MS = 100;
const KEYBOARD_MS = 400;

/** The end of a scene: the character speaks, and the user answers or finishes the date. */
export function DialogueStage({
  scene,
  characterName,
  characterAvatar,
  onFinishDate,
  onEndingRead,
  isSubmitting = false,
  scrollToEnd,
  ...answering
}: SceneProps & { scrollToEnd: (afterMs: number) => void }) {
  const choices = scene.is_ending ? [] : (scene.choices ?? []);
  const [isRead, setIsRead] = useState(false);
  useReadingTime(scene.is_ending && !isRead ? (scene.character_dialogue ?? '') : null, () => {
    setIsRead(true);
    onEndingRead?.();
  });
  // Once read, an ending completes its date by itself. When nothing is under way then, that has failed.
  const [isStranded, setIsStranded] = useState(false);
  if (isRead && !isSubmitting && !isStranded) setIsStranded(true);
  // Until the results are there: a toast that came sooner would jump from the last words onto them.
  const holdsToasts = useIsInFront() && scene.is_ending && !isStranded;
  useEffect(() => (holdsToasts ? toastManager.hold() : undefined), [holdsToasts]);
  const needsFinish = scene.is_ending ? isStranded : choices.length === 0;

  useEffect(() => scrollToEnd(LAYOUT_MS), [scrollToEnd]);
  const isKeyboardVisible = useKeyboardVisible();
  useEffect(() => {
    if (isKeyboardVisible) scrollToEnd(LAYOUT_MS);
  }, [isKeyboardVisible, scrollToEnd]);

  // Whoever taps quickly through the paragraphs would choose what happens to come under the finger.
  const [isAppearing, setIsAppearing] = useState(true);
  useEffect(() => {
    const timer = setTimeout(() => setIsAppearing(false), FADE_IN_MS);
    return () => clearTimeout(timer);
  }, []);

  return (
    <View
      style={[PAGE, styles.page, isAppearing && styles.untouchable]}
      // The user's own answer grows as they write, and pushes its buttons down.
      onLayout={() => isKeyboardVisible && scrollToEnd(LAYOUT_MS)}
      testID="date-scene-dialogue"
    >
      {!!scene.character_dialogue && (
        <Dialogue
          text={scene.character_dialogue}
          characterName={characterName}
          characterAvatar={characterAvatar}
        />
      )}
      {choices.length > 0 && (
        <DateChoices
          {...answering}
          sceneId={scene.scene_id}
          choices={choices}
          disabled={isSubmitting}
          recordedAnswer={scene.custom_text}
          onCustomInputToggle={(isOpen) => isOpen && scrollToEnd(KEYBOARD_MS)}
        />
      )}
      {needsFinish && onFinishDate && <FinishButton isBusy={isSubmitting} onPress={onFinishDate} />}
    </View>
  );
}

const styles = StyleSheet.create({
  page: { gap: SPACING.xxl, paddingTop: SPACING.xl },
  untouchable: { pointerEvents: 'none' },
});
