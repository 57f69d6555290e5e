/*
 * Shows how many free custom characters are left, as a row of the store that is one button as a
 * whole. The pill at its end is only drawn; the Pressable around the row takes the press, wherever
 * it lands. For a screen reader the label of the Pressable stands for all the text inside.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { Pressable, StyleSheet } from 'react-native';

import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

import { OFFER_END, OfferAmount, OfferCard } from './OfferCard';

export function FreeCharactersCard({ count, onPress }: { count: number; onPress: () => void }) {
  const { colors } = useTheme();
  // Only 1 takes the singular, so 0 is plural as well. The card doesn't hide itself at 0; that is
  // left to its owner.
  const noun = count === 1 ? 'Custom Character' : 'Custom Characters';
  return (
    <Pressable
      onPress={onPress}
      style={({ pressed }) => pressed && styles.pressed}
      accessibilityRole="button"
      accessibilityLabel={`${count} Free ${noun} Left`}
      accessibilityHint="Opens the Community tab in Explore to create a custom character"
      testID="free-characters-card"
    >
      <OfferCard>
        <OfferAmount emoji="✨" amount={count} label="Free" note={noun} />
        <LinearGradient
          colors={colors.buttonGradient}
          start={{ x: 0, y: 0 }}
          end={{ x: 1, y: 1 }}
          style={styles.pill}
        >
          <Text style={[styles.create, { color: colors.white }]}>Create</Text>
        </LinearGradient>
      </OfferCard>
    </Pressable>
  );
}

/**
 * The pill spreads OFFER_END, so it is at least 104 wide and 40 high, like the buttons and waiting
 * boxes that end the other rows.
 */
const styles = StyleSheet.create({
  pressed: { opacity: 0.85 },
  pill: {
    ...OFFER_END,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: SPACING.lg,
    borderRadius: BORDER_RADIUS.xxl,
  },
  create: { ...TYPOGRAPHY.button, fontSize: 14 },
});
