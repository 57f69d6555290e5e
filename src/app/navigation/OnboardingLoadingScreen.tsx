import { ActivityIndicator, StyleSheet, View } from 'react-native';

import { SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';

export function OnboardingLoadingScreen() {
  const { colors } = useTheme();
  return (
    <View style={[styles.screen, { backgroundColor: colors.background.primary }]}>
      <ActivityIndicator size="large" color={colors.primary} />
      <Text style={[styles.text, { color: colors.text.secondary }]}>Loading...</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: SPACING.lg },
  text: { fontFamily: 'DMSans-Regular', fontSize: 16 },
});
