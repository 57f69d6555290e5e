import { useState } from 'react';

import { analyticsLog } from '@/analytics/analyticsLog';
import { usePostHogTracking } from '@/analytics/usePostHogTracking';
import {
  clearQueuedTrigger,
  evaluateTrigger,
  getState,
  openStoreReview,
  queueTrigger,
  recordPrepromptNo,
  recordPrepromptShown,
  recordPrepromptYes,
  type ReviewTrigger,
} from '@/core/reviewGate';

type ReviewEvents = Pick<typeof analyticsLog, keyof typeof analyticsLog & `trackReview${string}`>;

/** Asks whether the user likes the app when the review gate allows it, and acts on the answer. */
class ReviewPrompt {
  /** The question that is on screen or waits for it. */
  private question: { trigger: ReviewTrigger; wasShown: boolean } | null = null;

  constructor(
    private readonly setVisible: (visible: boolean) => void,
    private readonly tracking: ReviewEvents,
  ) {}

  readonly requestReviewIfEligible = async (trigger: ReviewTrigger): Promise<void> => {
    const { action } = await evaluateTrigger(trigger);
    if (action === 'show') this.ask(trigger);
    if (action === 'queue') {
      await queueTrigger(trigger);
      this.report((log) => log.trackReviewTriggerQueued(trigger));
    }
  };

  /** A trigger that had to wait goes first. */
  readonly evaluateOnMessageSend = async (): Promise<void> => {
    const waiting = (await getState()).queuedTrigger?.trigger;
    if (waiting) {
      const { action } = await evaluateTrigger(waiting);
      if (action !== 'queue') await clearQueuedTrigger();
      if (action === 'show') {
        this.report((log) => log.trackReviewQueuedTriggerFired(waiting));
        this.ask(waiting);
        return;
      }
    }
    await this.requestReviewIfEligible('message_sent');
  };

  /** The next question has to wait from when this one is really seen. */
  readonly handlePrepromptShown = (): void => {
    if (!this.question || this.question.wasShown) return;
    const { trigger } = this.question;
    this.question.wasShown = true;
    void recordPrepromptShown();
    this.report((log) => log.trackReviewPrepromptShown(trigger));
  };

  readonly handlePrepromptYes = async (): Promise<void> => {
    const trigger = this.close();
    if (!trigger) return;
    await recordPrepromptYes();
    this.report((log) => log.trackReviewPrepromptYes(trigger));
    const result = await openStoreReview();
    this.report((log) =>
      result.opened
        ? log.trackReviewStoreOpened(trigger)
        : log.trackReviewStoreOpenFailed(result.reason),
    );
  };

  readonly handlePrepromptNo = async (): Promise<void> => {
    const trigger = this.close();
    if (!trigger) return;
    const count = await recordPrepromptNo();
    this.report((log) => log.trackReviewPrepromptNo(trigger, count));
  };

  readonly handlePrepromptDropped = (): void => void this.close();

  private ask(trigger: ReviewTrigger): void {
    if (this.question) return;
    this.question = { trigger, wasShown: false };
    this.setVisible(true);
  }

  /** Gives the trigger of the question; none when it was answered already. */
  private close(): ReviewTrigger | undefined {
    const trigger = this.question?.trigger;
    this.question = null;
    this.setVisible(false);
    return trigger;
  }

  private report(tell: (log: ReviewEvents) => void): void {
    [analyticsLog, this.tracking].forEach(tell);
  }
}

/** Its result goes to one `RateAppPreprompt`. */
export function useReviewPrompt() {
  const tracking = usePostHogTracking();
  const [showPreprompt, setShowPreprompt] = useState(false);
  const [prompt] = useState(() => new ReviewPrompt(setShowPreprompt, tracking));
  const {
    requestReviewIfEligible,
    evaluateOnMessageSend,
    handlePrepromptYes,
    handlePrepromptNo,
    handlePrepromptDropped,
    handlePrepromptShown,
  } = prompt;
  return {
    showPreprompt,
    requestReviewIfEligible,
    evaluateOnMessageSend,
    handlePrepromptYes,
    handlePrepromptNo,
    handlePrepromptDropped,
    handlePrepromptShown,
  };
}
