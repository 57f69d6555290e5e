import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { OptimizedImage } from '@/ui/OptimizedImage';
import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

export interface Speaker {
  characterName: string;
  characterAvatar?: string;
  /** The avatar stands beside the first of the character's messages in a row. */
  isFirstInGroup?: boolean;
}

interface LineProps extends Speaker {
  /** The user's side, which has no avatar. */
  isOwn?: boolean;
  children: ReactNode;
  testID?: string;
}

/** The full width of the chat, with a bubble on its sender's side. */
export function Line({ isOwn, isFirstInGroup = true, children, testID, ...speaker }: LineProps) {
  return (
    <View style={[styles.line, isOwn && styles.own]} testID={testID}>
      {!isOwn && <View style={styles.avatar}>{isFirstInGroup && <Avatar {...speaker} />}</View>}
      {children}
    </View>
  );
}

function Avatar({ characterName, characterAvatar }: Speaker) {
  const { colors } = useTheme();
  const [initial] = characterName;
  return (
    <OptimizedImage
      source={characterAvatar}
      preset="chatAvatar"
      contentPosition="top"
      // Every row that scrolls into view would fade the same face in again.
      transition={0}
      accessibilityLabel={characterName}
      style={styles.avatar}
      fallback={
        <View style={[styles.avatar, styles.placeholder, { backgroundColor: colors.primary }]}>
          <Text style={[styles.initial, { color: colors.white }]}>{initial}</Text>
        </View>
      }
    />
  );
}

const styles = StyleSheet.create({
  line: {
    flexDirection: 'row',
    alignItems: 'flex-end',
    gap: SPACING.sm,
    paddingVertical: SPACING.xs,
    paddingHorizontal: SPACING.md,
  },
  own: { justifyContent: 'flex-end' },
  avatar: { width: 32, height: 32, borderRadius: BORDER_RADIUS.round },
  placeholder: { alignItems: 'center', justifyContent: 'center' },
  initial: { ...TYPOGRAPHY.button, fontSize: 14 },
});
