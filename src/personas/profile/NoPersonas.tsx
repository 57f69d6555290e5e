import { StyleSheet, View } from 'react-native';

import { useTranslation } from '@/i18n/translator';
import { Button } from '@/ui/Button';
import { OptimizedImage } from '@/ui/OptimizedImage';
import { SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

export function NoPersonas({ onCreate }: { onCreate: () => void }) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  return (
    <View style={styles.area} testID="profile-empty-state">
      <OptimizedImage
        source={require('@assets/illustrations/empty-states/no-personas.png')}
        style={styles.picture}
        accessibilityLabel="No personas illustration"
      />
      <Text style={[styles.title, { color: colors.text.primary }]}>
        {t('profile.noPersonasYet')}
      </Text>
      <Button
        variant="gradient"
        title={t('profile.createFirstPersona')}
        onPress={onCreate}
        accessibilityLabel="Create your first persona"
        accessibilityHint="Opens persona creator to set up your profile"
        testID="profile-create-persona-button"
      />
    </View>
  );
}

const styles = StyleSheet.create({
  area: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: SPACING.lg },
  picture: { width: 160, height: 160 },
  title: { ...TYPOGRAPHY.headline, textAlign: 'center' },
});
