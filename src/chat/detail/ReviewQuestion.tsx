import { useEffect } from 'react';

import { RateAppPreprompt } from '@/ui/RateAppPreprompt';
import { useReviewPrompt } from '@/ui/useReviewPrompt';

import { useChatContext } from './ChatContext';

/** Asks whether the player likes the app, when a sent message or a date makes that due. */
export function ReviewQuestion() {
  const { prompts } = useChatContext();
  const { evaluateOnMessageSend, requestReviewIfEligible, ...review } = useReviewPrompt();
  useEffect(
    () => prompts.messageSent.subscribe(() => void evaluateOnMessageSend()),
    [prompts, evaluateOnMessageSend],
  );
  useEffect(
    () => prompts.dateEnded.subscribe(() => void requestReviewIfEligible('date_completion')),
    [prompts, requestReviewIfEligible],
  );
  return (
    <RateAppPreprompt
      visible={review.showPreprompt}
      onYes={review.handlePrepromptYes}
      onMaybeLater={review.handlePrepromptNo}
      onDropped={review.handlePrepromptDropped}
      onShown={review.handlePrepromptShown}
      testID="chat-rate-app-preprompt"
    />
  );
}
