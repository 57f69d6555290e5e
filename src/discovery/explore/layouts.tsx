/*
 * Arranges the explore groups in two ways: `Segments` shows one at a time below its tabs, and
 * `Sections` shows them in one long page. Both get the sorted categories, a function that draws
 * one, and the community tiles ready-made, so they decide on places and test ids only. Community
 * is the odd one out: it has no list in `groups`, and the player's own characters go above its
 * tiles.
 */
import type { ReactElement, ReactNode } from 'react';
import { FlatList, ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { useTranslation } from '@/i18n/translator';
import { Notice } from '@/ui/Notice';
import { SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';

import type { ExploreCategory } from '../types';

import { EXPLORE_SEGMENTS, ExploreSegmentedControl } from './ExploreSegmentedControl';
import { GRID_GAP, GRID_PADDING } from './grid';
import { OwnCharacters } from './OwnCharacters';
import type { Partition } from './useCategories';
import type { SegmentChoice } from './useSegment';

interface LayoutProps {
  groups: Partition;
  /**
   * The layout names the test id because it knows the position. `Sections` puts the elements
   * straight into an array, so they should come with a key.
   */
  tileOf: (category: ExploreCategory, testID: string) => ReactElement;
  community: ReactNode;
}

/** One group at a time, under the control that chooses it. */
export function Segments({
  groups,
  tileOf,
  community,
  choice,
}: LayoutProps & { choice: SegmentChoice }) {
  const { t } = useTranslation();
  // Community is ruled out first, since `groups` has no `customs` entry; after that check the type
  // allows `groups[segment]`. The list's two columns agree with what `gridOf` gives a layout that
  // isn't wide, and have to change together with it.
  const segment = choice.value;
  return (
    <>
      <View style={styles.control}>
        <ExploreSegmentedControl {...choice} />
      </View>
      {segment === 'customs' ? (
        <ScrollView {...SCROLL} testID="explore-customs-list">
          <OwnCharacters />
          <View style={[styles.tiles, styles.community]}>{community}</View>
        </ScrollView>
      ) : groups[segment].length === 0 ? (
        <Notice text={t('explore.emptyAllExplored')} testID={`explore-${segment}-empty`} />
      ) : (
        <FlatList
          {...SCROLL}
          // Each group begins at its top.
          key={segment}
          data={groups[segment]}
          numColumns={2}
          columnWrapperStyle={styles.row}
          keyExtractor={({ id }) => String(id)}
          renderItem={({ item, index }) => tileOf(item, `explore-category-${index}`)}
          testID="explore-category-list"
        />
      )}
    </>
  );
}

/** All groups, one under the other. */
export function Sections({ groups, tileOf, community }: LayoutProps) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const { bottom } = useSafeAreaInsets();
  // An empty group of tropes or genres loses its header too, while community stays, as its tiles
  // don't come from the categories. With no tropes and two genres, the page has the sections
  // genres and community.
  const shown = EXPLORE_SEGMENTS.filter(
    ({ value }) => value === 'customs' || groups[value].length > 0,
  );
  // The content style comes after the spread and replaces the one in `SCROLL`, so it has to name
  // `styles.content` again. Its `paddingBottom` wins over the vertical padding there.
  return (
    <ScrollView
      {...SCROLL}
      // The wide layout has no bar below its tabs.
      contentContainerStyle={[styles.content, { paddingBottom: bottom + SPACING.md }]}
      testID="explore-wide-scroll"
    >
      {shown.map(({ value, labelKey }) => (
        <View key={value} style={styles.section} testID={`explore-${value}-section`}>
          <Text
            style={[styles.title, { color: colors.text.tertiary }]}
            accessibilityRole="header"
            testID={`explore-${value}-header`}
          >
            {t(labelKey)}
          </Text>
          {value === 'customs' && <OwnCharacters />}
          <View style={[styles.tiles, value === 'customs' && styles.community]}>
            {value === 'customs'
              ? community
              : groups[value].map((category, at) =>
                  tileOf(category, `explore-${value}-tile-${at}`),
                )}
          </View>
        </View>
      ))}
    </ScrollView>
  );
}

/**
 * `content` pads both sides by `GRID_PADDING`, which is what `gridOf` takes off the width; if only
 * one of them changes, the tiles no longer fit their row. The `gap` in `row` works between its two
 * tiles only, so a margin parts the rows, while the wrapping `tiles` get both distances from
 * `gap`.
 */
const styles = StyleSheet.create({
  control: { paddingTop: SPACING.md, paddingBottom: SPACING.xs, paddingHorizontal: GRID_PADDING },
  content: { paddingHorizontal: GRID_PADDING, paddingVertical: SPACING.md },
  row: { gap: GRID_GAP, marginBottom: GRID_GAP },
  // A point to spare: rounded to pixels, tiles that fill a row exactly may push the last one down.
  tiles: { flexDirection: 'row', flexWrap: 'wrap', gap: GRID_GAP, marginEnd: -1 },
  community: { rowGap: 2 * GRID_GAP, paddingBottom: GRID_GAP },
  section: { gap: SPACING.md, marginBottom: SPACING.xl },
  title: {
    fontFamily: 'DMSans-SemiBold',
    fontSize: 13,
    letterSpacing: 1,
    textTransform: 'uppercase',
  },
});

/**
 * Has to stand below `styles`, which it reads as the module loads. The components above may use it
 * because they read it only when they render.
 */
const SCROLL = { contentContainerStyle: styles.content, showsVerticalScrollIndicator: false };
