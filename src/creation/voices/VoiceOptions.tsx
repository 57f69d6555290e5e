/*
 * Shows the voices on offer as a scrolling list of cards, or a notice while there are none to
 * list. What appears follows from the `Audition` store: loading, a load error, an empty result,
 * then the cards. A press on a card is passed to the parent with both the candidate and its
 * position, and the retry of the notices asks the store to load again.
 */
import { ScrollView, StyleSheet } from 'react-native';

import { useStore } from '@/core/Store';
import { useTranslation } from '@/i18n/translator';
import { ErrorNotice, LoadingNotice, Notice } from '@/ui/Notice';
import { SPACING } from '@/ui/scales';
import { useBarHeights } from '@/ui/Waveform';

import type { VoiceCandidate } from '../types';
import { ErrorNote } from '../wizard/ErrorNote';

import type { Audition } from './Audition';
import { VoiceCard } from './VoiceCard';

/**
 * Every card gets the same array of this many heights, and its length is also the scale on which a
 * card counts its played bars.
 */
const WAVEFORM_BAR_COUNT = 32;

export interface VoiceChoice {
  candidate: VoiceCandidate;
  index: number;
}

interface VoiceOptionsProps {
  audition: Audition;
  onChoose: (choice: VoiceChoice) => void;
  testID: string;
}

export function VoiceOptions({ audition, onChoose, testID }: VoiceOptionsProps) {
  const { t } = useTranslation();
  const bars = useBarHeights(WAVEFORM_BAR_COUNT);
  const candidates = useStore(audition, (state) => state.candidates);
  const isLoading = useStore(audition, (state) => state.isLoading);
  const loadError = useStore(audition, (state) => state.loadError);
  // Kept apart from `loadError` because a failed choice leaves the list in place, with the message
  // below it, so that another voice can be tried.
  const commitError = useStore(audition, (state) => state.commitError);

  // Shared by the error and the empty notice, since loading again is the way out of both.
  const retry = {
    title: t('common.tryAgain'),
    pill: true,
    onPress: () => void audition.loadVoiceCandidates(),
    accessibilityLabel: 'Retry loading voice options',
    testID: `${testID}-retry`,
  };
  // Loading is tested first, so a retry shows as loading even if an earlier error or an empty list
  // is still in the store. These returns must stay below the hooks, which React needs to run in
  // the same order at each render.
  if (isLoading) {
    const text = t('characterCreation.loadingVoiceOptions');
    return <LoadingNotice text={text} testID={`${testID}-loading`} />;
  }
  if (loadError) {
    return <ErrorNotice text={loadError} retry={retry} testID={`${testID}-error`} />;
  }
  if (candidates.length === 0) {
    const text = t('characterCreation.noVoiceOptions');
    return <Notice text={text} retry={retry} testID={`${testID}-empty`} />;
  }
  return (
    <>
      <ScrollView
        contentContainerStyle={styles.list}
        showsVerticalScrollIndicator={false}
        testID={`${testID}-list`}
      >
        {candidates.map((candidate, index) => (
          <VoiceCard
            key={candidate.voice_id}
            audition={audition}
            candidate={candidate}
            index={index}
            bars={bars}
            onChoose={() => onChoose({ candidate, index })}
            testID={testID}
          />
        ))}
      </ScrollView>
      <ErrorNote text={commitError} style={styles.error} testID={`${testID}-commit-error`} />
    </>
  );
}

const styles = StyleSheet.create({
  list: {
    alignItems: 'center',
    gap: 14,
    paddingVertical: SPACING.md,
    paddingHorizontal: SPACING.xl,
  },
  error: { paddingVertical: SPACING.md, paddingHorizontal: SPACING.xl },
});
