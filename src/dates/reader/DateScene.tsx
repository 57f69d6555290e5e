/*
 * Shows one scene of a date below a header and moves the reader from its narration to its
 * dialogue. The outer component keeps what outlasts a scene: header, dimming, the overlay while
 * the next scene is generated, and a vibration when the scene changes. The inner one is keyed by
 * the scene id, so a new scene starts with fresh paging, scrolling and timers. A ReadingPlace
 * store says which paragraph is current. Taps in Narration come back through turnPage, which
 * advances that store, and once it reports the dialogue, DialogueStage takes Narration's place.
 */
import { useCallback, useEffect, useMemo, useRef, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import Animated, { useAnimatedStyle, withTiming } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { OneShotTimer } from '@/core/oneShotTimer';
import { useStore } from '@/core/Store';
import { useUndisturbed } from '@/core/undisturbed';
import { keyboard } from '@/platform/keyboard';
import { haptics } from '@/ui/haptics';
import { SPACING } from '@/ui/scales';
import { useTheme } from '@/ui/ThemeProvider';

import { DialogueStage, type SceneProps } from './DialogueStage';
import { FadeIn } from './FadeIn';
import { GeneratingOverlay } from './GeneratingOverlay';
import { Narration } from './Narration';
import { splitParagraphs } from './paragraphs';
import { ReadingPlace } from './ReadingPlace';
import { SceneHeader, type SceneHeaderProps } from './SceneHeader';

interface DateSceneProps extends SceneProps, SceneHeaderProps {
  /**
   * Alters just the words of the overlay, so it has no effect unless a scene is being generated.
   */
  isOffline?: boolean;
}

/** The reader: it tells one scene paragraph by paragraph, and then asks what the user does. */
export function DateScene({
  scenarioTitle,
  currentTurn,
  estimatedTurns,
  isOffline = false,
  ...told
}: DateSceneProps) {
  const { colors } = useTheme();
  const sceneId = told.scene.scene_id;
  useUndisturbed(told.scene.is_ending);
  const isGenerating = told.loadingPhase === 'generating';
  const dimming = useAnimatedStyle(() => ({
    opacity: isGenerating ? withTiming(0.3, { duration: 200 }) : withTiming(1, { duration: 300 }),
  }));

  // Starts out as the first scene's id, so opening the reader doesn't vibrate. Only a later change
  // of id does.
  const shownBefore = useRef(sceneId);
  useEffect(() => {
    if (shownBefore.current !== sceneId) void haptics.impactMedium();
    shownBefore.current = sceneId;
  }, [sceneId]);

  return (
    <View style={[styles.fill, { backgroundColor: colors.background.primary }]} testID="date-scene">
      <SceneHeader
        scenarioTitle={scenarioTitle}
        currentTurn={currentTurn}
        estimatedTurns={estimatedTurns}
      />
      <Animated.View style={[styles.fill, dimming]}>
        <Scene key={sceneId} {...told} />
      </Animated.View>
      {isGenerating && <GeneratingOverlay isOffline={isOffline} />}
    </View>
  );
}

function Scene(props: SceneProps) {
  const { scene, loadingPhase, isSubmitting = false } = props;
  const { bottom } = useSafeAreaInsets();
  const { scroll, scrollToEnd } = useScrollToEnd();

  const paragraphs = useMemo(() => splitParagraphs(scene.narrative), [scene.narrative]);
  // A new place is made when the scene or its number of paragraphs changes, since the place limits
  // its position by that number.
  const place = useMemo(
    () => new ReadingPlace(scene.scene_id, paragraphs.length),
    [scene.scene_id, paragraphs.length],
  );
  // open() returns its own cleanup, which React runs on leaving or before a new place opens. A
  // late read from storage then can't move a place that was left.
  useEffect(() => place.open(), [place]);
  const { paragraph, isAtDialogue } = useStore(place, (state) => state);
  // Who comes back to wait for the next scene sees their answer, and isn't told this one again.
  const isAnswered = loadingPhase === 'generating' && !!scene.user_choice_id;

  // A count and not a flag, because FadeIn starts again when its page value changes. Paragraphs
  // turned without a fade leave it as it is.
  const [fadedPages, setFadedPages] = useState(0);
  const turnPage = ({ fades }: { fades: boolean }) => {
    if (fades) setFadedPages(fadedPages + 1);
    place.advance();
    scroll.current?.scrollTo({ y: 0, animated: false });
  };

  return (
    <ScrollView
      ref={scroll}
      contentContainerStyle={styles.content}
      keyboardShouldPersistTaps="handled"
      keyboardDismissMode="interactive"
      showsVerticalScrollIndicator={false}
    >
      <FadeIn page={fadedPages} style={styles.content} testID="date-scene-page">
        {isAtDialogue || isAnswered ? (
          <DialogueStage {...props} scrollToEnd={scrollToEnd} />
        ) : (
          <Narration
            text={paragraphs[paragraph - 1] ?? ''}
            paragraph={paragraph}
            disabled={isSubmitting}
            onAdvance={turnPage}
          />
        )}
      </FadeIn>
      <View style={styles.margin} />
      <keyboard.Spacer minHeight={bottom} />
    </ScrollView>
  );
}

function useScrollToEnd() {
  const scroll = useRef<ScrollView>(null);
  // The state initializer makes one timer for the life of the component, and the effect below
  // stops it on unmount.
  const [timer] = useState(() => new OneShotTimer());
  useEffect(() => () => timer.stop(), [timer]);

  // Its identity has to stay the same between renders: DialogueStage lists it among its effects'
  // dependencies, and a new function each time would scroll to the end after every render.
  const scrollToEnd = useCallback(
    (afterMs: number) => timer.start(afterMs, () => scroll.current?.scrollToEnd()),
    [timer],
  );
  return { scroll, scrollToEnd };
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  content: { flexGrow: 1 },
  margin: { height: SPACING.xl },
});
