/*
 * Lays out a profile for wide screens: a large photo on the left, and on the right a scrolling
 * panel with heading, small photos and further content. One `useAvatarCycle` is shared by the
 * large photo, its progress bar and the tiles, so a press on a tile moves all three. The number
 * and size of the tiles follow from the panel's measured width, so they appear only after the
 * first layout.
 */
import { useState, type ReactNode } from 'react';
import { Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { COLORS, DARK_COLORS } from '@/ui/colors';
import { OptimizedImage } from '@/ui/OptimizedImage';
import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { useTheme } from '@/ui/ThemeProvider';

import { AvatarProgressBar } from './AvatarProgressBar';
import { PhotoButton } from './parts/PhotoButton';
import { CyclingPhoto } from './profile/CyclingPhoto';
import { useAvatarCycle } from './useAvatarCycle';

/**
 * Used both in the styles and in the sum below. If the two differed, the tiles would no longer
 * fill the row exactly.
 */
const PADDING = SPACING.xl;
const TILE_GAP = SPACING.sm;

/**
 * One tile for each full 100 points inside the padding, at most 4. An inner width of 350 gives 3
 * tiles, which share what two gaps leave over. Gaps aren't counted when the number is chosen, so
 * at exactly 300 the three tiles are somewhat smaller than 100. A panel narrower than its padding
 * would give a negative number, which is raised to 0.
 */
export function photoTileLayout(panelWidth: number) {
  const inner = panelWidth - 2 * PADDING;
  const count = Math.max(0, Math.min(Math.floor(inner / 100), 4));
  // With no tiles, `count &&` gives a size of 0 and avoids a division by zero.
  return { count, tileSize: count && Math.floor((inner - TILE_GAP * (count - 1)) / count) };
}

interface WidePanelsProps {
  avatars: readonly string[];
  name: string;
  onBack: () => void;
  /** Above the small photos. */
  heading: ReactNode;
  children: ReactNode;
  /**
   * A prefix: the placeholder, back button, panel and tiles append their own endings to it.
   */
  testID: string;
}

/** One photo in full, and beside it the others in small among the words. */
export function WidePanels({ avatars, name, onBack, heading, children, testID }: WidePanelsProps) {
  const { colors } = useTheme();
  const { top, bottom } = useSafeAreaInsets();
  const cycle = useAvatarCycle({ count: avatars.length });
  // 0 until `onLayout` reports a width, which means no tiles on the first render. The panel's
  // width comes from its flex share and not from its content, so showing the tiles doesn't change
  // it and set off another round.
  const [panelWidth, setPanelWidth] = useState(0);
  const { count, tileSize } = photoTileLayout(panelWidth);

  // Tiles need at least two photos, as a single one leaves nothing to choose. If there are more
  // photos than tiles, the rest still come up in the cycle, and no tile is marked while one of
  // them is shown. The index serves as key because it stays unique even if an address occurs
  // twice.
  return (
    <View style={[styles.panels, { paddingTop: top, paddingBottom: bottom }]}>
      <View style={styles.photoPanel}>
        <View style={styles.frame}>
          {avatars.length === 0 && (
            <View
              style={[StyleSheet.absoluteFill, { backgroundColor: colors.background.tertiary }]}
              testID={`${testID}-hero-placeholder`}
            />
          )}
          <CyclingPhoto
            avatars={avatars}
            cycle={cycle}
            name={name}
            preset="galleryImage"
            contentFit="contain"
          />
          <AvatarProgressBar total={avatars.length} current={cycle.currentIndex} />
          <PhotoButton
            icon="chevron-back"
            style={styles.back}
            onPress={onBack}
            accessibilityLabel="Go back"
            testID={`${testID}-back`}
          />
        </View>
      </View>
      <View
        style={styles.wordPanel}
        onLayout={({ nativeEvent }) => setPanelWidth(nativeEvent.layout.width)}
        testID={`${testID}-panel`}
      >
        <ScrollView contentContainerStyle={styles.words} showsVerticalScrollIndicator={false}>
          {heading}
          {avatars.length > 1 && count > 0 && (
            <View style={styles.tiles}>
              {avatars.slice(0, count).map((url, index) => (
                <Pressable
                  key={index}
                  style={[styles.tile, { width: tileSize, height: tileSize }]}
                  onPress={() => cycle.setCurrentIndex(index)}
                  accessibilityRole="button"
                  aria-selected={index === cycle.currentIndex}
                  accessibilityLabel={`Show avatar ${index + 1}`}
                  testID={`${testID}-tile-${index}`}
                >
                  <OptimizedImage
                    source={url}
                    preset="characterCard"
                    contentPosition="top"
                    style={StyleSheet.absoluteFill}
                  />
                  {index === cycle.currentIndex && <View style={styles.mark} />}
                </Pressable>
              ))}
            </View>
          )}
          {children}
        </ScrollView>
      </View>
    </View>
  );
}

/**
 * The photo is shown whole, so the frame's dark surface fills what it leaves free. `mark` needs no
 * position of its own: the image under it is absolute and takes no space, so the border fills the
 * tile.
 */
const styles = StyleSheet.create({
  panels: { flex: 1, flexDirection: 'row' },
  photoPanel: { flex: 55 },
  frame: {
    flex: 1,
    margin: SPACING.lg,
    borderRadius: BORDER_RADIUS.xl,
    overflow: 'hidden',
    backgroundColor: DARK_COLORS.surface,
  },
  back: { top: SPACING.xl, start: SPACING.lg },
  wordPanel: { flex: 45 },
  words: { gap: SPACING.lg, padding: PADDING },
  tiles: { flexDirection: 'row', gap: TILE_GAP },
  tile: { borderRadius: BORDER_RADIUS.sm, overflow: 'hidden' },
  mark: { flex: 1, borderWidth: 2, borderColor: COLORS.primary, borderRadius: BORDER_RADIUS.sm },
});
