/*
 * Draws the button that offers a date selfie, with its price or the word for free under the title.
 * It keeps no state: the host says whether the selfie is free, loading or disabled, and gets the
 * press back through `onPress`. While loading, a spinner takes the place of the icon and both
 * lines, and presses are off.
 */
import Ionicons from '@expo/vector-icons/Ionicons';
import { LinearGradient } from 'expo-linear-gradient';
import { ActivityIndicator, StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';

import { useTranslation } from '@/i18n/translator';
import { AnimatedButton } from '@/ui/AnimatedButton';
import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

import { DATE_SELFIE_COST_GEMS } from './terms';

interface TakeDateSelfieButtonProps {
  onPress: () => void;
  isFree: boolean;
  loading?: boolean;
  disabled?: boolean;
  style?: StyleProp<ViewStyle>;
  testID?: string;
}

/**
 * `button` gathers what is left, `onPress` and `testID`, for the pressable itself. `style` is
 * taken out because it belongs to the gradient inside, where it comes after `body` and can
 * override it.
 */
export function TakeDateSelfieButton({
  isFree,
  loading = false,
  disabled = false,
  style,
  ...button
}: TakeDateSelfieButtonProps) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  // An object with just a colour, so it serves both as a text style and, spread, as the `color`
  // prop of the icon and the spinner.
  const ink = { color: colors.white };
  // Loading also disables, so a second press can't start another selfie while one is under way.
  const isOff = disabled || loading;

  return (
    <AnimatedButton
      {...button}
      disabled={isOff}
      scaleValue={0.97}
      style={[styles.shadow, isOff && styles.off]}
      accessibilityRole="button"
      accessibilityLabel={`Take Date Selfie, ${isFree ? 'free' : `${DATE_SELFIE_COST_GEMS} gems`}`}
      aria-busy={loading}
    >
      <LinearGradient
        colors={colors.buttonGradient}
        start={{ x: 0, y: 0 }}
        end={{ x: 1, y: 1 }}
        style={[styles.body, style]}
      >
        {loading ? (
          <ActivityIndicator size="small" {...ink} />
        ) : (
          <>
            <Ionicons name="camera" size={20} {...ink} />
            <View style={styles.lines}>
              <Text style={[styles.title, ink]} numberOfLines={1} adjustsFontSizeToFit>
                {t('selfie.takeDateSelfie')}
              </Text>
              <Text style={[styles.cost, ink]}>
                {isFree ? t('date.free') : `${DATE_SELFIE_COST_GEMS} 💎`}
              </Text>
            </View>
          </>
        )}
      </LinearGradient>
    </AnimatedButton>
  );
}

/**
 * The round radius is on both the shadow and the body, so that the shadow follows the gradient's
 * outline. `minHeight` keeps the button from collapsing when the small spinner replaces the two
 * lines.
 */
const styles = StyleSheet.create({
  shadow: { borderRadius: BORDER_RADIUS.round, boxShadow: '0 2px 4px rgba(0, 0, 0, 0.2)' },
  off: { opacity: 0.7 },
  body: {
    minHeight: 56,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: SPACING.md,
    paddingVertical: SPACING.sm,
    paddingHorizontal: SPACING.xl,
    borderRadius: BORDER_RADIUS.round,
  },
  lines: { flexShrink: 1 },
  title: { ...TYPOGRAPHY.subheading, fontFamily: 'DMSans-Bold', textAlign: 'center' },
  cost: { ...TYPOGRAPHY.caption, fontFamily: 'DMSans-Medium', textAlign: 'center' },
});
