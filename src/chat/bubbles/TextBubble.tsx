import { StyleSheet, View } from 'react-native';

import { COLORS } from '@/ui/colors';
import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

import { isBlank } from '../text/spans';
import type { ChatMessage } from '../types';

import { Bubble } from './Bubble';
import { BubbleText } from './BubbleText';
import { Line, type Speaker } from './Line';
import { MessageTime } from './MessageTime';
import { ReactionBadges, reactionsOf } from './ReactionBadges';

export interface TextBubbleProps extends Speaker {
  message: ChatMessage;
  onLongPress: (message: ChatMessage) => void;
  testID?: string;
}

export function TextBubble({ message, onLongPress, ...line }: TextBubbleProps) {
  const { colors } = useTheme();
  const { contents, sender_type } = message;
  const text = contents.text || contents.content || '';
  if (isBlank(text)) return null;

  const isOwn = sender_type === 'user';
  const isRevival = sender_type === 'character' && contents.is_revival_message;
  const reactions = reactionsOf(message);
  const hasReactions = reactions.length > 0;

  return (
    <>
      <Line {...line} isOwn={isOwn}>
        <Bubble
          isOwn={isOwn}
          onLongPress={() => onLongPress(message)}
          style={[hasReactions && styles.withReactions, isRevival && styles.revival]}
        >
          <BubbleText text={text} narrationFormat={contents.narration_format} isOwn={isOwn} />
          <View style={[styles.footer, hasReactions && styles.spreadFooter]}>
            {hasReactions && <ReactionBadges reactions={reactions} isOwn={isOwn} />}
            <MessageTime timestamp={message.timestamp} isOwn={isOwn} />
          </View>
          {isRevival && (
            <View style={styles.gift}>
              <Text style={styles.giftEmoji} maxFontSizeMultiplier={1}>
                🎁
              </Text>
            </View>
          )}
        </Bubble>
      </Line>
      {isOwn && contents.sent_while_resting && (
        <Text style={[styles.resting, { color: colors.text.tertiary }]}>Sent while resting</Text>
      )}
    </>
  );
}

/** What a character wrote under a photo. */
export function CaptionBubble({ message, onLongPress, ...line }: TextBubbleProps) {
  const { caption, narration_format } = message.contents;
  return (
    <Line {...line}>
      <Bubble onLongPress={() => onLongPress(message)}>
        <BubbleText text={caption ?? ''} narrationFormat={narration_format} />
      </Bubble>
    </Line>
  );
}

const styles = StyleSheet.create({
  withReactions: { paddingBottom: SPACING.sm },
  footer: { flexDirection: 'row', alignItems: 'center', gap: SPACING.sm },
  spreadFooter: { marginTop: SPACING.xs },
  revival: {
    // Room for the gift, which the row above would otherwise touch.
    marginTop: SPACING.sm,
    borderWidth: 1,
    borderColor: COLORS.status.success,
    backgroundColor: 'rgba(52, 199, 89, 0.05)',
  },
  gift: {
    position: 'absolute',
    top: -SPACING.sm,
    start: -SPACING.sm,
    width: 24,
    height: 24,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: BORDER_RADIUS.round,
    backgroundColor: COLORS.white,
    boxShadow: `0 1px 3px ${COLORS.shadow.medium}`,
  },
  giftEmoji: { fontSize: 14 },
  resting: {
    ...TYPOGRAPHY.caption,
    fontSize: 11,
    fontStyle: 'italic',
    alignSelf: 'flex-end',
    marginHorizontal: SPACING.lg,
  },
});
