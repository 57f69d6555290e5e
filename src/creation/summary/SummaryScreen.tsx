/*
 * Shows the summary step: the card to check, a button that starts the generation and one for
 * changing something first. A SummaryReview made on mount holds the loading flags, the errors and
 * the open dialog; the screen renders that state and passes presses on to it. Loading starts by
 * itself after the first render. A started draft goes out through onGenerated, and a content
 * refusal leads through rewrite to onContentBlockedRetry.
 */
import { useEffect, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import { useStore } from '@/core/Store';
import { useTranslation } from '@/i18n/translator';
import { Button } from '@/ui/Button';
import { GradientButton } from '@/ui/GradientButton';
import { ErrorNotice, LoadingNotice } from '@/ui/Notice';
import { SPACING } from '@/ui/scales';
import { useWallet } from '@/wallet/PaymentProvider';

import { CHARACTER_CREATION_INITIAL_GEMS as gems } from '../constants';
import type { CreationDraft, CreationDraftError } from '../types';
import { ErrorBanner, ErrorNote } from '../wizard/ErrorNote';
import { GemsNeededDialog } from '../wizard/GemsNeededDialog';
import { StepFrame } from '../wizard/StepFrame';
import { StepHeader, type StepProps } from '../wizard/StepHeader';
import { WizardDialog } from '../wizard/WizardDialog';

import { SummaryCard } from './SummaryCard';
import { SummaryReview } from './SummaryReview';

/**
 * voice_gen_error shares its text with unknown. The screen also falls back to unknown for a value
 * this table lacks, so a new kind of error still gets a banner.
 */
const SUMMARY_FAILURE_BANNER_KEYS = {
  content_blocked: 'characterCreation.summaryFailureContentBlocked',
  image_gen_error: 'characterCreation.summaryFailureImageGen',
  voice_gen_error: 'characterCreation.summaryFailureUnknown',
  unknown: 'characterCreation.summaryFailureUnknown',
} as const;

interface SummaryScreenProps extends StepProps {
  /**
   * Comes from the caller and is independent of the errors the review produces, so it can stand
   * above a summary that loaded well. Null or absent shows no banner.
   */
  failureBanner?: CreationDraftError | null;
  onGenerated: (draft: CreationDraft) => void;
  onKeepChatting: () => void;
  /**
   * Falls back to onKeepChatting when it is left out.
   */
  onContentBlockedRetry?: () => void;
}

export function SummaryScreen({
  failureBanner: banner,
  onGenerated,
  onKeepChatting,
  onContentBlockedRetry = onKeepChatting,
  testID = 'character-creation-summary',
  ...step
}: SummaryScreenProps) {
  const { t } = useTranslation();
  const wallet = useWallet();
  // The initializer runs once per mount, so later changes of draftId or wallet don't reach the
  // review. Another draft needs a fresh mount, for example through a different key.
  const [review] = useState(() => new SummaryReview(step.draftId, wallet));
  // void makes the effect return undefined; React expects a cleanup function or nothing, not a
  // promise.
  useEffect(() => void review.load(), [review]);
  const state = useStore(review, (all) => all);
  // Covers both requests for the two footer buttons. The header is disabled during generation
  // alone, so it stays usable while the summary loads.
  const isBusy = state.isLoading || state.isGenerating;

  // A null draft needs no handling here: where the attempt failed, the review has already put the
  // reason in the store.
  const generate = async () => {
    const draft = await review.generate();
    if (draft) onGenerated(draft);
  };
  // Closes the dialog before handing over; otherwise the store would keep 'blocked', and the
  // dialog would stay up if the callback leaves this screen mounted.
  const rewrite = () => {
    review.closeDialog();
    onContentBlockedRetry();
  };

  // The footer sits outside the ScrollView, so its buttons stay in place while a long card
  // scrolls. After a failed load there is no summary, which disables the generate button and
  // leaves retrying or changing something.
  return (
    <StepFrame testID={testID}>
      <StepHeader
        {...step}
        title={t('characterCreation.yourCharacter')}
        subtitle={t('characterCreation.reviewSummarySubtitle')}
        disabled={state.isGenerating}
        testID={testID}
      />
      <ScrollView contentContainerStyle={styles.body} testID={`${testID}-scroll`}>
        {banner && (
          <ErrorBanner
            text={t(SUMMARY_FAILURE_BANNER_KEYS[banner] ?? SUMMARY_FAILURE_BANNER_KEYS.unknown)}
            testID={`${testID}-failure-banner`}
          />
        )}
        {state.isLoading && (
          <LoadingNotice
            text={t('characterCreation.generatingSummary')}
            testID={`${testID}-loading`}
          />
        )}
        {!!state.summaryError && (
          <ErrorNotice
            text={state.summaryError}
            retry={{
              title: t('common.tryAgain'),
              pill: true,
              onPress: review.load,
              accessibilityLabel: 'Retry loading summary',
              testID: `${testID}-summary-retry`,
            }}
            testID={`${testID}-summary-error`}
          />
        )}
        {state.summary && <SummaryCard summary={state.summary} testID={`${testID}-card`} />}
      </ScrollView>
      <View style={styles.footer}>
        {/* Beside the button: at the end of a long card nobody would see it. */}
        <ErrorNote text={state.generateError} testID={`${testID}-generate-error`} />
        <GradientButton
          title={t('characterCreation.generate')}
          onPress={() => void generate()}
          disabled={!state.summary}
          loading={isBusy}
          testID={`${testID}-generate`}
        />
        <Button
          variant="plain"
          title={t('characterCreation.changeSomething')}
          onPress={onKeepChatting}
          disabled={isBusy}
          accessibilityLabel="Change something about the character to refine the summary"
          testID={`${testID}-keep-chatting`}
        />
      </View>
      <GemsNeededDialog
        visible={state.dialog === 'gems'}
        gems={gems}
        body={t('characterCreation.insufficientGemsCharacterBody', { gems })}
        onClose={review.closeDialog}
        testID={testID}
      />
      <WizardDialog
        visible={state.dialog === 'blocked'}
        title={t('characterCreation.cantCreateCharacter')}
        body={t('characterCreation.contentBlockedCopy')}
        onBack={rewrite}
        testID={`${testID}-content-blocked-modal`}
      >
        <Button
          title={t('common.tryAgain')}
          onPress={rewrite}
          accessibilityLabel="Retry by editing your description"
          testID={`${testID}-content-blocked-retry`}
        />
      </WizardDialog>
    </StepFrame>
  );
}

/**
 * flexGrow lets short content fill the height of the scroll area, while longer content can still
 * outgrow it and scroll.
 */
const styles = StyleSheet.create({
  body: {
    flexGrow: 1,
    gap: SPACING.lg,
    paddingVertical: SPACING.md,
    paddingHorizontal: SPACING.xl,
  },
  footer: { gap: SPACING.sm, paddingVertical: SPACING.sm, paddingHorizontal: SPACING.xl },
});
