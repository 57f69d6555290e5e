import { StyleSheet, View, type ViewProps } from 'react-native';

import { BORDER_RADIUS } from '@/ui/scales';
import { useTheme } from '@/ui/ThemeProvider';

export function Panel({ style, ...rest }: ViewProps) {
  const { colors } = useTheme();
  const look = { backgroundColor: colors.surface, borderColor: colors.border.medium };
  return <View {...rest} style={[styles.panel, look, style]} />;
}

const styles = StyleSheet.create({
  panel: { borderWidth: 1, borderRadius: BORDER_RADIUS.lg },
});
