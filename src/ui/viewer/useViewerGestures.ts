import { useCallback, useLayoutEffect, useMemo } from 'react';
import { useWindowDimensions, type LayoutChangeEvent } from 'react-native';
import { Gesture } from 'react-native-gesture-handler';
import {
  useAnimatedStyle,
  useSharedValue,
  withSpring,
  withTiming,
  type WithSpringConfig,
} from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';

import type { ShownPhoto } from './useShownPhoto';

const SWIPE_THRESHOLD = 80;
const VELOCITY_THRESHOLD = 500;
const MIN_SCALE = 1;
const MAX_SCALE = 4;
const DOUBLE_TAP_SCALE = 2;
/** Above it a drag moves the image instead of turning the page. */
const ZOOMED_SCALE = 1.05;
/** A pinch that ends below it was meant to leave the zoom. */
const RELEASE_SCALE = 1.1;
/** How much of a drag shows where there is no further page. */
const RUBBER_BAND = 0.3;
const RESET_ZOOM = { duration: 200 };
const SPRING_CONFIG: WithSpringConfig = {
  damping: 20,
  stiffness: 200,
  mass: 0.5,
  overshootClamping: true,
};
/** The photo has left the window some time before its page has. */
const TURN_SPRING_CONFIG: WithSpringConfig = { ...SPRING_CONFIG, energyThreshold: 5e-3 };
const ZOOM_SPRING_CONFIG: WithSpringConfig = { damping: 15, stiffness: 150, mass: 0.5 };

/**
 * Paging, zooming and panning, all on the UI thread: React hears only of a turned page.
 * The pages lie side by side and `scroll` moves them, so a page that was dragged out needs no
 * resetting when the next one takes over.
 */
export function useViewerGestures({
  index,
  image,
  canGoNext,
  canGoPrev,
  goToNext,
  goToPrev,
}: ShownPhoto) {
  const { width } = useWindowDimensions();
  const rest = -index * width;

  const scroll = useSharedValue(rest);
  const isPaging = useSharedValue(false);
  const touchedAt = useSharedValue(0);
  const scale = useSharedValue(1);
  const zoomTranslateX = useSharedValue(0);
  const zoomTranslateY = useSharedValue(0);
  const savedScale = useSharedValue(1);
  const stageHeight = useSharedValue(0);

  useLayoutEffect(() => scroll.set(rest), [scroll, rest]);

  const resetZoom = useCallback(() => {
    'worklet';
    scale.set(withTiming(1, RESET_ZOOM));
    zoomTranslateX.set(withTiming(0, RESET_ZOOM));
    zoomTranslateY.set(withTiming(0, RESET_ZOOM));
    savedScale.set(1);
  }, [scale, zoomTranslateX, zoomTranslateY, savedScale]);

  useLayoutEffect(resetZoom, [resetZoom, image?.image_id]);

  const gesture = useMemo(() => {
    const doubleTap = Gesture.Tap()
      .withTestId('image-viewer-double-tap')
      .numberOfTaps(2)
      .onEnd((tap) => {
        if (scale.get() > 1) {
          resetZoom();
          return;
        }
        // The tapped point stays under the finger while everything around it grows.
        const x = (width / 2 - tap.x) * (DOUBLE_TAP_SCALE - 1);
        const y = (stageHeight.get() / 2 - tap.y) * (DOUBLE_TAP_SCALE - 1);
        scale.set(withSpring(DOUBLE_TAP_SCALE, ZOOM_SPRING_CONFIG));
        zoomTranslateX.set(withSpring(x, ZOOM_SPRING_CONFIG));
        zoomTranslateY.set(withSpring(y, ZOOM_SPRING_CONFIG));
        savedScale.set(DOUBLE_TAP_SCALE);
      });

    const pinch = Gesture.Pinch()
      .withTestId('image-viewer-pinch')
      .onStart(() => {
        // The fingers of a pinch wander; they must not turn the page when they lift.
        isPaging.set(false);
        scroll.set(withSpring(rest, SPRING_CONFIG));
      })
      .onUpdate((event) => {
        scale.set(Math.min(MAX_SCALE, Math.max(MIN_SCALE, savedScale.get() * event.scale)));
      })
      .onEnd(() => {
        savedScale.set(scale.get());
        if (scale.get() < RELEASE_SCALE) resetZoom();
      });

    const pan = Gesture.Pan()
      .withTestId('image-viewer-pan')
      .onBegin((event) => touchedAt.set(event.absoluteX))
      .onStart((event) => {
        isPaging.set(scale.get() <= ZOOMED_SCALE && event.numberOfPointers < 2);
      })
      .onChange(({ translationX, changeX, changeY }) => {
        if (isPaging.get()) {
          const isAtEnd = translationX > 0 ? !canGoPrev : !canGoNext;
          scroll.set(rest + translationX * (isAtEnd ? RUBBER_BAND : 1));
        } else if (scale.get() > ZOOMED_SCALE) {
          // Step by step: the way that the finger had come before a pinch joined it doesn't count.
          zoomTranslateX.set(zoomTranslateX.get() + changeX);
          zoomTranslateY.set(zoomTranslateY.get() + changeY);
        }
      })
      .onEnd(({ absoluteX, velocityX }) => {
        if (!isPaging.get()) {
          // The pinch may have left the zoom, and its last finger have moved the photo since.
          if (savedScale.get() <= 1) resetZoom();
          return;
        }
        // The translation counts only from where the drag was recognised, some way from the touch.
        const distance = absoluteX - touchedAt.get();
        const isNext = distance < -SWIPE_THRESHOLD || velocityX < -VELOCITY_THRESHOLD;
        const isPrevious = distance > SWIPE_THRESHOLD || velocityX > VELOCITY_THRESHOLD;
        const step = isNext && canGoNext ? 1 : isPrevious && canGoPrev ? -1 : 0;
        scroll.set(
          withSpring(
            rest - step * width,
            step === 0 ? SPRING_CONFIG : TURN_SPRING_CONFIG,
            (finished) => {
              if (finished && step !== 0) scheduleOnRN(step > 0 ? goToNext : goToPrev);
            },
          ),
        );
      });

    return Gesture.Race(doubleTap, Gesture.Simultaneous(pinch, pan));
  }, [
    canGoNext,
    canGoPrev,
    goToNext,
    goToPrev,
    width,
    rest,
    resetZoom,
    scroll,
    isPaging,
    touchedAt,
    scale,
    zoomTranslateX,
    zoomTranslateY,
    savedScale,
    stageHeight,
  ]);

  const style = useAnimatedStyle(
    () => ({
      transform: [
        { translateX: scroll.get() - rest },
        { translateX: zoomTranslateX.get() },
        { translateY: zoomTranslateY.get() },
        { scale: scale.get() },
      ],
    }),
    [rest],
  );

  const onStageLayout = ({ nativeEvent }: LayoutChangeEvent) =>
    stageHeight.set(nativeEvent.layout.height);

  return { gesture, style, onStageLayout };
}
