import { ActivityIndicator, StyleSheet, View } from 'react-native';

import { useStore } from '@/core/Store';
import { DateCards, useDateTyping } from '@/dates/DateFlow';
import { useTranslation } from '@/i18n/translator';
import { Button } from '@/ui/Button';
import { LoadErrorState } from '@/ui/LoadErrorState';
import { SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

import { TypingIndicator } from '../bubbles/TypingIndicator';

import { useChatContext } from './ChatContext';
import { HintRoom } from './HintRoom';
import { Loading } from './Loading';
import { useShowsTiredBanner } from './useShowsTiredBanner';

/** Below the newest message: a date on offer, and the dots of whatever is coming. */
export function NewestEnd() {
  const { match, conversation, typing } = useChatContext();
  const isDelivering = useStore(conversation, (state) => state.isDelivering);
  const showTypingIndicator = useStore(typing, (state) => state.isTyping);
  const isAboveBanner = useShowsTiredBanner();
  const dateCaption = useDateTyping();
  return (
    <View style={styles.newest} testID="chat-newest-end">
      <DateCards isDelivering={isDelivering} />
      {(showTypingIndicator || dateCaption !== null) && (
        <TypingIndicator
          characterName={match.characterName}
          characterAvatar={match.characterAvatar}
          statusText={dateCaption ?? undefined}
        />
      )}
      {!isAboveBanner && <HintRoom />}
    </View>
  );
}

/** Above the oldest message that is held. */
export function OldestEnd() {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const { messages, conversation } = useChatContext();
  const history = useStore(conversation, (state) => state.history);
  const isLoadingOlder = useStore(conversation, (state) => state.isLoadingOlder);
  const retry = useRetry();
  const isEmpty = useStore(messages, (all) => all.length === 0);
  const isBeginning = useStore(messages, () => messages.isRead && !messages.hasOlder);

  // Then `NoMessages` says it.
  if (isEmpty) return <View style={styles.older} />;
  if (history === 'failed') {
    return (
      <View style={styles.failed}>
        <Text style={[styles.failure, { color: colors.text.secondary }]}>
          {t('chat.failedToLoadMessages')}
        </Text>
        <Button variant="outline" size="small" title={t('common.tryAgain')} onPress={retry} />
      </View>
    );
  }
  if (isBeginning) {
    return (
      <Text style={[styles.beginning, { color: colors.text.secondary }]}>
        {t('chat.beginningOfConversation')}
      </Text>
    );
  }
  // Of one height with or without the spinner: the list asks for a page whenever its length changes,
  // and would ask for one that fails again and again.
  return (
    <View style={styles.older}>
      {(isLoadingOlder || history === 'loading') && (
        <ActivityIndicator size="small" color={colors.primary} />
      )}
    </View>
  );
}

/** Lies over the empty list, where it needn't be turned upright again. */
export function NoMessages() {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const { conversation } = useChatContext();
  const history = useStore(conversation, (state) => state.history);
  const retry = useRetry();
  return (
    <View style={styles.empty}>
      {history === 'loading' && <Loading />}
      {history === 'failed' && (
        <LoadErrorState message={t('chat.failedToLoadMessages')} onRetry={retry} />
      )}
      {history === 'ready' && (
        <Text style={[styles.invitation, { color: colors.text.secondary }]}>
          {t('chat.sendFirstMessage')}
        </Text>
      )}
    </View>
  );
}

/** Whatever kept the messages away has most likely kept level, strain and stamina away too. */
function useRetry() {
  const { conversation, relationship } = useChatContext();
  return () => void Promise.all([conversation.load(), relationship.loadMatchState()]);
}

const styles = StyleSheet.create({
  newest: { minHeight: 20 },
  older: { height: 20, marginVertical: SPACING.sm },
  beginning: { ...TYPOGRAPHY.caption, paddingVertical: SPACING.lg, textAlign: 'center' },
  failed: { alignItems: 'center', gap: SPACING.md, padding: SPACING.lg },
  failure: { ...TYPOGRAPHY.note, textAlign: 'center' },
  empty: { ...StyleSheet.absoluteFill, justifyContent: 'center', pointerEvents: 'box-none' },
  invitation: { ...TYPOGRAPHY.lead, paddingHorizontal: SPACING.xxl, textAlign: 'center' },
});
