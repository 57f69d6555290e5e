import Ionicons from '@expo/vector-icons/Ionicons';
import { Pressable, ScrollView, StyleSheet, View } from 'react-native';

import { useAuth } from '@/account/AuthProvider';
import { useLanguage } from '@/account/LanguageProvider';
import type { LanguageCode } from '@/i18n/languages';
import { useTranslation } from '@/i18n/translator';
import { showAlert, showConfirm } from '@/ui/alerts';
import { GradientButton } from '@/ui/GradientButton';
import { SPACING } from '@/ui/scales';
import { ScreenHeader } from '@/ui/ScreenHeader';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';
import { useBusy } from '@/ui/useBusy';

export function SettingsScreen() {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const { logout } = useAuth();
  const { language, supported, setLanguage } = useLanguage();
  const { isBusy, run } = useBusy();

  const choose = (code: LanguageCode) =>
    setLanguage(code).catch(() => showAlert(t('common.errorTitle'), t('errors.generic')));

  const signOut = async () => {
    const isSure = await showConfirm(
      t('settings.logout'),
      t('settings.logoutConfirmMessage'),
      t('settings.logout'),
      t('common.cancel'),
    );
    if (isSure) await run(logout);
  };

  return (
    <>
      <ScreenHeader title={t('settings.title')} />
      <ScrollView contentContainerStyle={styles.content}>
        <Text style={[TYPOGRAPHY.headline, { color: colors.text.primary }]}>
          {t('language.title')}
        </Text>
        <View accessibilityRole="radiogroup">
          {supported.map(({ code, nativeName }) => (
            <Pressable
              key={code}
              style={styles.language}
              onPress={() => void choose(code)}
              accessibilityRole="radio"
              aria-checked={code === language}
              testID={`language-${code}`}
            >
              <Text style={[TYPOGRAPHY.body, { color: colors.text.primary }]}>{nativeName}</Text>
              {code === language && <Ionicons name="checkmark" size={20} color={colors.primary} />}
            </Pressable>
          ))}
        </View>
        <GradientButton
          title={t('settings.logout')}
          loading={isBusy}
          onPress={() => void signOut()}
          testID="sign-out"
        />
      </ScrollView>
    </>
  );
}

const styles = StyleSheet.create({
  content: { padding: SPACING.xl, gap: SPACING.lg },
  language: {
    minHeight: 44,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
  },
});
