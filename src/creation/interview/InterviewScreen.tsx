/*
 * Lays out the interview step: header, optional error banner, transcript, a button to the summary
 * and the answer bar. It creates the one Interview that the transcript and the bar share, and
 * starts loading the earlier talk. From then on the children write to and read from that store,
 * and this screen follows only the few values that decide what it shows.
 */
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { useStore } from '@/core/Store';
import { useTranslation } from '@/i18n/translator';
import { Button } from '@/ui/Button';
import { SPACING } from '@/ui/scales';

import type { CharacterGender, CreationDraftError } from '../types';
import { ErrorBanner } from '../wizard/ErrorNote';
import { genderTextKey } from '../wizard/genders';
import { StepFrame } from '../wizard/StepFrame';
import { StepHeader, type StepProps } from '../wizard/StepHeader';

import { AnswerField } from './AnswerField';
import { Interview } from './Interview';
import { Transcript } from './Transcript';

/**
 * Translation keys for each kind of draft error. `as const` keeps them as literal types instead of
 * plain strings.
 */
const INTERVIEW_ERROR_BANNER_KEYS = {
  content_blocked: 'characterCreation.interviewErrorContentBlocked',
  image_gen_error: 'characterCreation.interviewErrorImageGen',
  voice_gen_error: 'characterCreation.interviewErrorVoiceGen',
  unknown: 'characterCreation.interviewErrorUnknown',
} as const;

interface InterviewScreenProps extends StepProps {
  gender: CharacterGender;
  errorBanner?: CreationDraftError | null;
  onShowSummary: (draftId: string) => void;
}

export function InterviewScreen({
  gender,
  errorBanner,
  onShowSummary,
  testID = 'character-creation-interview',
  ...step
}: InterviewScreenProps) {
  const { t } = useTranslation();
  // The initializer function makes the Interview once per mount. Built directly in the render, it
  // would lose the conversation at each update.
  const [interview] = useState(() => new Interview(step.draftId));
  // `void` makes the effect return undefined, since React would take a returned promise for a
  // cleanup function. `load` catches its own failures.
  useEffect(() => void interview.load(), [interview]);
  const isSending = useStore(interview, (state) => state.isSending);
  const isReady = useStore(interview, (state) => state.isReadyForSummary);
  // Undefined while the draft hasn't been read, and null when it was read but names no payment.
  const paidWith = useStore(interview, (state) => state.paidWith);
  // After a failure the description has to change before it is tried again.
  const banner = useStore(interview, (state) => (state.hasAnswered ? null : errorBanner));

  // The summary button needs both a ready interview and no banner. A draft that failed earlier may
  // load as ready, yet the button stays away until a reply sets hasAnswered, which clears the
  // banner; that reply also decides anew whether it is ready. An error code without an entry in
  // the table gets the `unknown` text.
  return (
    <StepFrame testID={testID}>
      <StepHeader
        {...step}
        compact
        title={step.draftName}
        subtitle={t(genderTextKey(gender))}
        paidWith={paidWith}
        disabled={isSending}
        testID={testID}
      />
      {banner && (
        <View style={styles.banner}>
          <ErrorBanner
            text={t(INTERVIEW_ERROR_BANNER_KEYS[banner] ?? INTERVIEW_ERROR_BANNER_KEYS.unknown)}
            testID={`${testID}-error-banner`}
          />
        </View>
      )}
      <Transcript interview={interview} testID={testID} />
      {isReady && !banner && (
        <Button
          pill
          title={t('characterCreation.showSummaryArrow')}
          onPress={() => onShowSummary(step.draftId)}
          style={styles.summary}
          accessibilityLabel="Show character summary"
          testID={`${testID}-show-summary`}
        />
      )}
      <AnswerField interview={interview} testID={testID} />
    </StepFrame>
  );
}

const styles = StyleSheet.create({
  banner: { paddingHorizontal: SPACING.lg, paddingBottom: SPACING.sm },
  summary: { alignSelf: 'center', marginTop: SPACING.sm, paddingHorizontal: SPACING.xl },
});
