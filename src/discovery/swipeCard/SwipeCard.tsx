import { useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import Animated, { useAnimatedReaction, type SharedValue } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';

import { DARK_COLORS } from '@/ui/colors';
import { ExpandableBio } from '@/ui/ExpandableBio';
import { GradientOverlay } from '@/ui/GradientOverlay';
import { OptimizedImage } from '@/ui/OptimizedImage';
import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { useTheme } from '@/ui/ThemeProvider';

import { AvatarProgressBar } from '../AvatarProgressBar';
import { Initial } from '../parts/Initial';
import { useCyclePhoto } from '../parts/useCyclePhoto';
import type { Character, SwipeAction } from '../types';
import { useAvatarCycle } from '../useAvatarCycle';

import { CardInfo } from './CardInfo';
import { photosOf } from './photosOf';
import { SwipeActionButtons, type SwipeActions } from './SwipeActionButtons';
import { SwipeStamp } from './SwipeStamp';
import { useCardMotion } from './useCardMotion';

/** How far from the middle a card counts as dragged, and as too far gone for a tap on its photo. */
const DRAGGED = 5;
const DISPLACED = 15;

interface SwipeCardProps extends Partial<SwipeActions> {
  character: Character;
  /** It waits behind the card on top. */
  isNext?: boolean;
  /** Nobody is looking, so the photo stays. */
  isPaused?: boolean;
  pan?: SharedValue<number>;
  swipeDirection?: SharedValue<SwipeAction | null>;
  actionsDisabled?: boolean;
  hideInfoOverlay?: boolean;
  imageContain?: boolean;
  showCreatorHandle?: boolean;
  /** With both it has this size, and doesn't fill its parent. */
  cardWidth?: number;
  cardHeight?: number;
}

/** Keyed by its character, a waiting card comes to the top with the photo that it has drawn already. */
export function SwipeCard({
  character,
  isNext = false,
  isPaused = false,
  pan,
  swipeDirection,
  onReject,
  onSuperLike,
  onLike,
  actionsDisabled = false,
  hideInfoOverlay = false,
  imageContain = false,
  showCreatorHandle = false,
  cardWidth: width,
  cardHeight: height,
}: SwipeCardProps) {
  const { colors } = useTheme();
  const { character_id, name, tagline, description } = character;
  const photos = photosOf(character);
  const cycle = useAvatarCycle({ count: photos.length, enabled: !isNext && !isPaused });
  const photo = useCyclePhoto(photos, cycle);
  const motion = useCardMotion(isNext, pan);
  const [isBioOpen, setIsBioOpen] = useState(false);

  useAnimatedReaction(
    () => Math.abs(pan?.get() ?? 0) > DRAGGED,
    (isDragged, wasDragged) => {
      if (isBioOpen && isDragged && !wasDragged) scheduleOnRN(setIsBioOpen, false);
    },
  );

  const showNextPhoto = () => {
    setIsBioOpen(false);
    if (Math.abs(pan?.get() ?? 0) <= DISPLACED) cycle.advance();
  };

  return (
    <Animated.View
      style={[
        styles.card,
        // A light ground would flash through while one photo fades into the next.
        { backgroundColor: (photo.url ? DARK_COLORS : colors).surface },
        width && height ? { width, height } : StyleSheet.absoluteFill,
        isNext && styles.waiting,
        motion,
      ]}
      role="group"
      accessibilityLabel={`${name}, ${tagline ?? ''}`}
      aria-hidden={isNext}
      testID={`swipe-card-${character_id}`}
    >
      <OptimizedImage
        source={photo.url}
        preset="galleryImage"
        contentFit={imageContain ? 'contain' : 'cover'}
        contentPosition="top"
        onLoad={photo.onLoad}
        accessibilityLabel={`${name} avatar`}
        style={StyleSheet.absoluteFill}
        fallback={<Initial name={name} size={96} />}
      />
      {!hideInfoOverlay && (
        <GradientOverlay opacity={0.97} startLocation={isBioOpen ? 0.15 : undefined} />
      )}
      {isBioOpen && (
        <Pressable
          style={StyleSheet.absoluteFill}
          onPress={() => setIsBioOpen(false)}
          accessibilityRole="button"
          accessibilityLabel="Collapse bio"
        />
      )}
      {!isNext && photos.length > 1 && (
        <Pressable
          style={styles.photoZone}
          onPress={showNextPhoto}
          accessibilityRole="button"
          accessibilityLabel="Next photo"
        />
      )}
      <AvatarProgressBar
        total={photos.length}
        current={cycle.currentIndex}
        opacity={isNext ? 0.7 : 1}
      />
      {!hideInfoOverlay && (
        <CardInfo character={character} isNext={isNext} showCreatorHandle={showCreatorHandle}>
          <ExpandableBio
            bio={description ?? ''}
            expanded={isBioOpen}
            onToggle={() => setIsBioOpen(!isBioOpen)}
          />
        </CardInfo>
      )}
      {swipeDirection && <SwipeStamp direction="left" hint={swipeDirection} />}
      {swipeDirection && <SwipeStamp direction="right" hint={swipeDirection} />}
      {onReject && onSuperLike && onLike && (
        <View style={styles.buttons}>
          <SwipeActionButtons {...{ onReject, onSuperLike, onLike }} disabled={actionsDisabled} />
        </View>
      )}
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  card: {
    overflow: 'hidden',
    borderRadius: BORDER_RADIUS.xl,
    boxShadow: '0 4px 12px rgba(0, 0, 0, 0.18)',
  },
  waiting: { margin: SPACING.sm, opacity: 0.7, pointerEvents: 'none' },
  photoZone: { position: 'absolute', top: 0, start: 0, end: 0, height: '60%' },
  buttons: {
    position: 'absolute',
    bottom: SPACING.lg,
    start: 0,
    end: 0,
    pointerEvents: 'box-none',
  },
});
