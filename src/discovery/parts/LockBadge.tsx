import Ionicons from '@expo/vector-icons/Ionicons';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';

import { OVERLAY_COLORS } from '@/ui/colors';
import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';

interface LockBadgeProps {
  text: string;
  /** With it, the text is a price. */
  gemColor?: string;
  style?: StyleProp<ViewStyle>;
}

/** What it takes to open a locked photo. */
export function LockBadge({ text, gemColor, style }: LockBadgeProps) {
  return (
    <View style={[styles.badge, style]}>
      {!!gemColor && <Ionicons name="diamond" size={12} color={gemColor} />}
      <Text style={styles.text}>{text}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  badge: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACING.xs,
    paddingHorizontal: SPACING.sm,
    paddingVertical: SPACING.xs,
    borderRadius: BORDER_RADIUS.md,
    backgroundColor: OVERLAY_COLORS.levelBadge,
  },
  text: { fontFamily: 'DMSans-Bold', fontSize: 12, color: OVERLAY_COLORS.text },
});
