/*
 * Invites the user into a date that is ready, with an enter button and, where allowed, one to
 * skip. While one of the two answers is under way its button is busy and the other is disabled, so
 * they can't both be given.
 */
import { useTranslation } from '@/i18n/translator';
import { useTheme } from '@/ui/ThemeProvider';

import type { DateTriggerSource } from '../types';

import { CardButton, EnterButton, InvitationCard } from './InvitationCard';

interface DateReadyCardProps {
  title: string;
  setting?: string;
  characterName: string;
  /**
   * user_requested gives a call to start; any other source says the character planned the date.
   */
  source: DateTriggerSource;
  onEnter: () => void;
  /** Without it the date can't be skipped. */
  onSkip?: () => void;
  /**
   * The owner has to clear it if entering fails, or Skip stays disabled.
   */
  isLoading?: boolean;
  isSkipping?: boolean;
}

export function DateReadyCard({
  title,
  setting,
  characterName,
  source,
  onEnter,
  onSkip,
  isLoading = false,
  isSkipping = false,
}: DateReadyCardProps) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const subtitle =
    source === 'user_requested'
      ? t('date.tapToStartAdventure')
      : t('date.plannedDateForYou', { name: characterName });

  return (
    <InvitationCard title={title} subtitle={subtitle} setting={setting} testID="date-ready-card">
      {onSkip && (
        <CardButton
          variant="outline"
          title={t('common.skip')}
          onPress={onSkip}
          busy={isSkipping}
          disabled={isLoading}
          textStyle={{ color: colors.text.secondary }}
          accessibilityLabel="Skip date"
          accessibilityHint="Skip this date and continue chatting"
        />
      )}
      <EnterButton onPress={onEnter} busy={isLoading} disabled={isSkipping} />
    </InvitationCard>
  );
}
