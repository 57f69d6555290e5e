/*
 * Draws the small card of a character as one pressable: the first photo, with the name, an
 * optional tagline and the caller's own content below, and a lock in the corner. It holds no
 * state. Presses, labels and test ids pass straight through to the `Pressable`, while role and
 * look are settled here.
 */
import type { ReactNode } from 'react';
import {
  Pressable,
  StyleSheet,
  View,
  type PressableProps,
  type StyleProp,
  type ViewStyle,
} from 'react-native';

import { OVERLAY_COLORS } from '@/ui/colors';
import { IMAGE_PRESETS } from '@/ui/imageUrls';
import { OptimizedImage } from '@/ui/OptimizedImage';
import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

import { Initial } from '../parts/Initial';
import type { Character } from '../types';

/**
 * `Pressable` also accepts functions for `children` and `style`. Both are left out and declared
 * anew as plain values, because the card combines them with its own.
 */
interface CardFrameProps extends Omit<PressableProps, 'children' | 'style'> {
  character: Character;
  /**
   * Even when it is on, an empty or missing tagline takes up no line.
   */
  showTagline?: boolean;
  /** Where a card may be wider than the usual picture. */
  drawnWidth?: number;
  /**
   * Comes last in the list of styles, so it wins over the card's own, including the fading while
   * pressed.
   */
  style?: StyleProp<ViewStyle>;
  /** Under the tagline. */
  children?: ReactNode;
}

/** What every small card of a character has: photo, lock, name and tagline. */
export function CardFrame({
  character: { name, tagline, avatars, is_unlocked },
  showTagline = true,
  drawnWidth = 0,
  style,
  children,
  ...rest
}: CardFrameProps) {
  // `rest` is spread before the role and the style, so a caller can't replace these by accident.
  // The picture is requested at the preset width or at `drawnWidth`, whichever is larger: the
  // default of 0 leaves the preset, and a small value never makes the picture coarser. The lock
  // shows whenever `is_unlocked` is falsy, so also when it is missing.
  const { colors } = useTheme();
  return (
    <Pressable
      {...rest}
      accessibilityRole="button"
      style={({ pressed }) => [
        styles.card,
        { backgroundColor: colors.surface },
        pressed && styles.pressed,
        style,
      ]}
    >
      <View style={[styles.photo, { backgroundColor: colors.background.secondary }]}>
        <OptimizedImage
          source={avatars?.[0]}
          transformOptions={{ width: Math.max(IMAGE_PRESETS.characterCard, drawnWidth) }}
          contentPosition="top"
          style={StyleSheet.absoluteFill}
          accessibilityLabel={`${name} avatar`}
          fallback={<Initial name={name} size={48} />}
        />
      </View>
      <View style={styles.words}>
        <Text style={[TYPOGRAPHY.subheading, { color: colors.text.primary }]} numberOfLines={1}>
          {name}
        </Text>
        {showTagline && !!tagline && (
          <Text style={[TYPOGRAPHY.caption, { color: colors.text.secondary }]} numberOfLines={2}>
            {tagline}
          </Text>
        )}
        {children}
      </View>
      {!is_unlocked && (
        <View style={styles.lock}>
          <Text style={TYPOGRAPHY.caption}>🔒</Text>
        </View>
      )}
    </Pressable>
  );
}

/**
 * The photo's height follows from the card's width: 300 wide makes it 400 high. The lock is placed
 * by `end`, so it changes sides in languages written from right to left.
 */
const styles = StyleSheet.create({
  card: {
    borderRadius: BORDER_RADIUS.lg,
    overflow: 'hidden',
    boxShadow: '0 2px 8px rgba(0, 0, 0, 0.1)',
  },
  pressed: { opacity: 0.85 },
  photo: { aspectRatio: 0.75 },
  words: { gap: SPACING.xs, padding: SPACING.md },
  lock: {
    position: 'absolute',
    top: SPACING.sm,
    end: SPACING.sm,
    paddingHorizontal: SPACING.sm,
    paddingVertical: SPACING.xs,
    borderRadius: BORDER_RADIUS.round,
    backgroundColor: OVERLAY_COLORS.lockBackdrop,
  },
});
