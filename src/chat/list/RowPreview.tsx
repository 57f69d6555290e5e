import { StyleSheet } from 'react-native';

import { useTranslation } from '@/i18n/translator';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TypingDotsIndicator } from '@/ui/TypingDotsIndicator';
import { TYPOGRAPHY } from '@/ui/typography';

import { SendingPhotoIndicator } from '../bubbles/SendingPhotoIndicator';
import { stripNarrationMarkup } from '../text/narrationMarkup';
import type { ChatSummary } from '../types';

import { Pill } from './Pill';
import { useIsTyping } from './useIsTyping';

/** What is coming in a chat, or else what was said last. */
export function RowPreview({ chat }: { chat: ChatSummary }) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const isTyping = useIsTyping(chat);
  if (chat.has_generating_image) return <SendingPhotoIndicator />;
  if (isTyping) return <TypingDotsIndicator testID="matches-typing" />;
  if (chat.is_new) return <Pill text={t('matches.newPill')} />;

  const last = chat.last_message;
  const isMine = last?.sender_type === 'user';
  const color = last && chat.unread_count > 0 ? colors.text.primary : colors.text.secondary;
  return (
    <Text style={[styles.line, isMine && styles.mine, { color }]} numberOfLines={1}>
      {isMine && t('matches.youPrefix')}
      {last
        ? stripNarrationMarkup(last.content ?? '') || t('matches.newMessage')
        : t('matches.startConversation')}
    </Text>
  );
}

const styles = StyleSheet.create({
  line: { ...TYPOGRAPHY.note, flex: 1 },
  mine: { fontStyle: 'italic' },
});
