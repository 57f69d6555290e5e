import { ModalId } from '@/core/modalIds';
import { useStore } from '@/core/Store';
import { useCoordinatedModal } from '@/core/useCoordinatedModal';
import { useCelebrationQueue } from '@/wallet/CelebrationProvider';

import { SkipDateConfirmModal } from '../cards/SkipDateConfirmModal';
import { DateEndingModal } from '../ending/DateEndingModal';

import { skipReadyDate } from './actions';
import { useDateVisit } from './DateVisit';

/** Beside the body, whatever that shows. */
export function DateModals() {
  return (
    <>
      <SkipQuestion />
      <Ending />
    </>
  );
}

function SkipQuestion() {
  const visit = useDateVisit();
  const { ready, isSkipping } = useStore(visit.invitation, (state) => state);
  const dateId = useStore(visit.skipQuestion, (state) => state.dateId);
  return (
    <SkipDateConfirmModal
      visible={ready?.dateInstanceId === dateId}
      isLoading={isSkipping}
      onConfirm={() => void skipReadyDate(visit)}
      onCancel={() => visit.skipQuestion.set({ dateId: null })}
    />
  );
}

function Ending() {
  const { match, story } = useDateVisit();
  const { finale } = story;
  const ending = useStore(finale, (state) => state.ending);
  const isCelebrating = useStore(useCelebrationQueue(), (state) => state.isVisible);
  const { presented, onShow, onDismiss } = useCoordinatedModal(
    ModalId.DateEnding,
    ending !== null && !isCelebrating,
    { nativeShowAck: true, onDropped: () => void finale.dropEnding() },
  );

  return (
    <DateEndingModal
      {...match}
      visible={presented && ending !== null}
      dateState={ending?.state ?? null}
      confirmResult={ending?.result ?? null}
      onConfirm={() => void finale.closeEnding()}
      onShow={onShow}
      onDismiss={onDismiss}
    />
  );
}
