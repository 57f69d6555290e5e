/*
 * Joins the screens of the character wizard to its navigator. Route params go into a screen as
 * props, and the screen's callbacks come back here to be turned into the next route, so the
 * draft's id, name and gender travel from step to step in the params. Moves mostly go through
 * moveTo, which replaces the whole stack and does nothing once the step is no longer on top. The
 * interview alone pushes its next step and so stays mounted below it. The summary and the image
 * picker also read the draft again on focus and jump ahead if it has moved on.
 */
import type { NativeStackScreenProps } from '@react-navigation/native-stack';
import { useState } from 'react';

import { logger } from '@/core/logger';
import { useBusy } from '@/ui/useBusy';

import { characterCreationApi } from '../characterCreationApi';
import { ImagePickerScreen } from '../ImagePickerScreen';
import { InterviewScreen } from '../interview/InterviewScreen';
import { pickedLooks } from '../looks/pickedLooks';
import { HardPickersScreen } from '../pickers/HardPickersScreen';
import { ProgressScreen } from '../progress/ProgressScreen';
import { SummaryScreen } from '../summary/SummaryScreen';
import type { CreationDraft, FinalizeResult } from '../types';
import { UsernameModal } from '../UsernameModal';
import { VisibilityModal } from '../VisibilityModal';
import { VoiceAuditionScreen } from '../VoiceAuditionScreen';

import { getResumeRoute, nameOr, type StepName, type WizardRoutes } from './routes';
import { leaveWizard, useDraftStateResync, useStep } from './useStep';

type RouteProps<Name extends StepName> = NativeStackScreenProps<WizardRoutes, Name>;

const WAYS_OUT = { onExit: leaveWizard, onDiscarded: leaveWizard };

export function HardPickersWrapper() {
  const { moveTo } = useStep();
  return (
    <HardPickersScreen
      onDraftCreated={({ draft_id: draftId }, { name: draftName, gender }) =>
        moveTo({ screen: 'Interview', params: { draftId, draftName, gender } })
      }
      onResume={(draft) => {
        // A draft may resume at the pickers themselves. Moving there would reset the stack and
        // mount this same step anew, so that case stays put.
        const route = getResumeRoute(draft);
        if (route.screen !== 'HardPickers') moveTo(route);
      }}
      onCancel={leaveWizard}
    />
  );
}

export function InterviewWrapper({ route: { params }, navigation }: RouteProps<'Interview'>) {
  const { isCurrent } = useStep();
  const { run } = useBusy();

  // The interview may have changed name and gender.
  const showSummary = async (draftId: string) => {
    // A failed read does not hold the player up: it becomes null, and the params stand in below.
    const draft = await characterCreationApi.getDraftState(draftId).catch((failure) => {
      logger.warn(
        'CharacterCreationStack: getDraftState (Interview→Summary refresh) failed',
        failure,
      );
      return null;
    });
    // push has no check of its own, unlike moveTo. Without this one, a late reply would lay the
    // summary over whatever step is shown by then.
    if (!isCurrent()) return;
    const draftName = nameOr(draft?.name, params.draftName);
    // An empty gender falls back as well as a missing one, hence || and not ??.
    const gender = draft?.gender || params.gender;
    // Pushed, not moved to, so that the interview is still there when the player wants to keep
    // chatting.
    navigation.push('Summary', { draftId, draftName, gender, failureBanner: null });
  };

  return (
    <InterviewScreen
      {...params}
      {...WAYS_OUT}
      onShowSummary={(draftId) => void run(() => showSummary(draftId))}
    />
  );
}

export function SummaryWrapper({ route, navigation }: RouteProps<'Summary'>) {
  // The banner is taken out so that the routes built from draft don't carry an old failure along.
  const { failureBanner, ...draft } = route.params;
  // Generation may start after the player has gone back to the interview. moveTo would then do
  // nothing, while catchUp still leads on to the progress step.
  const { moveTo, catchUp, isCurrent } = useStep();
  useDraftStateResync(draft.draftId, 'Summary');

  const backToInterview = () => {
    if (!isCurrent()) return;
    // With [Interview, Summary] on the stack, going back finds the interview as it was. After a
    // reset the stack is just [Summary], so an interview has to be made.
    if (navigation.getState().routes.some(({ name }) => name === 'Interview')) navigation.goBack();
    else moveTo({ screen: 'Interview', params: { ...draft, errorBanner: null } });
  };

  return (
    <SummaryScreen
      {...draft}
      {...WAYS_OUT}
      failureBanner={failureBanner}
      onGenerated={(initialState) =>
        catchUp({ screen: 'Progress', params: { ...draft, initialState } })
      }
      onKeepChatting={backToInterview}
      onContentBlockedRetry={backToInterview}
    />
  );
}

