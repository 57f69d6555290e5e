/*
 * Lays a nearly opaque sheet with a spinner and a line of text over its parent while the profile
 * is being set up. It takes no props and cannot close itself: the parent shows it by mounting it
 * and hides it by unmounting it.
 */
import { ActivityIndicator, StyleSheet } from 'react-native';
import Animated, { FadeIn } from 'react-native-reanimated';

import { useTranslation } from '@/i18n/translator';
import { SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

/** Comes slowly: a server that answers at once would make it a flash. */
const ENTERING = FadeIn.delay(200).duration(300);

export function CompletionOverlay() {
  const { t } = useTranslation();
  const { theme, colors } = useTheme();
  // One value serves as red, green and blue: 0 makes black for the dark theme, 255 makes white for
  // any other, both at 95 per cent opacity.
  const shade = theme === 'dark' ? 0 : 255;
  return (
    <Animated.View
      entering={ENTERING}
      style={[styles.overlay, { backgroundColor: `rgba(${shade}, ${shade}, ${shade}, 0.95)` }]}
      accessible
      accessibilityLabel="Setting up your profile"
      testID="onboarding-profile-completion-overlay"
    >
      <ActivityIndicator size="large" color={colors.primary} />
      <Text style={[styles.text, { color: colors.text.primary }]}>
        {t('onboarding.settingUpProfile')}
      </Text>
    </Animated.View>
  );
}

/**
 * The fill is measured against the parent, so the overlay covers no more than the view it is
 * mounted in.
 */
const styles = StyleSheet.create({
  overlay: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    gap: SPACING.lg,
    padding: SPACING.xl,
  },
  text: { ...TYPOGRAPHY.heading, textAlign: 'center' },
});
