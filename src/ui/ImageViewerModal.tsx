/*
 * Shows one photo at a time in a full-screen modal, with its caption, arrows and actions. The
 * outer component holds what must survive closing, namely the saver and the running unlock, and
 * the inner Viewer holds the position. One `shown` object feeds gestures, arrows and counter
 * alike, so they can't disagree about the photo. The caption's unlock goes through `run` to the
 * caller's handler and then to `onClose`.
 */
import { Pressable, StyleSheet, View } from 'react-native';
import { GestureDetector, GestureHandlerRootView } from 'react-native-gesture-handler';
import Animated from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { useTranslation } from '@/i18n/translator';

import { COLORS } from './colors';
import { DirectionalIcon } from './DirectionalIcon';
import { Modal } from './Modal';
import { BORDER_RADIUS, SPACING } from './scales';
import { Text } from './Text';
import { ModalToastLayer } from './ToastLayer';
import { useBusy } from './useBusy';
import { IconButton, OVER_PHOTO } from './viewer/IconButton';
import { PhotoActions } from './viewer/PhotoActions';
import { PhotoCaption } from './viewer/PhotoCaption';
import type { ViewerImage } from './viewer/types';
import { useSavePhoto, type PhotoSaver } from './viewer/useSavePhoto';
import { useShownPhoto } from './viewer/useShownPhoto';
import { useViewerGestures } from './viewer/useViewerGestures';
import { ViewerPage } from './viewer/ViewerPage';

export type { ViewerImage };

interface ImageViewerModalProps {
  visible: boolean;
  images: readonly ViewerImage[];
  /**
   * Read as the starting place only. Paging doesn't report back to the parent.
   */
  initialIndex: number;
  onClose: () => void;
  /** Tells the user itself when it fails. The viewer asks to close after a success. */
  onUnlock?: (imageId: string) => Promise<void>;
  /**
   * Offered for unlocked chat photos only. When it rejects, the viewer shows the failure itself,
   * unlike with `onUnlock`.
   */
  onDelete?: (imageId: string) => Promise<void>;
}

/** Photos full screen, to page through, zoom, save, share, delete and unlock. */
export function ImageViewerModal({ visible, onUnlock, ...viewer }: ImageViewerModalProps) {
  // Kept out here, where they outlast paging and closing: each unlock is paid for, and two
  // downloads of a photo would write to one file.
  const saver = useSavePhoto();
  const { isBusy, run } = useBusy();
  // Goes through `run`, so that a second press during a purchase doesn't start another one, on
  // whichever photo it lands.
  const unlock = (imageId: string) =>
    void run(async () => {
      try {
        await onUnlock?.(imageId);
      } catch {
        return; // The handler has told the user.
      }
      // Stands outside the `try`, so an error thrown while closing isn't taken for a failed
      // unlock.
      viewer.onClose();
    });
  // An empty list keeps the modal shut even while `visible` is true, for instance after the only
  // photo was deleted.
  const isOpen = visible && viewer.images.length > 0;

  // The key makes a new `initialIndex` start a new Viewer at that place, while a changed list
  // reaches the one that is running. `onUnlock && unlock` passes on nothing when the caller gave
  // no handler, so that the caption can tell the difference.
  return (
    <Modal
      visible={isOpen}
      transparent
      animationType="fade"
      statusBarTranslucent
      navigationBarTranslucent
      onRequestClose={viewer.onClose}
    >
      {/* Android gives a modal a window of its own, where the app's gesture root doesn't reach. */}
      <GestureHandlerRootView style={styles.backdrop}>
        <Viewer
          key={viewer.initialIndex}
          {...viewer}
          saver={saver}
          onUnlock={onUnlock && unlock}
          isUnlocking={isBusy}
        />
      </GestureHandlerRootView>
      <ModalToastLayer isOpen={isOpen} topOffset={90} />
    </Modal>
  );
}

/**
 * `onUnlock` is replaced by the wrapped form, which returns nothing to wait for: progress arrives
 * through `isUnlocking`.
 */
interface ViewerProps extends Omit<ImageViewerModalProps, 'visible' | 'onUnlock'> {
  saver: PhotoSaver;
  onUnlock?: (imageId: string) => void;
  isUnlocking: boolean;
}

