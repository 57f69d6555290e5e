import { Pressable, StyleSheet, useWindowDimensions, View } from 'react-native';

import { ModalId } from '@/core/modalIds';
import { useCoordinatedModal } from '@/core/useCoordinatedModal';
import { useTranslation } from '@/i18n/translator';
import { Button } from '@/ui/Button';
import { COLORS } from '@/ui/colors';
import { PromptModal } from '@/ui/PromptModal';
import { SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';

import type { ChatMessage } from '../types';

/** Escaped, since the server tells them apart by their invisible variation selectors too. */
const REACTIONS = [
  '\u2764\uFE0F',
  '\u{1F44D}',
  '\u{1F44E}',
  '\u{1F602}',
  '\u203C\uFE0F',
  '\u2753',
  '\u{1F62E}',
];

const TEST_ID = 'message-actions-modal';

interface MessageActionsModalProps {
  visible: boolean;
  selectedMessage: ChatMessage | null;
  onClose: () => void;
  onEmojiReaction: (emoji: string) => void;
  onCopy: () => void;
  onReport?: () => void;
}

/** What a long press on a message offers. Its host acts, and closes it. */
export function MessageActionsModal({
  visible,
  selectedMessage,
  onClose,
  onEmojiReaction,
  onCopy,
  onReport,
}: MessageActionsModalProps) {
  const { t } = useTranslation();
  const { width } = useWindowDimensions();
  const modal = useCoordinatedModal(ModalId.MessageActions, visible, {
    userInitiated: true,
    nativeShowAck: true,
    onDropped: onClose,
  });

  return (
    <PromptModal
      visible={visible}
      coordinated={modal}
      name="Message actions"
      onBack={onClose}
      onBackdropPress={onClose}
      backdrop={{ dim: 0.5, label: 'Dismiss', testID: `${TEST_ID}-dismiss-backdrop` }}
      cardStyle={[styles.card, { width: width * 0.9 }]}
      testID={TEST_ID}
    >
      <View style={styles.reactions}>
        {REACTIONS.map((emoji) => (
          <Pressable
            key={emoji}
            style={({ pressed }) => [styles.reaction, pressed && styles.pressed]}
            onPress={() => onEmojiReaction(emoji)}
            accessibilityRole="button"
            accessibilityLabel={`React with ${emoji}`}
            testID={`${TEST_ID}-emoji-${emoji}`}
          >
            <Text style={styles.emoji} maxFontSizeMultiplier={1.3}>
              {emoji}
            </Text>
          </Pressable>
        ))}
      </View>
      <View style={styles.actions}>
        <Button
          variant="plain"
          title={t('chat.copy')}
          onPress={onCopy}
          style={styles.action}
          textStyle={[styles.actionText, { color: COLORS.text.link }]}
          accessibilityLabel="Copy message"
          testID={`${TEST_ID}-copy-button`}
        />
        {selectedMessage?.sender_type === 'character' && onReport && (
          <Button
            variant="plain"
            title={t('chat.report.action')}
            onPress={() => {
              modal.handoffTo(ModalId.ReportContent);
              onReport();
            }}
            style={styles.action}
            textStyle={[styles.actionText, { color: COLORS.status.error }]}
            accessibilityLabel="Report message"
            testID={`${TEST_ID}-report-button`}
          />
        )}
      </View>
    </PromptModal>
  );
}

const styles = StyleSheet.create({
  card: { maxWidth: 350, alignItems: 'stretch', padding: 0, backgroundColor: COLORS.white },
  reactions: {
    flexDirection: 'row',
    paddingHorizontal: SPACING.xs,
    borderBottomWidth: 1,
    borderBottomColor: COLORS.border.medium,
  },
  reaction: { flex: 1, alignItems: 'center', paddingVertical: SPACING.lg },
  pressed: { transform: [{ scale: 1.2 }] },
  emoji: { fontSize: 28 },
  actions: { flexDirection: 'row' },
  action: { flex: 1, minHeight: 52 },
  actionText: { fontFamily: 'DMSans-Medium', fontWeight: '500' },
});
