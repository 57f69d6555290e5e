/*
 * Shows how far the server has come with a draft, and tells the parent when its images or its
 * voice are ready for review. A DraftWatch does the polling; its store feeds the header, the
 * progress bar, the stages and the failure card. When the draft has failed, the card with its
 * Retry button takes the place of the milder note about a failed poll. Retry itself is left to the
 * parent, which is told the error code.
 */
import { useEffect, useEffectEvent, useMemo, useRef, type ComponentRef } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import { useStore } from '@/core/Store';
import { useTranslation } from '@/i18n/translator';
import { Button } from '@/ui/Button';
import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

import type { CreationDraft, CreationDraftError } from '../types';
import { ErrorNote } from '../wizard/ErrorNote';
import { StepFrame } from '../wizard/StepFrame';
import { StepHeader, type StepProps } from '../wizard/StepHeader';

import { DraftWatch, failureOf, PROGRESS_POLL_INTERVAL_MS } from './DraftWatch';
import { ProgressBar, Stages } from './Stages';

/**
 * Code that shows a failure falls back to the "unknown" entry when the server sends a code that
 * has no entry here.
 */
const PROGRESS_FAILURE_KEYS = {
  content_blocked: 'characterCreation.failureContentBlocked',
  image_gen_error: 'characterCreation.failureGeneric',
  voice_gen_error: 'characterCreation.failureGeneric',
  unknown: 'characterCreation.failureGeneric',
} as const;

interface ProgressScreenProps extends StepProps {
  initialState?: CreationDraft;
  onImagesReady: (draft: CreationDraft) => void;
  onVoiceReady: (draft: CreationDraft) => void;
  onRetry: (error: CreationDraftError) => void;
  pollIntervalMs?: number;
}

/**
 * The rest props go on to StepHeader, and draftId is also read from them. testID is taken out so
 * that its default applies, and is handed to the header separately.
 */
export function ProgressScreen({
  initialState,
  onImagesReady,
  onVoiceReady,
  onRetry,
  pollIntervalMs = PROGRESS_POLL_INTERVAL_MS,
  testID = 'character-creation-progress',
  ...step
}: ProgressScreenProps) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  // A new watch replaces the old one when one of these three changes. The parent must therefore
  // keep initialState the same object between renders: a fresh but equal one would drop what has
  // been read so far and start polling again.
  const watch = useMemo(
    () => new DraftWatch(step.draftId, initialState, pollIntervalMs),
    [step.draftId, initialState, pollIntervalMs],
  );
  // The function that open returns serves as the cleanup, so polling ends on unmount and before a
  // new watch is opened.
  useEffect(() => watch.open(), [watch]);
  const { draft, pollError } = useStore(watch, (all) => all);
  const failure = failureOf(draft);

  const page = useRef<ComponentRef<typeof ScrollView>>(null);

  // Statuses already dealt with. A later read of the same status brings a new draft object and
  // runs the effect again, and this set keeps the parent from being called twice. As a ref it also
  // outlives a change of watch.
  const handedOver = useRef(new Set<string>());
  // An effect event sees the latest callbacks without making them dependencies, so a parent that
  // passes new functions on each render doesn't set off the effect.
  const handOver = useEffectEvent((ready: CreationDraft) => {
    if (handedOver.current.has(ready.status)) return;
    // Other statuses, such as avatar_gen, are noted too but call nothing.
    handedOver.current.add(ready.status);
    if (ready.status === 'image_review') onImagesReady(ready);
    if (ready.status === 'voice_review') onVoiceReady(ready);
  });
  useEffect(() => {
    if (draft) handOver(draft);
  }, [draft]);

  // The header gets undefined for paidWith while no draft is known, and null once there is a draft
  // that names no payment.
  return (
    <StepFrame testID={testID}>
      <StepHeader
        {...step}
        title={t('characterCreation.buildingYourCharacter')}
        subtitle={t('characterCreation.pipelineRunning')}
        paidWith={draft && (draft.paid_with ?? null)}
        testID={testID}
      />
      <ScrollView
        ref={page}
        // On a low screen Retry would lie out of sight.
        onContentSizeChange={() => failure && page.current?.scrollToEnd()}
        contentContainerStyle={styles.body}
        testID={`${testID}-scroll`}
      >
        <ProgressBar draft={draft} testID={testID} />
        <Stages draft={draft} testID={testID} />
        {failure ? (
          <View
            style={[styles.failure, { borderColor: colors.status.error }]}
            accessibilityLiveRegion="polite"
            testID={`${testID}-failure-card`}
          >
            <Text style={[TYPOGRAPHY.subheading, { color: colors.status.error }]}>
              {t('characterCreation.couldntFinishCharacter')}
            </Text>
            <Text style={[TYPOGRAPHY.body, { color: colors.text.primary }]}>
              {t(PROGRESS_FAILURE_KEYS[failure] ?? PROGRESS_FAILURE_KEYS.unknown)}
            </Text>
            <Button
              pill
              title={t('common.retry')}
              onPress={() => onRetry(failure)}
              accessibilityLabel="Retry by editing your description"
              testID={`${testID}-retry`}
            />
          </View>
        ) : (
          <ErrorNote text={pollError} style={styles.pollError} testID={`${testID}-poll-error`} />
        )}
      </ScrollView>
      <Text style={[styles.footer, { color: colors.text.secondary }]} testID={`${testID}-footer`}>
        {t('characterCreation.leaveAppNotice')}
      </Text>
    </StepFrame>
  );
}

const styles = StyleSheet.create({
  body: { gap: SPACING.xl, paddingVertical: SPACING.lg, paddingHorizontal: SPACING.xl },
  failure: { gap: SPACING.md, padding: SPACING.lg, borderWidth: 1, borderRadius: BORDER_RADIUS.md },
  pollError: { fontSize: 13 },
  footer: {
    ...TYPOGRAPHY.note,
    fontSize: 13,
    paddingVertical: SPACING.lg,
    paddingHorizontal: SPACING.xl,
    textAlign: 'center',
  },
});
