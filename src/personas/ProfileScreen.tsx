import { useNavigation } from '@react-navigation/native';
import { StyleSheet, View } from 'react-native';

import { useAuth } from '@/account/AuthProvider';
import { useTranslation } from '@/i18n/translator';
import { GradientButton } from '@/ui/GradientButton';
import { SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

export function ProfileScreen() {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const { user } = useAuth();
  const navigation = useNavigation();
  return (
    <View style={styles.screen}>
      <Text style={[TYPOGRAPHY.headline, { color: colors.text.primary }]}>{user?.name}</Text>
      <Text style={[TYPOGRAPHY.body, { color: colors.text.secondary }]}>{user?.email}</Text>
      <GradientButton
        title={t('settings.title')}
        onPress={() => navigation.navigate('Settings')}
        testID="profile-settings-button"
      />
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: SPACING.lg },
});
