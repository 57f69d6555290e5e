import { LinearGradient } from 'expo-linear-gradient';
import {
  ActivityIndicator,
  StyleSheet,
  type StyleProp,
  type TextStyle,
  type ViewStyle,
} from 'react-native';

import { useTranslation } from '@/i18n/translator';
import { share } from '@/platform/share';

import { showAlert } from './alerts';
import { AnimatedButton } from './AnimatedButton';
import { BORDER_RADIUS, SPACING } from './scales';
import { Text } from './Text';
import { useTheme } from './ThemeProvider';
import { useBusy } from './useBusy';

interface ShareButtonProps {
  /** Makes what is to be shared, when the user asks for it. */
  onShare: () => Promise<{ shareText: string; title: string }>;
  label?: string;
  style?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
  disabled?: boolean;
}

export function ShareButton({
  onShare,
  label,
  style,
  textStyle,
  disabled = false,
}: ShareButtonProps) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const { isBusy, run } = useBusy();
  const text = label ?? t('share.share');
  const isOff = disabled || isBusy;

  const openShareSheet = () =>
    run(async () => {
      try {
        const { shareText, title } = await onShare();
        await share.text(shareText, title);
      } catch (error) {
        const detail = error instanceof Object && 'detail' in error && error.detail;
        void showAlert(
          t('share.shareFailedTitle'),
          detail ? String(detail) : t('share.failedToShare'),
        );
      }
    });

  return (
    <AnimatedButton
      scaleValue={0.97}
      style={isOff && styles.off}
      disabled={isOff}
      onPress={openShareSheet}
      accessibilityRole="button"
      accessibilityLabel={text}
      aria-busy={isBusy}
    >
      <LinearGradient
        colors={colors.buttonGradient}
        start={{ x: 0, y: 0 }}
        end={{ x: 1, y: 1 }}
        style={[styles.face, style]}
      >
        {isBusy ? (
          <ActivityIndicator size="small" color={colors.white} />
        ) : (
          <Text style={[styles.label, { color: colors.white }, textStyle]}>{text}</Text>
        )}
      </LinearGradient>
    </AnimatedButton>
  );
}

const styles = StyleSheet.create({
  face: {
    minHeight: 48,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: SPACING.xl,
    paddingVertical: SPACING.sm,
    borderRadius: BORDER_RADIUS.xxl,
  },
  off: { opacity: 0.7 },
  label: { fontFamily: 'DMSans-SemiBold', fontSize: 16, textAlign: 'center' },
});
