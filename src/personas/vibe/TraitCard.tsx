import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';

import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

export interface TraitCardProps {
  emoji: string;
  name: string;
  percent?: number;
  message: string;
  style?: StyleProp<ViewStyle>;
}

export function TraitCard({ emoji, name, percent, message, style }: TraitCardProps) {
  const { colors } = useTheme();
  return (
    <View style={[styles.card, { backgroundColor: colors.surface }, style]}>
      <View style={styles.header}>
        <Text style={styles.emoji} aria-hidden>
          {emoji}
        </Text>
        <Text style={[styles.name, { color: colors.text.primary }]}>{name}</Text>
        {percent !== undefined && (
          <View style={[styles.badge, { backgroundColor: colors.primary }]}>
            <Text style={[TYPOGRAPHY.label, { color: colors.white }]}>{percent}%</Text>
          </View>
        )}
      </View>
      <Text style={[TYPOGRAPHY.note, { color: colors.text.secondary }]}>{message}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  card: { gap: SPACING.sm, padding: SPACING.lg, borderRadius: BORDER_RADIUS.lg },
  header: { flexDirection: 'row', alignItems: 'center', gap: SPACING.sm },
  emoji: { fontSize: 22 },
  name: { ...TYPOGRAPHY.subheading, flexGrow: 1, flexShrink: 1 },
  badge: { paddingVertical: 2, paddingHorizontal: SPACING.sm, borderRadius: BORDER_RADIUS.round },
});
