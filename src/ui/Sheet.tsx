/*
 * Draws a panel that slides in from the bottom of a modal window. `Sheet` works out whether it is
 * open and keeps the window up for the time of the slide out. `Panel` lays out the backdrop, the
 * sheet and the overlay, and ties the drag to the motion. Back, backdrop and drag all end in the
 * same guarded `close`, so one opening calls the owner's `onClose` at most once.
 */
import { useEffect, useRef, type ComponentProps, type ReactNode } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { GestureDetector, GestureHandlerRootView } from 'react-native-gesture-handler';
import Animated from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { AboveKeyboard } from './modal/AboveKeyboard';
import { Backdrop, type BackdropOptions } from './modal/Backdrop';
import { Held, isPresent, ModalWindow, type Presence } from './modal/ModalWindow';
import { SheetContent, type SheetContentProps } from './modal/SheetContent';
import { SLIDE_OUT_MS, useSheetMotion } from './modal/useSheetMotion';
import { outOfReach } from './outOfReach';
import { BORDER_RADIUS, SPACING } from './scales';
import { useTheme } from './ThemeProvider';
import { useLingering } from './useLingering';

export { SHEET_SPRING } from './modal/useSheetMotion';

interface SheetProps extends SheetContentProps {
  /**
   * Its fields win over the default `dim` and `testID`, but `onPress` is set after it and stays
   * the sheet's own.
   */
  backdrop?: BackdropOptions;
  /** Drawn over sheet and backdrop: a `PromptLayer`, say. */
  overlay?: ReactNode;
  /**
   * Comes after the sheet's own styles and can override them, but before `slideStyle`, so it can't
   * displace the motion.
   */
  style?: ComponentProps<typeof Animated.View>['style'];
  sheetTestID?: string;
}

/**
 * The comparison is strict: a window 720 wide still gets the sheet at its bottom edge, one of 721
 * lets it float.
 */
const FLOATS_ABOVE_WIDTH = 720;

/**
 * Slides up over the dimmed screen and stays above the keyboard; in a wide window it floats. Back, a
 * tap on the backdrop and a drag close it.
 */
export function Sheet(props: SheetProps & Presence) {
  const { visible, coordinated, onClose, ...sheet } = props;
  // Taken from the whole props, since `Presence` is told by more than `visible`.
  const isOpen = isPresent(props);
  const isOnScreen = useLingering(isOpen, SLIDE_OUT_MS);

  // A ref, not state: a second call before the next render must already see that the first one has
  // closed.
  const mayClose = useRef(false);
  // Armed again only when `isOpen` changes. After one `onClose`, further calls do nothing until
  // the sheet has been closed and opened anew.
  useEffect(() => {
    mayClose.current = isOpen;
  }, [isOpen]);
  const close = () => {
    if (!mayClose.current) return;
    mayClose.current = false;
    onClose();
  };

  return (
    <ModalWindow
      visible={isOnScreen}
      isLeaving={!isOpen}
      coordinated={coordinated}
      name={sheet.title}
      animationType="none"
      onBack={close}
      testID={sheet.testID}
    >
      <Panel {...sheet} isOpen={isOpen} onClose={close} />
    </ModalWindow>
  );
}

/**
 * The sheet is at most 85% of the window's height: 680 in a window of 800. The bottom inset
 * becomes margin when it floats and padding when it doesn't, so with an inset of 34 a floating
 * sheet stands 74 above the edge.
 */
function Panel({
  isOpen,
  backdrop,
  overlay,
  style,
  sheetTestID,
  ...content
}: SheetProps & { isOpen: boolean }) {
  // Read here but not taken out of `content`, so `SheetContent` gets them too. `onClose` is the
  // guarded `close` by now.
  const { busy, onClose, testID } = content;
  const { colors } = useTheme();
  const { top, bottom } = useSafeAreaInsets();
  const { width, height } = useWindowDimensions();
  const { drag, slideStyle, fadeStyle } = useSheetMotion(isOpen, onClose);
  const floats = width > FLOATS_ABOVE_WIDTH;
  // Spread on both the backdrop and the sheet, while the overlay is drawn outside them and keeps
  // its own reach.
  const reach = outOfReach(Boolean(overlay));

  return (
    // Android gives a modal a window of its own, where the app's gesture root doesn't reach.
    <GestureHandlerRootView style={styles.window}>
      <Animated.View style={[StyleSheet.absoluteFill, fadeStyle]} {...reach}>
        <Backdrop
          dim={0.5}
          testID={`${testID}-backdrop`}
          {...backdrop}
          onPress={busy ? undefined : onClose}
        />
      </Animated.View>
      <AboveKeyboard>
        <View style={[styles.stage, { paddingTop: top + SPACING.sm }]}>
          <GestureDetector gesture={drag}>
            <Animated.View
              style={[
                styles.sheet,
                { maxHeight: height * 0.85, backgroundColor: colors.surface },
                floats
                  ? [styles.floating, { marginBottom: bottom + 40 }]
                  : { paddingBottom: bottom + SPACING.lg },
                style,
                slideStyle,
              ]}
              testID={sheetTestID ?? `${testID}-sheet`}
              {...reach}
            >
              <Held isLeaving={!isOpen}>
                <SheetContent {...content} />
              </Held>
            </Animated.View>
          </GestureDetector>
        </View>
      </AboveKeyboard>
      {overlay}
      {/* While it slides away it takes no taps. The gesture root knows no `pointerEvents`. */}
      {!isOpen && <View style={StyleSheet.absoluteFill} collapsable={false} />}
    </GestureHandlerRootView>
  );
}

/**
 * With `box-none` the stage takes no touches itself, so it doesn't stop a tap beside the sheet on
 * its way to the backdrop. `flexShrink` lets the sheet give way when the stage is lower than its
 * content.
 */
const styles = StyleSheet.create({
  window: { flex: 1 },
  stage: { flex: 1, alignItems: 'center', justifyContent: 'flex-end', pointerEvents: 'box-none' },
  sheet: {
    width: '100%',
    flexShrink: 1,
    borderTopStartRadius: BORDER_RADIUS.xl,
    borderTopEndRadius: BORDER_RADIUS.xl,
    boxShadow: '0 -4px 24px rgba(0, 0, 0, 0.2)',
  },
  floating: { maxWidth: 480, paddingBottom: SPACING.xl, borderRadius: BORDER_RADIUS.xl },
});
