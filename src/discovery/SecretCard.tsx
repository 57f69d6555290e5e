import Ionicons from '@expo/vector-icons/Ionicons';
import type { ComponentProps } from 'react';
import { StyleSheet, View } from 'react-native';

import { COLORS } from '@/ui/colors';
import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

interface SecretCardProps {
  secret: { content: string };
  icon?: ComponentProps<typeof Ionicons>['name'];
}

export function SecretCard({ secret, icon = 'lock-open' }: SecretCardProps) {
  const { colors } = useTheme();
  const content = secret.content.trim();
  return (
    <View
      style={[styles.card, { backgroundColor: colors.surface, borderColor: colors.border.light }]}
      accessible
      accessibilityLabel={content}
    >
      <View style={styles.badge}>
        <Ionicons name={icon} size={16} color={colors.primary} />
      </View>
      <Text style={[styles.content, { color: colors.text.primary }]}>{content}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACING.md,
    padding: SPACING.md,
    borderWidth: 1,
    borderRadius: BORDER_RADIUS.md,
  },
  badge: {
    alignSelf: 'flex-start',
    width: 32,
    height: 32,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: BORDER_RADIUS.round,
    backgroundColor: `${COLORS.primary}26`,
  },
  content: { ...TYPOGRAPHY.body, flex: 1 },
});
