/*
 * Draws a character's photos as a block at the head of a screen, with the name, level and tags
 * laid over them and a back button on top. One cycle drives both the photo and the progress marks,
 * so the two cannot disagree about which photo is shown. The block's height is a share of the
 * window's, and one top offset moves the marks and the button together.
 */
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { PopularityBadge } from '@/creation/PopularityBadge';
import { DARK_COLORS, OVERLAY_COLORS } from '@/ui/colors';
import { GradientOverlay } from '@/ui/GradientOverlay';
import { SPACING } from '@/ui/scales';
import { XPProgressBar } from '@/wallet/XPProgressBar';

import { AvatarProgressBar } from './AvatarProgressBar';
import { CategoryPills } from './CategoryPills';
import { PhotoButton } from './parts/PhotoButton';
import { CyclingPhoto } from './profile/CyclingPhoto';
import { NameRow } from './profile/NameRow';
import type { CategoryTag } from './types';
import { useAvatarCycle } from './useAvatarCycle';

/** The lower the window, the more of it is left to what follows. */
const shareOf = (windowHeight: number) =>
  windowHeight >= 800 ? 0.7 : windowHeight >= 700 ? 0.65 : 0.58;

interface AvatarCarouselProps {
  avatars: readonly string[];
  onBack: () => void;
  /** Without it nothing is written over the photo. */
  characterName?: string;
  /**
   * False is still written out, as resting; undefined leaves presence out.
   */
  isOnline?: boolean;
  categories?: readonly CategoryTag[] | null;
  /**
   * The level bar needs both this and xp. A 0 counts as given, since the check is against
   * undefined.
   */
  level?: number;
  xp?: number;
  /**
   * Not read here: this and themeColor are collected in the rest props and passed to
   * XPProgressBar, as would be any new prop that is not destructured.
   */
  xpToNextLevel?: number | null;
  themeColor?: string | null;
  /**
   * A count of 0 still reaches the badge; only undefined leaves it out.
   */
  popularityLikeCount?: number;
  /** The tabs' header lies between it and the status bar. */
  isUnderHeader?: boolean;
}

/** A character's photos at the head of a screen. */
export function AvatarCarousel({
  avatars,
  onBack,
  characterName,
  isOnline,
  categories,
  level,
  xp,
  popularityLikeCount,
  isUnderHeader = false,
  ...bar
}: AvatarCarouselProps) {
  const insets = useSafeAreaInsets();
  // The hook renders again when the window changes, so turning the phone resizes the frame: 844
  // high gives 0.7 of it, 590.8, and 390 high gives 0.58, 226.2.
  const { height } = useWindowDimensions();
  // A header above has already cleared the status bar, so adding the inset again would push the
  // marks and the button too low.
  const top = isUnderHeader ? 0 : insets.top;
  const cycle = useAvatarCycle({ count: avatars.length });
  return (
    <View style={[styles.frame, { height: height * shareOf(height) }]}>
      <CyclingPhoto
        avatars={avatars}
        cycle={cycle}
        name={characterName}
        preset="characterDetail"
        contentPosition="top"
      />
      {!!characterName && (
        <>
          <GradientOverlay />
          <View style={styles.info}>
            {popularityLikeCount !== undefined && (
              <PopularityBadge
                likeCount={popularityLikeCount}
                testID="avatar-carousel-popularity"
              />
            )}
            <NameRow
              name={characterName}
              isOnline={isOnline}
              color={OVERLAY_COLORS.text}
              presenceColor={OVERLAY_COLORS.textFaded}
            />
            {level !== undefined && xp !== undefined && (
              <XPProgressBar overlay level={level} xp={xp} {...bar} />
            )}
            <CategoryPills categories={categories} />
          </View>
        </>
      )}
      <AvatarProgressBar total={avatars.length} current={cycle.currentIndex} topInset={top} />
      <PhotoButton
        icon="chevron-back"
        style={{ top: top + SPACING.xl, start: SPACING.lg }}
        onPress={onBack}
        accessibilityLabel="Go back"
      />
    </View>
  );
}

/**
 * The info block takes no touches, so a press on its text goes to what lies beneath. The frame
 * clips whatever outgrows its height.
 */
const styles = StyleSheet.create({
  frame: {
    justifyContent: 'flex-end',
    overflow: 'hidden',
    backgroundColor: DARK_COLORS.surface,
  },
  info: { gap: SPACING.sm, padding: SPACING.lg, pointerEvents: 'none' },
});
