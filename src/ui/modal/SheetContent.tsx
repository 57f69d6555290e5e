import { useRef, useState, type ReactNode } from 'react';
import { ScrollView, StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';

import { CloseButton } from '../CloseButton';
import { BORDER_RADIUS, SPACING } from '../scales';
import { Text } from '../Text';
import { useTheme } from '../ThemeProvider';
import { TYPOGRAPHY } from '../typography';

export interface SheetContentProps {
  /** What a screen reader calls the sheet. It heads the sheet too, unless `hidesTitle`. */
  title: string;
  hidesTitle?: boolean;
  hasCloseButton?: boolean;
  /** What a screen reader calls that button. */
  closeLabel?: string;
  /** The backdrop and the close button do nothing. Back and a drag still close the sheet. */
  busy?: boolean;
  /** Scrolls where the screen is too low for it. */
  children: ReactNode;
  contentStyle?: StyleProp<ViewStyle>;
  /** Stays in sight below what scrolls. */
  footer?: ReactNode;
  /** Called once for each opening, and must close the sheet. */
  onClose: () => void;
  /** The parts add "-backdrop", "-sheet", "-scroll" and "-close-button" to it. */
  testID: string;
}

export function SheetContent({
  title,
  hidesTitle,
  hasCloseButton,
  closeLabel,
  busy,
  children,
  contentStyle,
  footer,
  onClose,
  testID,
}: SheetContentProps) {
  const { colors } = useTheme();
  // Not state: a sheet that springs to another height is measured at every frame.
  const heights = useRef({ room: 0, needed: 0 });
  const [overflows, setOverflows] = useState(false);
  const measure = (measured: { room: number } | { needed: number }) => {
    const { room, needed } = Object.assign(heights.current, measured);
    setOverflows(needed > room + 1);
  };

  return (
    <>
      <View style={[styles.handle, { backgroundColor: colors.border.dark }]} />
      {!hidesTitle && (
        <View style={styles.header}>
          <Text style={[styles.title, { color: colors.text.primary }]} accessibilityRole="header">
            {title}
          </Text>
          {hasCloseButton && (
            <CloseButton
              onPress={onClose}
              disabled={busy}
              accessibilityLabel={closeLabel}
              testID={`${testID}-close-button`}
            />
          )}
        </View>
      )}
      <ScrollView
        style={styles.scroll}
        contentContainerStyle={[styles.content, contentStyle]}
        // Content that fits leaves the finger to the sheet's drag.
        scrollEnabled={overflows}
        onLayout={({ nativeEvent }) => measure({ room: nativeEvent.layout.height })}
        onContentSizeChange={(_, needed) => measure({ needed })}
        keyboardShouldPersistTaps="handled"
        testID={`${testID}-scroll`}
      >
        {children}
      </ScrollView>
      {footer && <View style={styles.footer}>{footer}</View>}
    </>
  );
}

const styles = StyleSheet.create({
  handle: {
    alignSelf: 'center',
    width: 36,
    height: 4,
    marginTop: SPACING.md,
    marginBottom: SPACING.lg,
    borderRadius: BORDER_RADIUS.round,
  },
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACING.sm,
    paddingHorizontal: SPACING.xl,
    paddingBottom: SPACING.lg,
  },
  title: { ...TYPOGRAPHY.heading, flex: 1 },
  scroll: { flexGrow: 0 },
  content: { gap: SPACING.md, paddingHorizontal: SPACING.xl },
  footer: { gap: SPACING.sm, paddingTop: SPACING.lg, paddingHorizontal: SPACING.xl },
});
