/*
 * Shows the cards that invite to a date and the button that asks for one, each in fixed states.
 * The handlers all do nothing, so a press changes no state here and what is seen depends on the
 * props. The props build on two samples, one date and one status, which keeps the variants alike
 * except for the point they show.
 */
import { DateOfferPrompt } from '@/dates/cards/DateOfferPrompt';
import { DateReadyCard } from '@/dates/cards/DateReadyCard';
import { InlineDateOfferCard } from '@/dates/cards/InlineDateOfferCard';
import { RequestDateButton } from '@/dates/RequestDateButton';
import type { DateStatus } from '@/dates/types';

import { row, Section, Specimen } from './Section';

const nothing = () => {};

const DATE = {
  date_instance_id: 1,
  title: 'The Last Hour at the Museum',
  setting: 'The Harbour Gallery on its late evening, sixty minutes before it closes',
  mood: 'romantic_tension',
  has_entered: false,
  current_turn: 0,
};
/**
 * Leaves out setting and onSkip. The first DateReadyCard adds both, the second does without them
 * and so cannot be skipped.
 */
const READY = { title: DATE.title, characterName: 'Mara', onEnter: nothing };
const OFFER = { activeDate: DATE, characterName: 'Mara', onEnterDate: nothing };

const STATUS = { can_request_date: true, current_level: 3, min_level: 2, gem_cost: 50 };
/**
 * Stands in the order the label gives: ready, blocked, locked, asking. Each entry changes only
 * what its state needs; the locked one, for instance, lowers current_level to 1, under the
 * min_level of 2, and leaves can_request_date true. The list never changes, so the index will do
 * as a key.
 */
const REQUESTS: { dateStatus: DateStatus; isLoading?: boolean }[] = [
  { dateStatus: STATUS },
  { dateStatus: { ...STATUS, can_request_date: false, request_blocked_reason: 'cooldown' } },
  { dateStatus: { ...STATUS, current_level: 1 } },
  { dateStatus: STATUS, isLoading: true },
];

export function InvitationSection() {
  return (
    <Section title="Invitations to a date">
      <Specimen label="DateReadyCard: being skipped; being entered, and not to be skipped">
        <DateReadyCard
          {...READY}
          setting={DATE.setting}
          source="user_requested"
          onSkip={nothing}
          isSkipping
        />
        <DateReadyCard {...READY} source="character_initiated" isLoading />
      </Specimen>
      <Specimen label="DateOfferPrompt">
        <DateOfferPrompt {...OFFER} />
      </Specimen>
      <Specimen label="InlineDateOfferCard">
        <InlineDateOfferCard {...OFFER} />
      </Specimen>
      <Specimen label="RequestDateButton: ready, blocked, locked, asking" style={row}>
        {REQUESTS.map(({ dateStatus, isLoading = false }, index) => (
          <RequestDateButton
            key={index}
            dateStatus={dateStatus}
            isLoading={isLoading}
            onPress={nothing}
            onBlockedPress={nothing}
            onNavigateToStore={nothing}
          />
        ))}
      </Specimen>
    </Section>
  );
}
