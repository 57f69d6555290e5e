/*
 * Draws one of the player's own characters with its name and visibility laid over the portrait,
 * either in the rail or in a square grid. Passing side selects the grid: it sets the size, swaps
 * the rail styles for the grid ones and lets public characters show their popularity. On a narrow
 * grid tile the visibility badge moves from the top row into the name band.
 */
import { memo } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import { useTranslation } from '@/i18n/translator';
import { OVERLAY_COLORS } from '@/ui/colors';
import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';

import { PopularityBadge, popularityTier } from '../PopularityBadge';
import type { CustomCharacter } from '../types';

import { Portrait } from './Portrait';

/**
 * Shared with EntryTile, so both kinds of tile in the rail keep one size. In the grid, side
 * replaces the width and height while the radius stays.
 */
export const RAIL_TILE = { width: 110, height: 150, borderRadius: BORDER_RADIUS.lg };

/** On a narrower tile the visibility moves down beside the name, clear of the flames. */
const ROOM_FOR_TWO_BADGES = 170;

interface OwnTileProps {
  character: CustomCharacter;
  /** Of a square tile in the grid. Without it the tile is one of the rail. */
  side?: number;
  onPress: (character: CustomCharacter) => void;
  testID: string;
}

/** One of the player's own characters, and who may see them. */
export const OwnTile = memo(function OwnTile({ character, side, onPress, testID }: OwnTileProps) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const { character_id, name, visibility, like_count } = character;
  const isPublic = visibility === 'public';
  // Compared with undefined, not tested for truth, so a side of 0 still means the grid.
  const inGrid = side !== undefined;
  const look = inGrid ? grid : rail;
  // A public tile of side 160 with a popularity tier above 0 is crowded; at 170 it isn't, as the
  // comparison is strict. Private tiles never are, since they get no popularity badge.
  const isCrowded =
    inGrid && side < ROOM_FOR_TWO_BADGES && isPublic && popularityTier(like_count) > 0;
  // Built once and placed in one of two spots below, which test isCrowded in opposite ways, so it
  // shows exactly once.
  const visibilityBadge = (
    <Text style={[styles.visibility, look.visibility]} numberOfLines={1}>
      {t(isPublic ? 'character.public' : 'character.private')}
    </Text>
  );

  // Portrait comes first so that the badges and the band are painted over it.
  return (
    <Pressable
      style={({ pressed }) => [
        styles.tile,
        inGrid && { width: side, height: side },
        { backgroundColor: colors.background.tertiary, opacity: pressed ? 0.85 : 1 },
      ]}
      onPress={() => onPress(character)}
      accessibilityRole="button"
      accessibilityLabel={`${name}, ${visibility} character`}
      accessibilityHint={inGrid ? 'Tap to open character details' : 'Tap to manage this character'}
      testID={testID}
    >
      <Portrait character={character} initialSize={inGrid ? 48 : 36} />
      <View style={[styles.badges, look.badges]}>
        {inGrid && isPublic && (
          <PopularityBadge
            variant="tile"
            likeCount={like_count}
            testID={`customs-grid-popularity-${character_id}`}
          />
        )}
        {!isCrowded && visibilityBadge}
      </View>
      <View style={[styles.band, look.band]}>
        <Text style={[styles.name, look.name]} numberOfLines={1}>
          {name}
        </Text>
        {isCrowded && visibilityBadge}
      </View>
    </Pressable>
  );
});

/**
 * Portrait is positioned absolutely and takes no part in the layout, so space-between pins the
 * badges to the top and the band to the bottom. marginStart 'auto' keeps the visibility at the far
 * end even when it is alone in its row.
 */
const styles = StyleSheet.create({
  tile: { ...RAIL_TILE, justifyContent: 'space-between', overflow: 'hidden' },
  badges: { flexDirection: 'row', alignItems: 'center', gap: SPACING.xs },
  visibility: {
    marginStart: 'auto',
    paddingHorizontal: SPACING.sm,
    paddingVertical: 3,
    borderRadius: BORDER_RADIUS.round,
    overflow: 'hidden',
    fontFamily: 'DMSans-SemiBold',
    color: OVERLAY_COLORS.text,
  },
  band: { flexDirection: 'row', alignItems: 'center', gap: SPACING.xs, padding: SPACING.sm },
  name: { flex: 1, fontFamily: 'DMSans-Bold', color: OVERLAY_COLORS.text },
});

/**
 * Must define the same keys as rail, because look stands for either one. The translucent black
 * keeps the words legible over a bright portrait.
 */
const grid = StyleSheet.create({
  badges: { padding: SPACING.sm },
  visibility: { fontSize: 11, lineHeight: 16, backgroundColor: 'rgba(0, 0, 0, 0.8)' },
  name: { fontSize: 15 },
  band: { paddingStart: SPACING.md, backgroundColor: 'rgba(0, 0, 0, 0.55)' },
});

const rail = StyleSheet.create({
  badges: { padding: 6 },
  visibility: {
    fontSize: 9,
    letterSpacing: 0.4,
    textTransform: 'uppercase',
    backgroundColor: 'rgba(0, 0, 0, 0.55)',
  },
  name: { fontSize: 13 },
  band: { backgroundColor: 'rgba(0, 0, 0, 0.45)' },
});
