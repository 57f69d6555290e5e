/*
 * Shows an active date's offer as a card in the chat, with its setting cut to two lines and no way
 * to skip.
 */
import type { ActiveDate } from '@/chat/types';
import { useTranslation } from '@/i18n/translator';

import { EnterButton, InvitationCard } from './InvitationCard';

/**
 * Shared with the full-page offer, which also shows the mood of activeDate; this card leaves it
 * out.
 */
export interface DateOfferProps {
  activeDate: ActiveDate;
  characterName: string;
  onEnterDate: () => void;
  isLoading?: boolean;
}

export function InlineDateOfferCard({
  activeDate: { title, setting },
  characterName,
  onEnterDate,
  isLoading,
}: DateOfferProps) {
  const { t } = useTranslation();
  return (
    <InvitationCard
      title={title}
      subtitle={t('date.yourDateAwaits')}
      setting={setting}
      settingLines={2}
      accessibilityLabel={`Date offer: ${title} with ${characterName}`}
      testID="inline-date-offer-card"
    >
      <EnterButton onPress={onEnterDate} busy={isLoading} testID="inline-date-offer-enter-button" />
    </InvitationCard>
  );
}
