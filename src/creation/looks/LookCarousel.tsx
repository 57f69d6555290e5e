/*
 * Lets the player swipe through the generated looks, one per page, with a last page that stands
 * for making more. The selection lives in the LookPicker: scrolling writes the page index there,
 * and the dots read it back. An index equal to the number of looks therefore means the last page.
 * Native lists and left-to-right browsers report the page through viewability, while a
 * right-to-left browser needs it worked out from the scroll offset.
 */
import { useCallback, useEffectEvent, useLayoutEffect, useRef, useState } from 'react';
import {
  FlatList,
  Platform,
  StyleSheet,
  useWindowDimensions,
  View,
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  type ViewToken,
} from 'react-native';

import { useStore } from '@/core/Store';
import { useTranslation } from '@/i18n/translator';
import { isLayoutRTL } from '@/ui/layoutDirection';
import { SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

import type { ImageOption } from '../types';

import { LOOK_ASPECT_RATIO, LOOK_FRAME, LookImage } from './LookImage';
import type { LookPicker } from './LookPicker';

/**
 * Stands in the list's data beside the image options. Comparing with it narrows a Page to an
 * ImageOption in the other branch.
 */
const REGENERATE_PAGE_KEY = '__regenerate__';
/**
 * A page is as wide as the window, so at rest only one can pass 60 percent. Halfway through a
 * swipe two pages show 50 percent each and neither counts.
 */
const IN_VIEW = { itemVisiblePercentThreshold: 60 };

type Page = ImageOption | typeof REGENERATE_PAGE_KEY;

/** From right to left a browser counts the offset down from zero, where the list sees no page. */
const COUNTS_DOWN = Platform.OS === 'web' && isLayoutRTL();

/**
 * The index keeps keys unique even if two looks carry the same image_key.
 */
const keyOf = (page: Page, index: number) =>
  page === REGENERATE_PAGE_KEY ? 'regenerate-page' : `${page.image_key}-${index}`;

interface LookCarouselProps {
  picker: LookPicker;
  testID: string;
}

/** A page for each look, and a last one for more. The page in view is the one selected. */
export function LookCarousel({ picker, testID }: LookCarouselProps) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const { width } = useWindowDimensions();
  const pool = useStore(picker, (state) => state.pool);
  const isCommitting = useStore(picker, (state) => state.isCommitting);
  // Zero until the list has been laid out. The frames get a width of zero until then, as their
  // width is derived from it.
  const [height, setHeight] = useState(0);
  const list = useRef<FlatList<Page>>(null);
  // A ref and not state, so the stable viewability callback reads the current value and setting it
  // causes no render.
  const hasScrolled = useRef(false);

  // A turned device brings the look that was chosen before.
  const [first] = useState(() => picker.get().index ?? 0);
  // An effect event may read `first` and `width` without making the effect depend on them. It
  // selects the opening page outright, since opening at page 0 causes no scroll that would report
  // it. Where offsets count down, it also scrolls there by hand: page 2 at a width of 400 is
  // offset -800.
  const open = useEffectEvent(() => {
    picker.select(first);
    if (COUNTS_DOWN) list.current?.scrollToOffset({ offset: -first * width, animated: false });
  });
  // Empty dependencies: it runs once per mount, so a later change of width doesn't select the
  // opening page again.
  useLayoutEffect(() => open(), []);

  // FlatList doesn't allow this handler to change after mounting, so it is memoized and depends on
  // nothing but the picker.
  const onViewable = useCallback(
    ({ viewableItems }: { viewableItems: ViewToken[] }) => {
      const [page, ...others] = viewableItems;
      // Before it has moved to where it opens, the list has its first page in view, and while the
      // device is being turned, several.
      const isMeant = hasScrolled.current && others.length === 0;
      // A ViewToken's index may be null. The type check lets page 0 through, which a plain truth
      // test would drop.
      if (isMeant && typeof page?.index === 'number') picker.select(page.index);
    },
    [picker],
  );
  const onScroll = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
    hasScrolled.current = true;
    // The sign is dropped and the nearest page taken: -790 at a width of 400 is 1.975, so page 2.
    if (COUNTS_DOWN) picker.select(Math.round(Math.abs(nativeEvent.contentOffset.x) / width));
  };

  // The smaller of two widths: what the window leaves between its side margins, and what the
  // list's height allows at the fixed ratio. The frame so fits both ways without being distorted.
  const frameWidth = Math.min(width - 2 * SPACING.xl, height * LOOK_ASPECT_RATIO);
  const frame = [
    LOOK_FRAME,
    {
      width: frameWidth,
      aspectRatio: LOOK_ASPECT_RATIO,
      backgroundColor: colors.background.secondary,
    },
  ];

  // Each page takes the full window width, whatever the frame inside it measures. Paging and the
  // offsets in getItemLayout rely on that.
  const renderPage = ({ item, index }: { item: Page; index: number }) => (
    <View style={[styles.page, { width, height }]}>
      {item === REGENERATE_PAGE_KEY ? (
        <View
          style={[frame, styles.more, { borderColor: colors.primary }]}
          testID={`${testID}-regenerate-card`}
        >
          <Text style={[styles.plus, { color: colors.primary }]} aria-hidden>
            +
          </Text>
          <Text style={[styles.moreTitle, { color: colors.text.primary }]}>
            {t('characterCreation.moreImages')}
          </Text>
        </View>
      ) : (
        <View
          style={frame}
          accessible
          accessibilityRole="image"
          accessibilityLabel={`Character image option ${index + 1}`}
          testID={`${testID}-tile-${index}`}
        >
          <LookImage source={item.image_url} preset="characterDetail" />
        </View>
      )}
    </View>
  );

  // getItemLayout gives offsets without measuring, page 3 at a width of 400 being at 1200, which
  // lets the list open at initialScrollIndex. That prop is left out where offsets count down,
  // because `open` scrolls there itself. Swiping is locked during a commit, so the player can't
  // move the selection away from the look being committed.
  return (
    <>
      <FlatList<Page>
        ref={list}
        data={[...pool, REGENERATE_PAGE_KEY]}
        keyExtractor={keyOf}
        renderItem={renderPage}
        getItemLayout={(_, index) => ({ length: width, offset: width * index, index })}
        initialNumToRender={pool.length + 1}
        initialScrollIndex={COUNTS_DOWN ? undefined : first}
        horizontal
        pagingEnabled
        scrollEnabled={!isCommitting}
        showsHorizontalScrollIndicator={false}
        viewabilityConfig={IN_VIEW}
        onViewableItemsChanged={onViewable}
        onScroll={onScroll}
        onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height)}
        style={styles.list}
        testID={`${testID}-carousel`}
      />
      <Dots picker={picker} testID={`${testID}-dots`} />
    </>
  );
}

