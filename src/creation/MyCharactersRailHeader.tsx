/*
 * Draws a horizontal list whose header is the entry to character creation and whose items are the
 * player's own characters. Two separate queries feed it, one for the active draft and one for the
 * characters, so either can load or fail without blocking the other. Presses are passed to
 * optional callbacks, and a press without one is logged.
 */
import { useQuery } from '@tanstack/react-query';
import { memo, useCallback } from 'react';
import { ActivityIndicator, FlatList, StyleSheet, View } from 'react-native';

import { logger } from '@/core/logger';
import { SPACING } from '@/ui/scales';
import { useTheme } from '@/ui/ThemeProvider';

import { activeDraftQuery, myCharactersQuery } from './queries';
import { EntryTile } from './tiles/EntryTile';
import { OwnTile, RAIL_TILE } from './tiles/OwnTile';
import type { CreationDraft, CustomCharacter } from './types';
import { useIsCreationFree } from './useIsCreationFree';

interface MyCharactersRailHeaderProps {
  onCreatePress?: (hasActiveDraft: boolean, draft: CreationDraft | null) => void;
  onCharacterPress?: (character: CustomCharacter) => void;
  testID?: string;
}

const warn = (what: string, details?: object) =>
  logger.warn(`MyCharactersRailHeader: ${what}`, details);

/** The way into the wizard, and behind it the player's own characters in a row. */
export const MyCharactersRailHeader = memo(function MyCharactersRailHeader({
  onCreatePress,
  onCharacterPress,
  testID = 'my-characters-rail',
}: MyCharactersRailHeaderProps) {
  const { colors } = useTheme();
  const isFree = useIsCreationFree();
  // Null stands for no draft, but also for one still loading or failed. The tile gets isLoading as
  // well, so it can tell the first wait apart.
  const { data: draft = null, isLoading, isError: isDraftError } = useQuery(activeDraftQuery);
  const mine = useQuery(myCharactersQuery);
  // This sits in the render itself, so the warning repeats at each render while an error lasts.
  // The rail is still drawn, with the entry tile and any characters already cached.
  if (isDraftError || mine.isError) {
    warn('failed to load rail data', { isDraftError, isCharactersError: mine.isError });
  }

  function enter(): void {
    if (onCreatePress) onCreatePress(draft !== null, draft);
    else warn('entry tile pressed without onCreatePress handler');
  }

  // Stays the same function until onCharacterPress changes, so the tiles are not handed a new
  // onPress at every render.
  const open = useCallback(
    (character: CustomCharacter) => {
      const { character_id } = character;
      if (onCharacterPress) onCharacterPress(character);
      else warn('character tile pressed without onCharacterPress', { character_id });
    },
    [onCharacterPress],
  );

  return (
    <FlatList
      horizontal
      showsHorizontalScrollIndicator={false}
      style={styles.rail}
      contentContainerStyle={styles.tiles}
      data={mine.data?.characters}
      keyExtractor={({ character_id }) => `char-${character_id}`}
      renderItem={({ item, index }) => (
        <OwnTile character={item} onPress={open} testID={`${testID}-character-${index}`} />
      )}
      ListHeaderComponent={
        <EntryTile
          hasActiveDraft={draft !== null}
          isLoading={isLoading}
          showAlertPill={isFree}
          onPress={enter}
          testID={`${testID}-entry`}
        />
      }
      ListFooterComponent={
        mine.isLoading ? (
          <View
            style={[styles.loading, { backgroundColor: colors.background.secondary }]}
            testID={`${testID}-loading`}
          >
            <ActivityIndicator color={colors.primary} />
          </View>
        ) : null
      }
      testID={testID}
    />
  );
});

/**
 * A horizontal list grows by default, and flexGrow 0 keeps the rail at the height of its tiles.
 * The loading box spreads RAIL_TILE so that it follows any change to that style.
 */
const styles = StyleSheet.create({
  rail: { flexGrow: 0 },
  tiles: { gap: SPACING.md, paddingHorizontal: SPACING.lg },
  loading: { ...RAIL_TILE, justifyContent: 'center' },
});
