/*
 * Draws a pressable tile with a square portrait above the name and tagline. Portrait chooses
 * between the picture and an initial, and a press hands the whole character back to the caller.
 */
import { memo } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

import type { CreatorCharacter } from '../types';

import { Portrait } from './Portrait';

interface CharacterTileProps {
  character: CreatorCharacter;
  /**
   * Receives the character, so a list can give one stable function to all its tiles; a new
   * function on every render would defeat the memo.
   */
  onPress: (character: CreatorCharacter) => void;
  testID: string;
}

/** A character on their creator's page. */
export const CharacterTile = memo(function CharacterTile({
  character,
  onPress,
  testID,
}: CharacterTileProps) {
  const { colors } = useTheme();
  const { name, tagline } = character;
  // With an empty tagline the label is the name alone, without a dangling comma.
  return (
    <Pressable
      style={({ pressed }) => [
        styles.tile,
        { backgroundColor: colors.background.tertiary, opacity: pressed ? 0.85 : 1 },
      ]}
      onPress={() => onPress(character)}
      accessibilityRole="button"
      accessibilityLabel={tagline ? `${name}, ${tagline}` : name}
      accessibilityHint="Tap to open character profile"
      testID={testID}
    >
      <View style={styles.picture}>
        <Portrait character={character} initialSize={48} />
      </View>
      <View style={styles.words}>
        <Text
          style={[styles.name, { color: colors.text.primary }]}
          numberOfLines={1}
          testID={`${testID}-name`}
        >
          {name}
        </Text>
        <Text style={[TYPOGRAPHY.caption, { color: colors.text.secondary }]} numberOfLines={2}>
          {tagline}
        </Text>
      </View>
    </Pressable>
  );
});

/**
 * aspectRatio 1 gives the picture a height equal to its width. Portrait fills its parent
 * absolutely and adds no size itself, so without this the area would collapse.
 */
const styles = StyleSheet.create({
  tile: { flexGrow: 1, borderRadius: BORDER_RADIUS.lg, overflow: 'hidden' },
  picture: { aspectRatio: 1 },
  words: { gap: 2, padding: SPACING.md },
  name: { ...TYPOGRAPHY.label, fontFamily: 'DMSans-Bold' },
});
