import { useEffect, useEffectEvent, useState } from 'react';

import { analyticsLog } from '@/analytics/analyticsLog';
import { APIService } from '@/api/apiService';
import { useSubmission } from '@/chat/useSubmission';
import { navigationService } from '@/core/navigation';
import { useTranslation } from '@/i18n/translator';
import { keyValueStore } from '@/platform/keyValueStore';

import { DISCOVERY_FLAGS } from '../keys';

const THANKS_MS = 2500;
/** The modal has begun to leave before the tab changes behind it. */
const OPEN_EXPLORE_AFTER_MS = 50;

type Step = 'form' | 'submitted-confirm' | 'explore-nudge-submit' | 'explore-nudge-dismiss';

/** From the form to a thank-you or, for who has never opened Explore, to an invitation there. */
export function useFeedbackSteps(visible: boolean, onClose: () => void) {
  const { t } = useTranslation();
  const [text, setText] = useState('');
  const [step, setStep] = useState<Step>('form');
  const { isSubmitting, submit } = useSubmission(visible);
  const knowsExplore = useKnowsExplore(visible);
  const body = text.trim();

  function close() {
    setText('');
    setStep('form');
    onClose();
  }

  const closeAfterThanks = useEffectEvent(close);
  useEffect(() => {
    if (step !== 'submitted-confirm') return undefined;
    const timer = setTimeout(() => closeAfterThanks(), THANKS_MS);
    return () => clearTimeout(timer);
  }, [step]);

  return {
    step,
    text,
    setText,
    isSubmitting,
    canSubmit: body !== '',
    close,
    submit: () =>
      submit({
        send() {
          const form = new FormData();
          form.append('category', 'discovery');
          form.append('body', body);
          return APIService.submitFeedback(form);
        },
        onSent(isStillOpen) {
          analyticsLog.trackDiscoveryFeedbackSubmitted(body.length);
          if (isStillOpen) setStep(knowsExplore ? 'submitted-confirm' : 'explore-nudge-submit');
        },
        failureLog: 'Discovery feedback submission failed:',
        failureText: t('feedback.somethingWentWrong'),
      }),
    dismiss() {
      analyticsLog.trackDiscoveryFeedbackDismissed();
      if (knowsExplore) close();
      else setStep('explore-nudge-dismiss');
    },
    openExplore() {
      close();
      setTimeout(() => navigationService.navigateToTab('Explore'), OPEN_EXPLORE_AFTER_MS);
    },
  };
}

/** In doubt they do, and aren't nudged. */
function useKnowsExplore(visible: boolean): boolean {
  const [knows, setKnows] = useState(true);
  useEffect(() => {
    if (!visible) return undefined;
    let isCurrent = true;
    void keyValueStore
      .get(DISCOVERY_FLAGS.exploreVisited)
      .catch(() => 'true')
      .then((stored) => isCurrent && setKnows(stored === 'true'));
    return () => void (isCurrent = false);
  }, [visible]);
  return knows;
}
