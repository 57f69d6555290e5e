/*
 * Gives the rows of the store their common parts. OfferCard is the frame, OfferAmount fills it
 * from the start, and an OfferButton or an OfferWait stands at the end. Both of those take their
 * size limits from OFFER_END, so a row keeps its shape when one gives way to the other. The parts
 * hold no state and take their colours from the theme.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { Button, type ButtonProps } from '@/ui/Button';
import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

interface OfferCardProps {
  /** There is something to be had now. */
  isOutlined?: boolean;
  children: ReactNode;
  testID?: string;
}

/** A row of the store: what there is, and at its end the way to it. */
export function OfferCard({ isOutlined = false, children, testID }: OfferCardProps) {
  const { colors } = useTheme();
  // Only the colour changes. The border is there in both cases, so a row doesn't shift when its
  // offer opens.
  const borderColor = isOutlined ? colors.accent : colors.border.light;
  return (
    <View style={[styles.card, { backgroundColor: colors.surface, borderColor }]} testID={testID}>
      {children}
    </View>
  );
}

interface OfferAmountProps {
  emoji: string;
  amount: number;
  label: string;
  /**
   * A smaller second line under the amount and its label.
   */
  note?: string;
  /**
   * Goes on the number alone, so a test can read the amount without the label.
   */
  testID?: string;
}

/**
 * Gives a fragment, so the emoji and the words are direct children of the card's row and get its
 * gap. The words take all the width that is left, which pushes the button to the far end. The
 * emoji is hidden from screen readers and doesn't grow with the font size.
 */
export function OfferAmount({ emoji, amount, label, note, testID }: OfferAmountProps) {
  const { text } = useTheme().colors;
  return (
    <>
      <Text style={styles.emoji} maxFontSizeMultiplier={1} aria-hidden>
        {emoji}
      </Text>
      <View style={styles.words}>
        <View style={styles.line}>
          <Text style={[styles.amount, { color: text.primary }]} testID={testID}>
            {amount}
          </Text>
          <Text style={[styles.label, { color: text.primary }]}>{label}</Text>
        </View>
        {note && <Text style={[TYPOGRAPHY.caption, { color: text.secondary }]}>{note}</Text>}
      </View>
    </>
  );
}

/**
 * The look is set after the spread and left out of the props' type, so a caller can't make one
 * row's button differ from the rest.
 */
export function OfferButton(button: Omit<ButtonProps, 'variant' | 'size' | 'pill' | 'style'>) {
  return <Button {...button} variant="gradient" size="small" pill style={styles.end} />;
}

/** In the place of the button, while there is nothing to be had. */
export function OfferWait(box: { children: ReactNode; testID?: string }) {
  const { theme, colors } = useTheme();
  // The same choice as the panel of usePanelColors; keep the two in step.
  const backgroundColor = colors.background[theme === 'dark' ? 'tertiary' : 'secondary'];
  return <View {...box} style={[styles.end, styles.wait, { backgroundColor }]} />;
}

/** The size of whatever ends a row, so that the rows line up. */
export const OFFER_END = { minWidth: 104, maxWidth: '45%', minHeight: 40 } as const;

/**
 * These styles read OFFER_END as the module loads, so it has to be declared above them. The line
 * of amount and label may wrap, which puts a long label below the number and not over the button.
 */
const styles = StyleSheet.create({
  card: {
    minHeight: 84,
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACING.sm,
    padding: SPACING.lg,
    borderWidth: 1,
    borderRadius: BORDER_RADIUS.lg,
  },
  emoji: { fontSize: 26 },
  words: { flex: 1, alignItems: 'flex-start' },
  line: {
    maxWidth: '100%',
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'baseline',
    columnGap: 6,
  },
  amount: { ...TYPOGRAPHY.figure, fontSize: 26, lineHeight: 32 },
  label: { ...TYPOGRAPHY.label, flexShrink: 1 },
  end: OFFER_END,
  wait: {
    alignItems: 'center',
    justifyContent: 'center',
    paddingVertical: SPACING.xs,
    paddingHorizontal: SPACING.md,
    borderRadius: BORDER_RADIUS.md,
  },
});
