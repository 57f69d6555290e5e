/*
 * Draws a card on a backdrop that fills its parent, with the text in PromptBody and the caller's
 * children below it. It holds no state and can't close itself: it is there for as long as the
 * parent renders it. The zIndex both stacks the backdrop and goes to useNoticeLayer, whose props
 * land on the same view.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { COLORS, OVERLAY_COLORS } from '@/ui/colors';
import { PromptBody } from '@/ui/PromptBody';
import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { TYPOGRAPHY } from '@/ui/typography';

import { useNoticeLayer } from './noticeLayers';

interface BlockingNoticeProps {
  /**
   * Hidden from screen readers, so title and message must carry the whole meaning.
   */
  emoji: string;
  /**
   * Also names the dialog for screen readers.
   */
  title: string;
  message: string;
  /** Among the layers of the root: the highest is on top. */
  zIndex: number;
  /** The way out. */
  children: ReactNode;
}

/** Covers the whole app with a card. It is light in both themes. */
export function BlockingNotice({ emoji, title, message, zIndex, children }: BlockingNoticeProps) {
  // Spread last onto the backdrop, so a prop in it wins over one of the same name written before.
  const reach = useNoticeLayer(zIndex);
  return (
    <View
      style={[styles.backdrop, { zIndex }]}
      role="alertdialog"
      aria-modal
      aria-label={title}
      {...reach}
    >
      <View style={styles.card}>
        <PromptBody>
          <Text style={styles.emoji} aria-hidden>
            {emoji}
          </Text>
          <Text style={styles.title}>{title}</Text>
          <Text style={styles.message}>{message}</Text>
        </PromptBody>
        <View style={styles.action}>{children}</View>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  backdrop: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: SPACING.xxl,
    backgroundColor: OVERLAY_COLORS.backgroundHeavy,
  },
  card: {
    width: '100%',
    maxWidth: 360,
    maxHeight: '90%',
    alignItems: 'center',
    padding: SPACING.xl,
    borderRadius: BORDER_RADIUS.xl,
    backgroundColor: COLORS.white,
  },
  emoji: { fontSize: 48, lineHeight: 60 },
  title: {
    marginTop: SPACING.md,
    fontFamily: 'DMSans-Bold',
    fontSize: 22,
    lineHeight: 28,
    textAlign: 'center',
    color: COLORS.text.primary,
  },
  message: {
    ...TYPOGRAPHY.body,
    marginTop: SPACING.sm,
    lineHeight: 22,
    textAlign: 'center',
    color: COLORS.text.secondary,
  },
  action: { alignSelf: 'stretch', marginTop: SPACING.xl },
});
