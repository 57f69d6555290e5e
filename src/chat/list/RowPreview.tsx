import { StyleSheet, View } from 'react-native';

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
  const style = [styles.text, isMine && styles.mine, { color }];
  return (
    // Two texts: a browser cuts one at the end of its first script, and might leave only the last words.
    <View style={styles.line}>
      {isMine && <Text style={[style, styles.prefix]}>{t('matches.youPrefix')}</Text>}
      <Text style={[style, styles.content]} numberOfLines={1}>
        {last
          ? stripNarrationMarkup(last.content ?? '') || t('matches.newMessage')
          : t('matches.startConversation')}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  line: { flex: 1, flexDirection: 'row' },
  text: TYPOGRAPHY.note,
  // It ends in a blank, which a browser would take away first.
  prefix: { flexShrink: 0 },
  content: { flexShrink: 1 },
  mine: { fontStyle: 'italic' },
});
