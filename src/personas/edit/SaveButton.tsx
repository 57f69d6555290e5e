import { StyleSheet } from 'react-native';

import { useTranslation } from '@/i18n/translator';
import { Button } from '@/ui/Button';

interface SaveButtonProps {
  isSaving: boolean;
  onPress: () => Promise<void>;
  testID?: string;
}

export function SaveButton({ isSaving, onPress, testID }: SaveButtonProps) {
  const { t } = useTranslation();
  return (
    <Button
      title={t('common.saveChanges')}
      busy={isSaving}
      onPress={() => void onPress()}
      style={isSaving && styles.saving}
      accessibilityLabel={t('profile.saveChangesLabel')}
      testID={testID}
    />
  );
}

const styles = StyleSheet.create({
  saving: { opacity: 0.6 },
});
