import Ionicons from '@expo/vector-icons/Ionicons';
import { StyleSheet, View } from 'react-native';

import { COLORS, OVERLAY_COLORS } from '@/ui/colors';
import { SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

import { isBlank } from '../text/spans';

import { Bubble } from './Bubble';
import { BubbleText, MESSAGE_FONT_SCALE } from './BubbleText';
import { Line } from './Line';
import { MessageTime } from './MessageTime';
import type { TextBubbleProps } from './TextBubble';

export function HeartIcon({ size = 16, color = COLORS.white }: { size?: number; color?: string }) {
  return <Ionicons name="heart" size={size} color={color} aria-hidden />;
}

/** On the user's side, whoever the server names as its sender. */
export function DateRequestBubble({ message, onLongPress, ...line }: TextBubbleProps) {
  const { colors } = useTheme();
  const preference = message.contents.user_preference;
  return (
    <Line {...line} isOwn>
      <Bubble
        isOwn
        onLongPress={() => onLongPress(message)}
        style={[styles.request, { backgroundColor: colors.personality.romantic }]}
      >
        <View style={styles.heading}>
          <HeartIcon size={18} color={colors.white} />
          <Text style={styles.asked} maxFontSizeMultiplier={MESSAGE_FONT_SCALE}>
            You asked to go on a date
          </Text>
        </View>
        {!!preference && <Text style={styles.preference}>{`“${preference}”`}</Text>}
        <MessageTime timestamp={message.timestamp} isOwn />
      </Bubble>
    </Line>
  );
}

export function DateResponseBubble({ message, onLongPress, ...line }: TextBubbleProps) {
  const { text, narration_format } = message.contents;
  if (!text || isBlank(text)) return null;
  return (
    <Line {...line} isFirstInGroup>
      <Bubble onLongPress={() => onLongPress(message)}>
        <BubbleText text={text} narrationFormat={narration_format} />
        <MessageTime timestamp={message.timestamp} style={TYPOGRAPHY.note} />
      </Bubble>
    </Line>
  );
}

const styles = StyleSheet.create({
  request: { borderWidth: 1, borderColor: OVERLAY_COLORS.whiteSubtle },
  heading: { flexDirection: 'row', alignItems: 'center', gap: SPACING.sm },
  asked: { ...TYPOGRAPHY.label, flexShrink: 1, fontSize: 16, lineHeight: 22, color: COLORS.white },
  preference: {
    ...TYPOGRAPHY.note,
    marginTop: SPACING.xs,
    fontStyle: 'italic',
    color: 'rgba(255, 255, 255, 0.9)',
  },
});
