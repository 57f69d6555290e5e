import { ActivityIndicator, StyleSheet } from 'react-native';

import { useTheme } from '@/ui/ThemeProvider';

export function Loading() {
  const { colors } = useTheme();
  return (
    <ActivityIndicator
      style={styles.fill}
      size="large"
      color={colors.primary}
      testID="chat-loading"
    />
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
});
