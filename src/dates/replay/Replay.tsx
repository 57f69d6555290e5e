import { useEffect, useRef, useState } from 'react';
import { Pressable, ScrollView, StyleSheet } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { useMatchState } from '@/chat/matchState';
import { requestScrollToNewest } from '@/chat/scrollToNewest';
import type { RootStackParamList } from '@/core/navigation.types';
import { useTranslation } from '@/i18n/translator';
import { SPACING } from '@/ui/scales';
import { showTopToast } from '@/ui/showTopToast';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

import { FadeIn } from '../reader/FadeIn';
import { PAGE } from '../reader/page';
import { useFinishedDate } from '../results/useDateRead';
import { useDateSelfie } from '../selfies/useDateSelfie';

import { OutcomeCard } from './OutcomeCard';
import { ReplayHeader } from './ReplayHeader';
import { ReplayFailure, ReplayLoading } from './ReplayNotices';
import { answerOf, ReplayScene } from './ReplayScene';
import { SelfieSection } from './SelfieSection';

type ReplayProps = RootStackParamList['DateReplay'] & { leave: () => void };

/** One finished date, a scene for each tap. */
export function Replay({ matchId, characterId, dateInstanceId, leave, ...speaker }: ReplayProps) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const { bottom } = useSafeAreaInsets();
  const scroll = useRef<ScrollView>(null);
  const [index, setIndex] = useState(0);

  const dateId = Number(dateInstanceId);
  const { details, isLoading, loadDateDetails } = useFinishedDate(matchId, dateId);
  const isBroken = useMatchState(matchId, ({ state }) => state === 'broken').data ?? false;
  const selfie = useDateSelfie({
    host: 'replay',
    matchId,
    characterId,
    dateId,
    onCreated() {
      showTopToast(
        'success',
        t('dateReplay.selfieCreatedTitle'),
        t('dateReplay.selfieCreatedMessage'),
      );
      requestScrollToNewest();
      leave();
    },
  });

  const scenes = details?.scenes_history?.filter((scene) => !scene.is_ending) ?? [];
  const scene = scenes[index];
  const isEmpty = details !== null && scenes.length === 0;
  useEffect(() => {
    if (isEmpty) leave();
  }, [isEmpty, leave]);

  if (!details) {
    // What kept the details away kept the selfies away too, and the date would seem to have none.
    const retry = () => {
      loadDateDetails();
      selfie.reloadSelfies();
    };
    return (
      <>
        <ReplayHeader onBack={leave} />
        {isLoading ? <ReplayLoading /> : <ReplayFailure onRetry={retry} />}
      </>
    );
  }
  if (!scene) return null;

  const isLast = index === scenes.length - 1;
  const advanceReplayScene = () => {
    if (isLast) return leave();
    setIndex(index + 1);
    scroll.current?.scrollTo({ y: 0, animated: false });
  };

  return (
    <>
      <ReplayHeader
        title={details.title}
        progress={`${index + 1} / ${scenes.length}`}
        onBack={leave}
      />
      <ScrollView ref={scroll} contentContainerStyle={[styles.grows, { paddingBottom: bottom }]}>
        <Pressable
          onPress={advanceReplayScene}
          style={styles.grows}
          accessibilityRole="button"
          accessibilityLabel={isLast ? 'Tap to finish replay' : 'Tap to continue to next scene'}
          // A button's label hides what it holds from a screen reader.
          accessibilityHint={[scene.narrative, scene.character_dialogue, answerOf(scene)].join(
            '\n',
          )}
          testID="date-replay-tap-area"
        >
          <FadeIn page={index} style={[PAGE, styles.page]}>
            <ReplayScene scene={scene} {...speaker} />
            {isLast && <OutcomeCard details={details} />}
            <Text
              style={[styles.hint, { color: colors.text.tertiary }]}
              testID="date-replay-continue-hint"
            >
              {t(isLast ? 'dateReplay.tapToFinish' : 'dateReplay.tapToContinue')}
            </Text>
          </FadeIn>
        </Pressable>
        <SelfieSection selfie={selfie} isBroken={isBroken} />
      </ScrollView>
    </>
  );
}

const styles = StyleSheet.create({
  grows: { flexGrow: 1 },
  page: { gap: SPACING.lg, paddingVertical: SPACING.xl },
  hint: { ...TYPOGRAPHY.story, fontSize: 14, marginTop: SPACING.sm, textAlign: 'center' },
});
