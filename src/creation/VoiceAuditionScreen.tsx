/*
 * Lets the player listen to a draft's voices and sends the chosen one after a confirmation. An
 * `Audition` object does the loading, playing and sending, while the component keeps only the
 * candidate that awaits an answer. Choosing a card fills `choice`, which opens the dialog; both
 * buttons clear it, and confirming also hands the candidate to `commitVoice`.
 */
import { useEffect, useState } from 'react';

import { useTranslation } from '@/i18n/translator';
import { Button, ButtonRow } from '@/ui/Button';
import { useAppRefresh } from '@/ui/useAppForeground';

import { Dialog } from './dialogs/Dialog';
import type { CreationDraft } from './types';
import { Audition } from './voices/Audition';
import { VoiceOptions, type VoiceChoice } from './voices/VoiceOptions';
import { StepFrame } from './wizard/StepFrame';
import { StepHeader, type StepProps } from './wizard/StepHeader';

const PRESSED_OPACITY = 0.85;

interface VoiceAuditionScreenProps extends Omit<StepProps, 'draftName'> {
  name: string;
  initialState?: CreationDraft;
  onVoiceSelected?: (reply: unknown) => void;
}

export function VoiceAuditionScreen({
  name,
  initialState,
  onVoiceSelected,
  testID = 'character-creation-voice-audition',
  ...step
}: VoiceAuditionScreenProps) {
  const { t } = useTranslation();
  const audition = useAudition(step.draftId, initialState);
  const [choice, setChoice] = useState<VoiceChoice | null>(null);
  // The index counts from 0, so index 2 reads as number 3. Without a choice it falls back to 1,
  // while the dialog is hidden.
  const label = t('characterCreation.voiceLabel', { number: (choice?.index ?? 0) + 1 });

  const cancel = () => setChoice(null);
  const confirm = () => {
    // Closes the dialog at once. `choice` keeps the value of this render, so the candidate can
    // still be sent below.
    setChoice(null);
    if (choice) void audition.commitVoice(choice.candidate, onVoiceSelected);
  };

  return (
    <StepFrame maxWidth={528} testID={testID}>
      <StepHeader
        {...step}
        stacked
        draftName={name}
        title={t('characterCreation.chooseVoiceFor', { name })}
        subtitle={t('characterCreation.voiceSubtitle')}
        maxFontScale={1.3}
        paidWith={initialState?.paid_with}
        testID={testID}
      />
      <VoiceOptions audition={audition} onChoose={setChoice} testID={testID} />
      <Dialog
        visible={choice !== null}
        title={t('characterCreation.useVoiceConfirm', { label })}
        body={t('characterCreation.voicePermanentBody')}
        onBack={cancel}
        maxWidth={380}
        buttons={
          <ButtonRow>
            <Button
              variant="quiet"
              title={t('common.cancel')}
              onPress={cancel}
              pressedOpacity={PRESSED_OPACITY}
              accessibilityLabel="Cancel"
              testID={`${testID}-confirm-modal-cancel`}
            />
            <Button
              title={t('characterCreation.useThisVoice')}
              onPress={confirm}
              pressedOpacity={PRESSED_OPACITY}
              accessibilityLabel="Use this voice"
              testID={`${testID}-confirm-modal-confirm`}
            />
          </ButtonRow>
        }
        testID={`${testID}-confirm-modal`}
      />
    </StepFrame>
  );
}

function useAudition(draftId: string, initialState?: CreationDraft): Audition {
  // Made once per mount, so a later change of `draftId` or `initialState` does not reach this
  // object.
  const [audition] = useState(() => new Audition(draftId, initialState));
  // What `open` returns becomes the effect's cleanup, which React runs on unmount.
  useEffect(() => audition.open(), [audition]);
  useEffect(() => {
    // A missing state, a missing list and an empty list all lead to a read from the server.
    if (!initialState?.voice_candidates?.length) void audition.loadVoiceCandidates();
  }, [audition, initialState]);
  useAppRefresh(() => {
    // Only a failed load is repeated here; an empty but successful one waits for the player's
    // request.
    if (audition.get().loadError) void audition.loadVoiceCandidates();
  }, [audition]);
  return audition;
}
