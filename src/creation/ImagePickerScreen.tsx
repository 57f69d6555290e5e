/*
 * Lays out the creation step in which a player picks a look for a draft. useLookPicker makes one
 * LookPicker, and that object holds the state: the screen subscribes to four flags from it and
 * hands the picker itself to the options, the footer and the reroll dialog. Committing and
 * rerolling run on the picker, which receives the caller's callback as an argument. Props flow the
 * other way through an effect that either feeds a newer draft into the picker or has it load the
 * looks.
 */
import { useEffect, useState } from 'react';
import { useWindowDimensions } from 'react-native';

import { useStore } from '@/core/Store';
import { useLayoutMode } from '@/core/useLayoutMode';
import { useTranslation } from '@/i18n/translator';
import { useAppRefresh } from '@/ui/useAppForeground';
import { useWallet } from '@/wallet/PaymentProvider';

import { CHARACTER_CREATION_REROLL_GEMS as gems } from './constants';
import { GeneratingOverlay } from './looks/GeneratingOverlay';
import { LookFooter } from './looks/LookFooter';
import { LookOptions } from './looks/LookOptions';
import { LookPicker } from './looks/LookPicker';
import { RerollDialog } from './looks/RerollDialog';
import { VoiceRetryBanner } from './looks/VoiceRetryBanner';
import type { CreationDraft } from './types';
import { GemsNeededDialog } from './wizard/GemsNeededDialog';
import { StepFrame } from './wizard/StepFrame';
import { StepHeader, type StepProps } from './wizard/StepHeader';

interface ImagePickerScreenProps extends StepProps {
  /** The draft as last read. */
  initialState?: CreationDraft;
  onImageSelected?: (draft: CreationDraft) => void;
  /** Without it the screen waits for the new looks itself. */
  onRerollStarted?: (draft: CreationDraft) => void;
}

export function ImagePickerScreen({
  initialState,
  onImageSelected,
  onRerollStarted,
  testID = 'character-creation-image-picker',
  ...step
}: ImagePickerScreenProps) {
  const { t } = useTranslation();
  const { isWide } = useLayoutMode();
  const { width } = useWindowDimensions();
  const picker = useLookPicker(step.draftId, initialState);
  const isGenerating = useStore(picker, (state) => state.isGenerating);
  const isCommitting = useStore(picker, (state) => state.isCommitting);
  // Only this one error code raises the retry banner. Another draftError leaves it hidden.
  const hasVoiceFailed = useStore(picker, (state) => state.draftError === 'voice_gen_error');
  const needsGems = useStore(picker, (state) => state.dialog === 'gems');

  return (
    <StepFrame maxWidth={isWide ? undefined : width} testID={testID}>
      <StepHeader
        {...step}
        title={t('characterCreation.pickALook')}
        subtitle={t(
          isWide
            ? 'characterCreation.pickLookSubtitleWide'
            : 'characterCreation.pickLookSubtitleMobile',
        )}
        paidWith={initialState?.paid_with}
        disabled={isGenerating || isCommitting}
        testID={testID}
      />
      {hasVoiceFailed && <VoiceRetryBanner testID={`${testID}-retry-banner`} />}
      <LookOptions picker={picker} isWide={isWide} testID={testID} />
      <LookFooter
        picker={picker}
        isWide={isWide}
        onCommit={() => void picker.commitSelectedImage(onImageSelected)}
        testID={testID}
      />
      <RerollDialog
        picker={picker}
        onConfirm={() => void picker.confirmReroll(onRerollStarted)}
        testID={testID}
      />
      <GemsNeededDialog
        visible={needsGems}
        gems={gems}
        body={t('characterCreation.insufficientGemsImageBody', { gems })}
        onClose={picker.closeDialog}
        testID={testID}
      />
      <GeneratingOverlay visible={isGenerating} testID={`${testID}-generating-overlay`} />
    </StepFrame>
  );
}

function useLookPicker(draftId: string, initialState?: CreationDraft): LookPicker {
  const wallet = useWallet();
  // Made once per mount, so a later draftId or wallet never reaches the constructor. Only
  // initialState is passed on afterwards, by the effect below. To show another draft, remount the
  // screen.
  const [picker] = useState(() => new LookPicker(draftId, initialState, wallet));
  // Whatever open returns becomes React's cleanup for this effect, so the short arrow form
  // matters.
  useEffect(() => picker.open(), [picker]);
  // Runs on mount and for each new initialState object. A draft with an empty pool is followed
  // while 4 looks are shown, since 0 || 4 is truthy. With none shown, 0 || 0 sends it to
  // loadImagePool, as does a missing draft.
  useEffect(() => {
    // A later state may come without the looks that are shown.
    const hasLooks = initialState?.image_pool?.length || picker.get().pool.length;
    if (initialState && hasLooks) picker.follow(initialState);
    else void picker.loadImagePool();
  }, [picker, initialState]);
  // Loads again only if the last load left an error, so looks that did arrive are not fetched
  // twice.
  useAppRefresh(() => {
    if (picker.get().loadError) void picker.loadImagePool();
  }, [picker]);
  return picker;
}