export function ProgressWrapper({ route }: RouteProps<'Progress'>) {
  // The old state is kept apart from draft, so that the next route gets the one its callback
  // brings.
  const { initialState: known, ...draft } = route.params;
  const { draftId, draftName: name } = draft;
  const { moveTo } = useStep();
  return (
    <ProgressScreen
      {...draft}
      {...WAYS_OUT}
      initialState={known}
      onImagesReady={(initialState) =>
        moveTo({ screen: 'ImagePicker', params: { ...draft, initialState } })
      }
      onVoiceReady={(initialState) =>
        moveTo({ screen: 'VoiceAudition', params: { draftId, name, initialState } })
      }
      onRetry={(errorBanner) => moveTo({ screen: 'Interview', params: { ...draft, errorBanner } })}
    />
  );
}

interface ImagePickerWrapperProps extends RouteProps<'ImagePicker'> {
  /** A push that is tapped while the wizard is open brings its draft, and leads nowhere else. */
  pushed?: CreationDraft | null;
}

export function ImagePickerWrapper({ route: { params }, pushed }: ImagePickerWrapperProps) {
  const { moveTo } = useStep();
  const [draft, setDraft] = useState(params.initialState);
  // setDraft keeps its identity between renders. An inline function would make a new resync at
  // each render, and the focus effect would read the draft again every time.
  useDraftStateResync(params.draftId, 'ImagePicker', setDraft);
  const [known, setKnown] = useState(pushed);
  // Compared while rendering, so the pushed draft is in place before the screen is drawn with the
  // old one. Remembering it in known makes each push count once, even if a later read replaces the
  // draft.
  if (pushed !== known) {
    setKnown(pushed);
    // A push about another draft is noted as known but changes nothing here.
    if (pushed?.draft_id === params.draftId) setDraft(pushed);
  }
  const showProgress = (initialState: CreationDraft) =>
    moveTo({ screen: 'Progress', params: { ...params, initialState } });

  return (
    <ImagePickerScreen
      {...params}
      {...WAYS_OUT}
      initialState={draft}
      onImageSelected={showProgress}
      onRerollStarted={showProgress}
    />
  );
}

export function VoiceAuditionWrapper({ route: { params } }: RouteProps<'VoiceAudition'>) {
  const { moveTo } = useStep();
  // One value for both dialogs, so that they can't be open together: asking for the username
  // closes the visibility question.
  const [dialog, setDialog] = useState<'visibility' | 'username' | null>(null);
  const close = () => setDialog(null);

  const finish = (result: FinalizeResult) => {
    close();
    const looks = params.initialState.image_pool ?? [];
    const pickedKey = pickedLooks().keys.get(params.draftId);
    // With a pool of a and b and b picked, b is shown; if the picked key is not in the pool, a is.
    // An empty pool leaves the image undefined.
    const look = looks.find(({ image_key }) => image_key === pickedKey) ?? looks[0];
    moveTo({
      screen: 'Done',
      params: {
        characterId: result.character_id,
        matchId: result.match_id,
        name: params.name,
        referenceImageUrl: look?.image_url,
        tagline: result.tagline ?? undefined,
      },
    });
  };
  const publishing = { draftId: params.draftId, onClose: close, onFinalized: finish };

  return (
    <>
      <VoiceAuditionScreen
        {...params}
        {...WAYS_OUT}
        onVoiceSelected={() => setDialog('visibility')}
      />
      <VisibilityModal
        {...publishing}
        visible={dialog === 'visibility'}
        // Only the server knows, and it says so when the handle is missing.
        hasCreatorUsername
        onUsernameRequired={() => setDialog('username')}
      />
      <UsernameModal {...publishing} visible={dialog === 'username'} />
    </>
  );
}
