import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';

import { useAuth } from '@/account/AuthProvider';
import { usePostHogTracking } from '@/analytics/usePostHogTracking';
import { StorageService } from '@/api/storage';
import { getPrivacyUrl, getTermsUrl } from '@/core/externalLinks';
import { useOtaUpdateGate } from '@/core/otaGate';
import { useLayoutMode } from '@/core/useLayoutMode';
import { RichText } from '@/i18n/RichText';
import { useTranslation } from '@/i18n/translator';
import { webBrowser } from '@/platform/webBrowser';
import { showAlert } from '@/ui/alerts';
import { AnimatedLogo } from '@/ui/AnimatedLogo';
import { Button } from '@/ui/Button';
import { GrainOverlay } from '@/ui/GrainOverlay';
import { MeshGradient } from '@/ui/MeshGradient';
import { SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';
import { UpdateCheckIndicator } from '@/ui/UpdateCheckIndicator';
import { useBusy } from '@/ui/useBusy';

/** When the user last accepted the line under the button. */
const TOS_ACCEPTED_AT_KEY = '@tamberlyne/tos_accepted_at';
/** Whoever changes their mind needn't be told. */
const CANCELLATION = /cancell?ed|getTokens requires/;

export function LoginScreen() {
  const { t, i18n } = useTranslation();
  const { theme, colors } = useTheme();
  const { isWide } = useLayoutMode();
  const { login } = useAuth();
  const { trackLoginScreenViewed } = usePostHogTracking();
  const updatePhase = useOtaUpdateGate();
  const { isBusy, run } = useBusy();

  useEffect(() => void trackLoginScreenViewed(), [trackLoginScreenViewed]);

  const handleGoogleLogin = () =>
    run(async () => {
      try {
        await StorageService.set(TOS_ACCEPTED_AT_KEY, new Date().toISOString());
        await login();
      } catch (error) {
        const message = error instanceof Error ? error.message : '';
        if (CANCELLATION.test(message)) return;
        void showAlert(t('login.loginFailedTitle'), message || t('login.googleLoginError'));
      }
    });

  const open = (url: string) =>
    void webBrowser
      .open(url, { controlsColor: colors.primary, toolbarColor: colors.white })
      .catch(() => {});

  const link = (label: string, url: string, testID: string) => (
    <Text
      style={[styles.link, { color: colors.text.link }]}
      onPress={() => open(url)}
      accessibilityRole="link"
      accessibilityLabel={label}
      testID={testID}
    />
  );

  return (
    <View style={[styles.fill, { backgroundColor: colors.background.primary }]}>
      <MeshGradient theme={theme} />
      <GrainOverlay />
      <SafeAreaView style={[styles.fill, styles.column, isWide && styles.narrow]}>
        <View style={[styles.fill, styles.brand]}>
          <AnimatedLogo textColor={colors.logo} />
        </View>
        <View style={styles.actions}>
          <View style={styles.buttonPlace}>
            {updatePhase === 'done' ? (
              <GoogleButton isBusy={isBusy} onPress={() => void handleGoogleLogin()} />
            ) : (
              <UpdateCheckIndicator phase={updatePhase} testID="login-update-check" />
            )}
          </View>
          <Text style={[styles.consent, { color: colors.text.tertiary }]}>
            <RichText
              textKey="login.termsAgreement"
              tags={{
                terms: link('Terms of Service', getTermsUrl(i18n.language), 'login-tos-link'),
                privacy: link('Privacy Policy', getPrivacyUrl(i18n.language), 'login-privacy-link'),
              }}
            />
          </Text>
        </View>
      </SafeAreaView>
    </View>
  );
}

function GoogleButton({ isBusy, onPress }: { isBusy: boolean; onPress: () => void }) {
  const { t } = useTranslation();
  return (
    <Button
      variant="gradient"
      pill
      title={t('login.continueWithGoogle')}
      onPress={onPress}
      busy={isBusy}
      numberOfLines={1}
      pressedOpacity={0.9}
      style={styles.button}
      textStyle={styles.buttonLabel}
      testID="login-google-button"
    />
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  column: { padding: SPACING.xl },
  narrow: { width: '100%', maxWidth: 420, alignSelf: 'center' },
  brand: { alignItems: 'center', justifyContent: 'center' },
  actions: { gap: SPACING.lg },
  // The same for the button and for what stands in for it: nothing moves when they change places.
  buttonPlace: { minHeight: 56, justifyContent: 'center' },
  button: {
    height: 56,
    paddingHorizontal: SPACING.xl,
    boxShadow: '0 4px 8px rgba(0, 0, 0, 0.3)',
  },
  buttonLabel: {
    fontSize: 18,
    textShadowColor: 'rgba(0, 0, 0, 0.3)',
    textShadowOffset: { width: 0, height: 1 },
    textShadowRadius: 2,
  },
  consent: { ...TYPOGRAPHY.caption, textAlign: 'center' },
  link: { textDecorationLine: 'underline' },
});
