/*
 * Picks at most one card for the newest end of a chat: a date being entered, an active one waiting
 * to be entered, or one that is ready, in that order of precedence. The state comes from the
 * visit's invitation store and from the active date of the match. Error boundaries around the last
 * two recover by reading the match again or by dropping the ready date.
 */
import { useQueryClient } from '@tanstack/react-query';

import { useStore } from '@/core/Store';
import { useTranslation } from '@/i18n/translator';

import { enterActiveDate, enterReadyDate } from '../flow/actions';
import { readAgain } from '../flow/cached';
import { useDateVisit } from '../flow/DateVisit';
import { useActiveDate } from '../flow/selections';
import { dateKeys } from '../keys';
import { DateErrorBoundary } from '../reader/DateErrorBoundary';
import type { ReadyDate } from '../types';

import { DateReadyCard } from './DateReadyCard';
import { InlineDateOfferCard } from './InlineDateOfferCard';
import { EnteringCard } from './InvitationCard';

/** At the newest end of the list. They wait while replies are still being delivered. */
export function DateCards({ isDelivering }: { isDelivering: boolean }) {
  const cache = useQueryClient();
  const visit = useDateVisit();
  const { match, invitation } = visit;
  const { ready, preparing, isEntering } = useStore(invitation, (state) => state);
  const active = useActiveDate(match.matchId);

  // Checked before isDelivering, so the progress card stays even while replies arrive.
  if (isEntering) return <EnteringCard />;
  // An active date that has been entered also hides a ready one.
  if (isDelivering || active?.has_entered) return null;
  if (active) {
    return (
      <DateErrorBoundary onReset={() => readAgain(cache, dateKeys.matchState(match.matchId))}>
        <InlineDateOfferCard
          activeDate={active}
          characterName={match.characterName}
          onEnterDate={() => void enterActiveDate(visit)}
        />
      </DateErrorBoundary>
    );
  }
  if (!ready || preparing) return null;
  return (
    <DateErrorBoundary key={ready.dateInstanceId} onReset={() => invitation.dropReady()}>
      <ReadyCard date={ready} />
    </DateErrorBoundary>
  );
}

/**
 * A component of its own, so that an error while reading the scenario is thrown inside the
 * boundary, which can't catch one from its own parent.
 */
function ReadyCard({ date: { dateInstanceId, scenario, triggerSource } }: { date: ReadyDate }) {
  const { t } = useTranslation();
  const visit = useDateVisit();
  const { characterName } = visit.match;

  return (
    <DateReadyCard
      title={scenario.title || t('chat.dateWithCharacter', { name: characterName })}
      setting={scenario.setting}
      characterName={characterName}
      source={triggerSource}
      onEnter={() => void enterReadyDate(visit)}
      onSkip={() => visit.skipQuestion.set({ dateId: dateInstanceId })}
    />
  );
}
