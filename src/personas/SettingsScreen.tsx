import { useState } from 'react';
import { ActivityIndicator, ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { FeedbackBottomSheet } from '@/chat/FeedbackBottomSheet';
import type { RootStackParamList } from '@/core/navigation.types';
import { useTranslation } from '@/i18n/translator';
import { keyboard } from '@/platform/keyboard';
import { Button } from '@/ui/Button';
import { SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';
import { usePayment } from '@/wallet/PaymentProvider';

import { ProfileEditTab } from './edit/ProfileEditTab';
import { SaveButton } from './edit/SaveButton';
import { DeleteAccountConfirmModal } from './settings/DeleteAccountConfirmModal';
import { SettingsHeader, type SettingsTabName } from './settings/SettingsHeader';
import { SettingsTab } from './settings/SettingsTab';
import { useAccountDeletion } from './settings/useAccountDeletion';
import { useProfileEditing } from './settings/useProfileEditing';
import { useUserAccount } from './settings/useUserAccount';

interface SettingsScreenProps {
  route: { params?: RootStackParamList['Settings'] };
}

export function SettingsScreen({ route }: SettingsScreenProps) {
  const { colors } = useTheme();
  const { bottom } = useSafeAreaInsets();
  const [tab, setTab] = useState<SettingsTabName>(route.params?.initialTab ?? 'settings');
  const [isGivingFeedback, setIsGivingFeedback] = useState(false);
  const user = useUserAccount();
  const editing = useProfileEditing();
  const deletion = useAccountDeletion();
  const gemBalance = usePayment((wallet) => wallet.gemBalance);
  const hasFooter = tab === 'profile' && editing.isDirty;

  const select = (next: SettingsTabName) => {
    if (next !== tab) editing.form.onDirtyChange(false);
    setTab(next);
  };

  return (
    // The footer keeps clear of the navigation bar itself, which the keyboard then covers.
    <keyboard.AvoidingView style={styles.screen} keyboardVerticalOffset={hasFooter ? -bottom : 0}>
      <SettingsHeader tab={tab} onSelect={select} />
      <ScrollView
        // Each tab begins at its top.
        key={tab}
        contentContainerStyle={[
          styles.column,
          styles.body,
          { paddingBottom: SPACING.xl + (hasFooter ? 0 : bottom) },
        ]}
        keyboardShouldPersistTaps="handled"
      >
        {tab === 'profile' ? (
          <ProfileBody {...editing} />
        ) : (
          <SettingsTab
            user={user}
            onDeleteAccount={deletion.handleDeleteAccount}
            onSendFeedback={() => setIsGivingFeedback(true)}
          />
        )}
      </ScrollView>
      {hasFooter && (
        <View
          style={[
            styles.footer,
            { paddingBottom: bottom + SPACING.md, borderTopColor: colors.border.medium },
          ]}
        >
          <View style={styles.column}>
            <SaveButton
              isSaving={editing.isSubmitting}
              onPress={editing.save}
              testID="settings-save-button"
            />
          </View>
        </View>
      )}
      <FeedbackBottomSheet visible={isGivingFeedback} onClose={() => setIsGivingFeedback(false)} />
      <DeleteAccountConfirmModal
        visible={deletion.isAsking}
        gemBalance={gemBalance}
        isLoading={deletion.isDeleting}
        onConfirm={() => void deletion.handleConfirmDeleteAccount()}
        onCancel={deletion.cancel}
      />
    </keyboard.AvoidingView>
  );
}

function ProfileBody(editing: ReturnType<typeof useProfileEditing>) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const { isLoading, error, persona, form, loadActivePersona } = editing;
  if (isLoading) {
    return <ActivityIndicator size="large" color={colors.primary} style={styles.notice} />;
  }
  if (error) {
    return (
      <View style={styles.notice}>
        <Text style={[styles.error, { color: colors.text.secondary }]}>{error}</Text>
        <Button
          title={t('common.tryAgain')}
          onPress={() => void loadActivePersona()}
          accessibilityLabel="Try again"
          testID="settings-retry-button"
        />
      </View>
    );
  }
  return persona && <ProfileEditTab persona={persona} {...form} hideSaveButton />;
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  column: { width: '100%', maxWidth: 600, alignSelf: 'center', paddingHorizontal: SPACING.lg },
  body: { flexGrow: 1, paddingTop: SPACING.xl },
  footer: { paddingTop: SPACING.md, borderTopWidth: 1 },
  notice: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: SPACING.lg },
  error: { ...TYPOGRAPHY.lead, textAlign: 'center' },
});
