/*
 * Turns a match's date status into a button that asks for a date, showing its price or the level
 * it still needs. One derived state decides colours, icon, text and spoken label. A press is
 * passed on as a request or a blocked reason or, when gems are short, opens a modal that leads to
 * the store. The request itself is left to the owner, which reports back through isLoading.
 */
import Ionicons from '@expo/vector-icons/Ionicons';
import { useState } from 'react';
import { ActivityIndicator, Pressable, StyleSheet } from 'react-native';

import { useTranslation } from '@/i18n/translator';
import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';
import { InsufficientGemsModal } from '@/wallet/InsufficientGemsModal';

import { getDateRequestState } from './requestState';
import type { DateBlockReason, DateRequestState, DateStatus } from './types';

interface RequestDateButtonProps {
  dateStatus: DateStatus;
  onPress: () => void;
  onNavigateToStore: () => void;
  /**
   * Called from a button that looks muted but can still be pressed, so that the owner can explain
   * the block.
   */
  onBlockedPress: (reason: DateBlockReason) => void;
  isLoading: boolean;
}

/** Asks for a date from anywhere but the composer's menu. */
export function RequestDateButton({
  dateStatus,
  onPress,
  onNavigateToStore,
  onBlockedPress,
  isLoading,
}: RequestDateButtonProps) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const [offersStore, setOffersStore] = useState(false);
  const { can_request_date, request_blocked_reason: reason, min_level } = dateStatus;
  const cost = dateStatus.gem_cost ?? 0;
  // A request under way outranks whatever the status says, so a second press can't send another.
  const state = isLoading ? 'loading' : getDateRequestState(dateStatus);
  // Blocked and short of gems aren't disabled, as a press has something to tell in both.
  const isDisabled = state === 'loading' || state === 'locked';
  const ink = isDisabled || state === 'blocked' ? colors.text.secondary : colors.text.primary;

  // The check for gems comes first, so the store is offered whatever can_request_date says. With
  // neither permission nor a reason a press does nothing.
  function press() {
    if (state === 'insufficient_gems') setOffersStore(true);
    else if (can_request_date) onPress();
    else if (reason) onBlockedPress(reason);
  }

  return (
    <>
      <Pressable
        onPress={press}
        disabled={isDisabled}
        style={({ pressed }) => [
          styles.button,
          { backgroundColor: colors.cardBg, borderColor: colors.border.dark },
          (pressed || isDisabled) && styles.dimmed,
        ]}
        accessibilityRole="button"
        accessibilityLabel={labelOf(state, dateStatus)}
        aria-busy={isLoading}
      >
        {state === 'loading' && <ActivityIndicator size="small" color={ink} />}
        {state === 'locked' && <Ionicons name="lock-closed" size={16} color={ink} />}
        <Text style={[TYPOGRAPHY.label, { color: ink }]}>
          {state === 'loading' && t('date.requestDate')}
          {state === 'locked' && t('date.reachLevel', { level: min_level })}
          {!isDisabled && `💎 ${t('date.gemsLabel', { count: cost })}`}
        </Text>
        {!isDisabled && (
          <Ionicons
            name="heart"
            size={16}
            color={state === 'blocked' ? colors.text.tertiary : colors.accent}
          />
        )}
      </Pressable>
      <InsufficientGemsModal
        visible={offersStore}
        gemsNeeded={cost}
        currentBalance={dateStatus.user_gem_balance ?? 0}
        actionLabel={t('date.requestADate')}
        onCancel={() => setOffersStore(false)}
        onGoToStore={() => {
          // Closed by hand, as going to another screen doesn't reset this state while the button
          // stays mounted.
          setOffersStore(false);
          onNavigateToStore();
        }}
        testID="request-date-insufficient-gems-modal"
      />
    </>
  );
}

/**
 * Spoken in place of the button's text. With a gem_cost of 30 and can_request_date false it names
 * the offer for 30 gems and then says it is blocked, unless an earlier state has already returned
 * its own text.
 */
function labelOf(state: DateRequestState, { gem_cost, min_level, can_request_date }: DateStatus) {
  if (state === 'loading') return 'Request Date loading';
  if (state === 'locked') return `Request Date locked. Reach level ${min_level} to unlock.`;
  const offer = `Request Date for ${gem_cost ?? 0} gems`;
  if (state === 'insufficient_gems') return `${offer}. Tap to see options.`;
  return can_request_date ? offer : `${offer}. Currently blocked.`;
}

const styles = StyleSheet.create({
  button: {
    minHeight: 44,
    alignSelf: 'flex-start',
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACING.sm,
    paddingHorizontal: SPACING.lg,
    borderWidth: 1,
    borderRadius: BORDER_RADIUS.xxl,
  },
  dimmed: { opacity: 0.6 },
});
