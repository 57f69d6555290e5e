/*
 * Picks the menu's entry for requesting a date from the date status. It goes from the most to the
 * least restrictive case: no status, locked by level, too few gems, allowed, and blocked for
 * another reason. The first two have no press handler, and the others call the callback that fits.
 */
import { ActivityIndicator, StyleSheet } from 'react-native';

import { getDateRequestState } from '@/dates/requestState';
import type { DateBlockReason, DateStatus } from '@/dates/types';
import { useTranslation } from '@/i18n/translator';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';

import { MenuEntry } from './MenuEntry';

interface DateEntryProps {
  /** Null while it is read, or a request is under way. */
  status: DateStatus | null;
  onRequest: () => void;
  onShortOfGems: () => void;
  onBlocked: (reason: DateBlockReason) => void;
}

export function DateEntry({ status, onRequest, onShortOfGems, onBlocked }: DateEntryProps) {
  const { t } = useTranslation();
  const { colors } = useTheme();

  if (!status) {
    const spinner = <ActivityIndicator size="small" color={colors.primary} />;
    return <MenuEntry icon={spinner} text={t('date.requestDate')} />;
  }
  const state = getDateRequestState(status);
  if (state === 'locked') {
    const text = t('date.requestDateLockedLevel', { level: status.min_level });
    return <MenuEntry icon="lock-closed" text={text} />;
  }

  // A missing cost is shown as 0.
  const cost = status.gem_cost ?? 0;
  const reason = status.request_blocked_reason;
  const label = `Request Date for ${cost} gems`;
  const entry = {
    icon: <Text style={styles.heart}>💝</Text>,
    text: t('date.requestDateWithCost', { cost }),
    label,
  };
  // Still pressable, because the press leads to the modal about the missing gems. It has to come
  // before the test of can_request_date, or a shortage could end up as a plain block.
  if (state === 'insufficient_gems') {
    return <MenuEntry {...entry} label={`${label}. Tap to see options.`} onPress={onShortOfGems} />;
  }
  if (status.can_request_date) return <MenuEntry {...entry} onPress={onRequest} />;
  // Muted but pressable when there is a reason to tell. Without a reason the entry is inert.
  return <MenuEntry {...entry} isMuted onPress={reason ? () => onBlocked(reason) : undefined} />;
}

const styles = StyleSheet.create({ heart: { fontSize: 18 } });
