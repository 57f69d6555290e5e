import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import type { ActiveDate } from '@/chat/types';
import { useStore } from '@/core/Store';

import { useDateState } from '../queries';
import { CUSTOM_CHOICE_ID } from '../reader/choiceText';
import { DateErrorBoundary } from '../reader/DateErrorBoundary';
import { DateScene } from '../reader/DateScene';
import { DEFAULT_ESTIMATED_TURNS, findLatestReadyScene, selectDateSurface } from '../surface';
import type { DateDetails, DateSceneRecord } from '../types';

import { finishDate, submitDateChoice } from './actions';
import { DateLoader, DateLoadFailure } from './DateLoader';
import { useDateVisit } from './DateVisit';
import { useActiveDate } from './selections';

/** The reader or its loader while the user is on a date, else the chat. */
export function DateBody({ children }: { children: ReactNode }) {
  const { match, story } = useDateVisit();
  const { isCompleting, ending } = useStore(story.finale, (state) => state);
  const date = useActiveDate(match.matchId);
  const hasEntered = date?.has_entered ?? false;
  const read = useDateState(match.matchId, hasEntered ? date?.date_instance_id : undefined);
  const details = read.data;
  const scene = findLatestReadyScene(details?.scenes_history);
  const surface = selectDateSurface(hasEntered, !!scene);

  if (surface !== 'date-scene' && ending) return <View style={styles.behindEnding} />;
  if (surface === 'chat') return isCompleting ? <DateLoader /> : children;
  return (
    <DateErrorBoundary
      // An ending that nobody can read would never complete its date.
      onError={() => scene && story.endingRead(scene.scene_id)}
      onReset={() => void story.finale.dropEnding()}
    >
      {date && details && scene ? (
        <Reader date={date} details={details} scene={scene} />
      ) : read.isError && !read.isFetching ? (
        <DateLoadFailure onRetry={() => void read.refetch()} />
      ) : (
        <DateLoader />
      )}
    </DateErrorBoundary>
  );
}

interface ReaderProps {
  date: ActiveDate;
  details: DateDetails;
  scene: DateSceneRecord;
}

function Reader({ date, details, scene }: ReaderProps) {
  const visit = useDateVisit();
  const { match, story, connection } = visit;
  const { phase, choice } = useStore(story, (state) => state);
  const isCompleting = useStore(story.finale, (state) => state.isCompleting);
  const isOffline = useStore(connection, (state) => state.isOffline);

  return (
    <DateScene
      scene={scene}
      characterName={match.characterName}
      characterAvatar={match.characterAvatar}
      scenarioTitle={date.title}
      currentTurn={details.current_turn}
      estimatedTurns={details.estimated_turns ?? DEFAULT_ESTIMATED_TURNS}
      onChoiceSelect={(id) => void submitDateChoice(visit, id)}
      onCustomChoiceSubmit={(text) => void submitDateChoice(visit, CUSTOM_CHOICE_ID, text)}
      onFinishDate={() => void finishDate(visit)}
      onEndingRead={() => story.endingRead(scene.scene_id)}
      isSubmitting={phase !== 'idle' || isCompleting}
      selectedChoiceId={choice ?? undefined}
      loadingPhase={phase}
      isOffline={isOffline}
    />
  );
}

const styles = StyleSheet.create({ behindEnding: { flex: 1 } });