/**
 * Draws one dot more than there are looks: with 4 looks, dots 0 to 3 are images and dot 4 is the
 * wider one for the last page. It subscribes to the index itself, so a swipe redraws the dots
 * without the carousel having to follow the index.
 */
function Dots({ picker, testID }: LookCarouselProps) {
  const { colors } = useTheme();
  const looks = useStore(picker, (state) => state.pool.length);
  const inView = useStore(picker, (state) => state.index);
  return (
    <View style={styles.dots} aria-hidden testID={testID}>
      {Array.from({ length: looks + 1 }, (_, page) => (
        <View
          key={page}
          style={[
            styles.dot,
            page === looks && styles.moreDot,
            { backgroundColor: page === inView ? colors.primary : colors.border.dark },
          ]}
        />
      ))}
    </View>
  );
}

/**
 * The list takes the height left above the dots, and that measured height sizes the frames. The
 * dots wrap onto further rows when the pool outgrows the width. `moreDot` comes after `dot` in the
 * style array, so its width of 16 replaces the 8.
 */
const styles = StyleSheet.create({
  list: { flex: 1, marginTop: SPACING.sm },
  page: { alignItems: 'center', justifyContent: 'center' },
  more: { padding: SPACING.lg, borderWidth: 2, borderStyle: 'dashed' },
  plus: { fontFamily: 'DMSans-Regular', fontSize: 64, lineHeight: 72 },
  moreTitle: { ...TYPOGRAPHY.heading, textAlign: 'center' },
  dots: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'center',
    gap: SPACING.sm,
    paddingTop: SPACING.md,
    paddingHorizontal: SPACING.xl,
  },
  dot: { width: 8, height: 8, borderRadius: 4 },
  moreDot: { width: 16 },
});
