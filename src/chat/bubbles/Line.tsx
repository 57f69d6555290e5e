import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { Avatar } from '@/ui/Avatar';
import { SPACING } from '@/ui/scales';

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

const AVATAR_SIZE = 32;

/** The full width of the chat, with a bubble on its sender's side. */
export function Line({ isOwn, isFirstInGroup = true, children, testID, ...speaker }: LineProps) {
  const { characterName: name, characterAvatar: source } = speaker;
  return (
    <View style={[styles.line, isOwn && styles.own]} testID={testID}>
      {!isOwn && (
        <View style={styles.column}>
          {isFirstInGroup && (
            <Avatar name={name} source={source} size={AVATAR_SIZE} accessibilityLabel={name} />
          )}
        </View>
      )}
      {children}
    </View>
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
  column: { width: AVATAR_SIZE },
});
