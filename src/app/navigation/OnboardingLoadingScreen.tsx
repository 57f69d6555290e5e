/*
 * Fills the screen with the background at once and lets the spinner and its text fade in after 300
 * ms. An answer that comes sooner replaces a plain surface, so nothing flashes up. `AppNavigator`
 * shows the same colour while the session loads, which hides the change between the two.
 */
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import Animated, { FadeIn } from 'react-native-reanimated';

import { SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

/** Mostly the answer is there before anything need be said. */
const ENTERING = FadeIn.delay(300);

export function OnboardingLoadingScreen() {
  const { colors } = useTheme();
  return (
    <View style={[styles.screen, { backgroundColor: colors.background.primary }]}>
      <Animated.View entering={ENTERING} style={styles.content}>
        <ActivityIndicator size="large" color={colors.primary} />
        <Text style={[styles.text, { color: colors.text.secondary }]}>Loading...</Text>
      </Animated.View>
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  content: { alignItems: 'center', gap: SPACING.lg },
  text: TYPOGRAPHY.lead,
});
