import { useEffect } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import Animated, {
  useAnimatedStyle,
  useSharedValue,
  withSequence,
  withSpring,
} from 'react-native-reanimated';

import { SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

import type { ChatMessage, Reaction } from '../types';

/** The server may leave the list out. */
export const reactionsOf = (message: ChatMessage): Reaction[] => message.received_reactions ?? [];

interface ReactionBadgesProps {
  reactions: Reaction[];
  isOwn: boolean;
  style?: StyleProp<ViewStyle>;
}

/** One badge for each emoji, in the order in which they first came. */
export function ReactionBadges({ reactions, isOwn, style }: ReactionBadgesProps) {
  const { colors } = useTheme();
  const counts = new Map<string, number>();
  for (const { emoji } of reactions) if (emoji) counts.set(emoji, (counts.get(emoji) ?? 0) + 1);

  return (
    <View style={[styles.badges, style]}>
      {[...counts].map(([emoji, count]) => (
        <AnimatedReactionBadge
          key={emoji}
          emoji={emoji}
          count={count}
          // Grey can't be read on the user's violet.
          textSecondaryColor={isOwn ? colors.chat.myMessageText : colors.text.secondary}
        />
      ))}
    </View>
  );
}

interface ReactionBadgeProps {
  emoji: string;
  count: number;
  textSecondaryColor: string;
}

export function AnimatedReactionBadge({ emoji, count, textSecondaryColor }: ReactionBadgeProps) {
  const scale = useSharedValue(0);
  const pop = useAnimatedStyle(() => ({ transform: [{ scale: scale.get() }] }));
  useEffect(() => {
    scale.set(
      withSequence(
        withSpring(1.3, { mass: 1, damping: 8, stiffness: 400 }),
        withSpring(1, { mass: 1, damping: 10, stiffness: 300 }),
      ),
    );
  }, [scale, emoji, count]);

  return (
    <Animated.View style={[styles.badge, pop]} testID="reaction-badge">
      <Text style={TYPOGRAPHY.caption}>{emoji}</Text>
      {count > 1 && <Text style={[styles.count, { color: textSecondaryColor }]}>{count}</Text>}
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  badges: { flexShrink: 1, flexDirection: 'row', flexWrap: 'wrap', gap: SPACING.xs },
  badge: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 2,
    paddingVertical: 1,
    paddingHorizontal: SPACING.xs,
    borderRadius: 10,
    backgroundColor: 'rgba(0, 0, 0, 0.1)',
  },
  count: { ...TYPOGRAPHY.caption, fontSize: 10 },
});
