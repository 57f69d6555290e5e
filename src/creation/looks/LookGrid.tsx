/*
 * Shows the whole pool at once as tappable tiles, two to a row, with the reroll control below
 * them. A tap goes to picker.select, and the new index comes back through the store to move the
 * thick border and the pill. The component holds no selection of its own, so it can't drift from
 * what a commit would use.
 */
import { Pressable, ScrollView, StyleSheet, View } from 'react-native';

import { useStore } from '@/core/Store';
import { useTranslation } from '@/i18n/translator';
import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

import { LOOK_ASPECT_RATIO, LOOK_FRAME, LookImage } from './LookImage';
import type { LookPicker } from './LookPicker';
import { RerollControl } from './RerollControl';

/**
 * The height follows from this through LOOK_ASPECT_RATIO: 280 / (9 / 16) is about 498.
 */
const TILE_WIDTH = 280;

export function LookGrid({ picker, testID }: { picker: LookPicker; testID: string }) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const pool = useStore(picker, (state) => state.pool);
  const selected = useStore(picker, (state) => state.index);
  // Tiles are disabled during a commit, so the marked look stays the one that commitSelectedImage
  // read at its start.
  const isCommitting = useStore(picker, (state) => state.isCommitting);

  return (
    <ScrollView contentContainerStyle={styles.content} testID={`${testID}-grid`}>
      <View style={styles.tiles}>
        {pool.map(({ image_key, image_url }, index) => (
          <Pressable
            key={image_key}
            onPress={() => picker.select(index)}
            disabled={isCommitting}
            accessibilityRole="button"
            accessibilityLabel={`Image option ${index + 1}`}
            aria-selected={index === selected}
            style={[
              styles.tile,
              { backgroundColor: colors.background.secondary, borderColor: colors.border.light },
              index === selected && { borderWidth: 3, borderColor: colors.primary },
            ]}
            testID={`${testID}-tile-${index}`}
          >
            <LookImage source={image_url} preset="characterCard" />
            {index === selected && (
              <View style={styles.pill}>
                <Text style={[TYPOGRAPHY.label, { color: colors.white }]}>
                  {t('characterCreation.selected')}
                </Text>
              </View>
            )}
          </Pressable>
        ))}
      </View>
      <RerollControl picker={picker} isWide testID={testID} />
    </ScrollView>
  );
}

/**
 * The tiles box is exactly two tiles and one gap wide, so a third tile wraps to the next row.
 * Borders count within a tile's fixed width, so the selected tile's step from 2 to 3 moves no
 * neighbour.
 */
const styles = StyleSheet.create({
  content: { alignItems: 'center', gap: SPACING.xl, paddingVertical: SPACING.md },
  tiles: {
    width: 2 * TILE_WIDTH + SPACING.md,
    flexDirection: 'row',
    flexWrap: 'wrap',
    // Yoga stretches a tile to its line, whatever its aspect ratio.
    alignItems: 'flex-start',
    gap: SPACING.md,
  },
  tile: { ...LOOK_FRAME, width: TILE_WIDTH, aspectRatio: LOOK_ASPECT_RATIO, borderWidth: 2 },
  pill: {
    position: 'absolute',
    start: SPACING.md,
    bottom: SPACING.md,
    paddingVertical: SPACING.xs,
    paddingHorizontal: SPACING.md,
    borderRadius: BORDER_RADIUS.round,
    backgroundColor: 'rgba(0, 0, 0, 0.6)',
  },
});
