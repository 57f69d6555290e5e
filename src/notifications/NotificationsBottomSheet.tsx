/*
 * Draws a bottom sheet whose height follows its content. The view around the children reports
 * their height, `OpenSheet` adds the fixed parts and keeps the sum within bounds, and
 * `useSprungHeight` moves the sheet there with a spring.
 */
import { useEffect, useState, type ReactNode } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { useAnimatedStyle, useSharedValue, withSpring } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { useTranslation } from '@/i18n/translator';
import { SPACING } from '@/ui/scales';
import { Sheet, SHEET_SPRING } from '@/ui/Sheet';

const MIN_SHEET_HEIGHT = 200;
const ROOM_ABOVE_SHEET = 80;
/**
 * Only the children are measured, so the header and the space below them are added as fixed
 * numbers.
 */
const SHEET_HEADER_HEIGHT = 60;
const SHEET_BOTTOM_SPACE = 16;

interface Props {
  visible: boolean;
  /** Called once for each opening. */
  onClose: () => void;
  children: ReactNode;
  /** Drawn over the sheet. */
  overlay?: ReactNode;
  /** The parts add "-overlay", "-sheet" and "-scroll" to it. */
  testID?: string;
}

/** Grows and shrinks with what it holds. It goes at once, out of the way of where a tap has led. */
export function NotificationsBottomSheet({ visible, ...sheet }: Props) {
  // Closing unmounts the sheet, so the measured height is forgotten and each opening starts again
  // from 0.
  return visible ? <OpenSheet {...sheet} /> : null;
}

function OpenSheet({
  children,
  testID = 'notifications-bottom-sheet',
  ...sheet
}: Omit<Props, 'visible'>) {
  const { t } = useTranslation();
  const { bottom } = useSafeAreaInsets();
  const maxHeight = useWindowDimensions().height - ROOM_ABOVE_SHEET;
  const [contentHeight, setContentHeight] = useState(0);
  const needed = SHEET_HEADER_HEIGHT + contentHeight + SHEET_BOTTOM_SPACE + bottom;
  // Content of 300 without a bottom inset needs 60 + 300 + 16 = 376. Before the first measurement
  // the sum is just 76 plus the inset, so the sheet opens at the minimum of 200, unless the inset
  // needs more.
  const heightStyle = useSprungHeight(Math.max(MIN_SHEET_HEIGHT, Math.min(needed, maxHeight)));

  return (
    <Sheet
      {...sheet}
      visible
      title={t('notifications.activityTitle')}
      backdrop={{ testID: `${testID}-overlay` }}
      style={[styles.sheet, { maxHeight, paddingBottom: bottom }, heightStyle]}
      contentStyle={styles.content}
      testID={testID}
    >
      <View onLayout={({ nativeEvent }) => setContentHeight(nativeEvent.layout.height)}>
        {children}
      </View>
    </Sheet>
  );
}

/**
 * Starts at the first height without moving; later changes spring from wherever the sheet is at
 * that moment. The animated style reads the shared value, so the frames of the movement need no
 * React render.
 */
function useSprungHeight(wanted: number) {
  const height = useSharedValue(wanted);
  useEffect(() => height.set(withSpring(wanted, SHEET_SPRING)), [height, wanted]);
  return useAnimatedStyle(() => ({ height: height.get() }));
}

const styles = StyleSheet.create({
  sheet: { overflow: 'hidden' },
  content: { paddingHorizontal: 0, paddingBottom: SPACING.xs },
});
