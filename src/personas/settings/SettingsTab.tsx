import Ionicons from '@expo/vector-icons/Ionicons';
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { useLanguage } from '@/account/LanguageProvider';
import type { UserAccount } from '@/api/types';
import { getPrivacyUrl, getTermsUrl } from '@/core/externalLinks';
import { logger } from '@/core/logger';
import type { LanguageCode } from '@/i18n/languages';
import { useTranslation } from '@/i18n/translator';
import { getNotificationPermissionStatus } from '@/notifications/permission';
import { links } from '@/platform/links';
import { webBrowser } from '@/platform/webBrowser';
import { showAlert } from '@/ui/alerts';
import { Button } from '@/ui/Button';
import { haptics } from '@/ui/haptics';
import { SPACING } from '@/ui/scales';
import { useTheme } from '@/ui/ThemeProvider';
import { toastHost } from '@/ui/toastHost';

import { DeveloperSection } from '../developer/DeveloperSection';

import { AccountSection } from './AccountSection';
import { AppearanceSection } from './AppearanceSection';
import { LinkRow, PressableRow, RowLabel, Section, SettingRow } from './rows';

interface SettingsTabProps {
  user?: UserAccount;
  onDeleteAccount: () => void;
  onSendFeedback: () => void;
}

export function SettingsTab({ user, onDeleteAccount, onSendFeedback }: SettingsTabProps) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  return (
    <View style={styles.list}>
      <AccountSection user={user} />
      <AppearanceSection />
      <LanguageSection />
      <NotificationsSection />
      <PreferencesSection />
      <HelpSection onSendFeedback={onSendFeedback} />
      <DeveloperSection />
      <Button
        variant="outline"
        title={t('settings.deleteAccount')}
        onPress={onDeleteAccount}
        style={{ borderColor: colors.text.error }}
        textStyle={{ color: colors.text.error }}
        accessibilityLabel="Delete Account"
        testID="settings-delete-account-button"
      />
    </View>
  );
}

function LanguageSection() {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const { language, supported, setLanguage } = useLanguage();
  const choose = (code: LanguageCode) =>
    setLanguage(code).catch(() => showAlert(t('common.errorTitle'), t('errors.generic')));

  return (
    <Section title={t('language.title')} isChoice>
      {supported.map(({ code, nativeName, englishName }) => (
        <PressableRow
          key={code}
          onPress={() => void choose(code)}
          accessibilityRole="radio"
          aria-checked={code === language}
          accessibilityLabel={englishName}
          testID={`settings-language-${code}`}
        >
          <RowLabel label={nativeName} />
          {code === language && <Ionicons name="checkmark" size={20} color={colors.primary} />}
        </PressableRow>
      ))}
    </Section>
  );
}

/** Once refused, the permission can only be given in the system's settings. */
function NotificationsSection() {
  const { t } = useTranslation();
  const [isDenied, setIsDenied] = useState(false);
  useEffect(() => {
    void getNotificationPermissionStatus().then(({ status }) => setIsDenied(status === 'denied'));
  }, []);
  if (!isDenied) return null;

  return (
    <Section title={t('settings.notifications')}>
      <LinkRow
        icon="notifications-outline"
        label={t('settings.pushNotifications')}
        onPress={() => void links.openAppSettings().catch(tellNotOpened)}
        accessibilityLabel="Enable push notifications in device settings"
        testID="settings-notifications-row"
      />
    </Section>
  );
}

function PreferencesSection() {
  const { t } = useTranslation();
  const [vibrates, setVibrates] = useState(haptics.isEnabled);
  return (
    <Section title={t('settings.preferences')}>
      <SettingRow
        label={t('settings.vibrations')}
        description={t('settings.vibrationsDescription')}
        value={vibrates}
        onValueChange={(on) => {
          setVibrates(on);
          haptics.setEnabled(on);
        }}
      />
    </Section>
  );
}

function HelpSection({ onSendFeedback }: Pick<SettingsTabProps, 'onSendFeedback'>) {
  const { t } = useTranslation();
  const { language } = useLanguage();
  return (
    <Section title={t('settings.helpAndSupport')}>
      <LinkRow
        icon="chatbubble-outline"
        label={t('settings.sendFeedback')}
        onPress={onSendFeedback}
        accessibilityLabel="Send Feedback"
        testID="settings-send-feedback-link"
      />
      <LinkRow
        icon="document-text-outline"
        label={t('settings.termsOfService')}
        onPress={() => openLegalPage(getTermsUrl(language))}
        accessibilityRole="link"
        accessibilityLabel="Terms of Service"
        testID="settings-terms-link"
      />
      <LinkRow
        icon="shield-outline"
        label={t('settings.privacyPolicy')}
        onPress={() => openLegalPage(getPrivacyUrl(language))}
        accessibilityRole="link"
        accessibilityLabel="Privacy Policy"
        testID="settings-privacy-link"
      />
    </Section>
  );
}

const openLegalPage = (url: string) => void webBrowser.open(url).catch(tellNotOpened);

function tellNotOpened(error: unknown): void {
  logger.error('Failed to open URL:', error);
  toastHost.show({ type: 'error', text1: 'Failed to open link', position: 'bottom' });
}

const styles = StyleSheet.create({
  list: { gap: SPACING.xl },
});