function Viewer({
  images,
  initialIndex,
  saver,
  onClose,
  onUnlock,
  isUnlocking,
  onDelete,
}: ViewerProps) {
  const { t } = useTranslation();
  const insets = useSafeAreaInsets();
  const shown = useShownPhoto(images, initialIndex);
  const { gesture, style, onStageLayout } = useViewerGestures(shown);
  const { index, image, canGoNext, canGoPrev, goToNext, goToPrev } = shown;
  // Has to stay below the hooks, which React needs in the same number and order on each render.
  if (!image) return null;
  const isDeletable = !!onDelete && image.image_type === 'chat';
  // Both sides of the header start from the same width, which keeps the counter in the middle
  // although one side holds up to three buttons and the other just one.
  const side = [styles.headerSide, { flexBasis: isDeletable ? THREE_BUTTONS : TWO_BUTTONS }];

  // Stage and caption share the height, while arrows and header are laid over them and drawn
  // later, so they stay on top. The page is keyed by photo id: another photo gets a fresh page,
  // and the same photo keeps its own when its index changes. The empty View holds the left place
  // on the first photo, because `space-between` would otherwise move the lone next arrow there.
  return (
    <>
      <GestureDetector gesture={gesture}>
        <View style={[styles.stage, styles.clipped]} onLayout={onStageLayout}>
          <Animated.View style={[styles.stage, style]}>
            <ViewerPage key={image.image_id} url={image.url} />
          </Animated.View>
        </View>
      </GestureDetector>

      <View style={{ paddingTop: SPACING.md, paddingBottom: insets.bottom + SPACING.xl }}>
        <PhotoCaption image={image} onUnlock={onUnlock} isUnlocking={isUnlocking} />
      </View>

      <View style={styles.arrows}>
        {canGoPrev ? (
          <Arrow
            icon="chevron-back"
            label={t('image.previousImage')}
            testID="prev"
            onPress={goToPrev}
          />
        ) : (
          <View />
        )}
        {canGoNext && (
          <Arrow
            icon="chevron-forward"
            label={t('image.nextImage')}
            testID="next"
            onPress={goToNext}
          />
        )}
      </View>

      <View style={styles.header}>
        <View style={side}>
          {image.is_unlocked && (
            <PhotoActions
              image={image}
              saver={saver}
              onDelete={isDeletable ? onDelete : undefined}
            />
          )}
        </View>
        {images.length > 1 && (
          <View style={styles.counter}>
            <Text style={styles.counterText}>
              {t('image.counter', { current: index + 1, total: images.length })}
            </Text>
          </View>
        )}
        <View style={[side, styles.headerEnd]}>
          <IconButton
            icon="close"
            size={28}
            label={t('image.closeImageViewer')}
            testID="close"
            onPress={onClose}
          />
        </View>
      </View>
    </>
  );
}

interface ArrowProps {
  icon: 'chevron-back' | 'chevron-forward';
  label: string;
  /**
   * Only the middle part: "prev" becomes "image-viewer-modal-prev-button".
   */
  testID: string;
  onPress: () => void;
}

/**
 * The circle is 36 wide, and the hit slop of 12 on each side widens the touch area to 60.
 */
function Arrow({ icon, label, testID, onPress }: ArrowProps) {
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      testID={`image-viewer-modal-${testID}-button`}
      hitSlop={12}
      style={styles.arrow}
      onPress={onPress}
    >
      <DirectionalIcon name={icon} size={28} color={COLORS.white} />
    </Pressable>
  );
}

const BUTTON = 44;
/**
 * Two buttons have one gap between them, so 88 plus one `SPACING.sm`; three have two gaps, so 132
 * plus two.
 */
const TWO_BUTTONS = 2 * BUTTON + SPACING.sm;
const THREE_BUTTONS = 3 * BUTTON + 2 * SPACING.sm;

/**
 * The arrows' layer covers the whole window, caption included. With `box-none` it and the header
 * take touches on their buttons only, and the rest reaches the photo's gestures and the unlock
 * button below.
 */
const styles = StyleSheet.create({
  backdrop: { flex: 1, backgroundColor: 'rgba(0, 0, 0, 0.95)' },
  stage: { flex: 1 },
  // A zoomed photo would reach behind its caption.
  clipped: { overflow: 'hidden' },
  arrows: {
    ...StyleSheet.absoluteFill,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: SPACING.md,
    pointerEvents: 'box-none',
  },
  arrow: {
    width: 36,
    height: 36,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: BORDER_RADIUS.round,
    backgroundColor: OVER_PHOTO,
  },
  header: {
    position: 'absolute',
    top: 40,
    left: SPACING.lg,
    right: SPACING.lg,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: SPACING.sm,
    pointerEvents: 'box-none',
  },
  headerSide: { flexGrow: 1, pointerEvents: 'box-none' },
  // Where the counter has no room in the middle, this side gives way, down to its button.
  headerEnd: { flexShrink: 1000, minWidth: BUTTON, alignItems: 'flex-end' },
  counter: {
    flexShrink: 1,
    paddingHorizontal: SPACING.md,
    paddingVertical: SPACING.xs,
    borderRadius: BORDER_RADIUS.round,
    backgroundColor: OVER_PHOTO,
  },
  counterText: {
    textAlign: 'center',
    fontFamily: 'DMSans-Medium',
    fontSize: 16,
    color: COLORS.white,
  },
});
