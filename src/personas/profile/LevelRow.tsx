import { LinearGradient } from 'expo-linear-gradient';
import { Pressable, StyleSheet, View } from 'react-native';

import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';

interface Props {
  level: number;
  percent?: number;
  onPress?: () => void;
}

export function LevelRow({ level, percent = 0, onPress }: Props) {
  const { colors } = useTheme();
  const gradient = { colors: colors.primaryGradient, start: { x: 0, y: 0 }, end: { x: 1, y: 0 } };
  return (
    <Pressable
      onPress={onPress}
      style={({ pressed }) => [styles.row, pressed && styles.pressed]}
      hitSlop={SPACING.sm}
      accessibilityRole="button"
      accessibilityLabel={`Level ${level}`}
      accessibilityHint="Tap to see your level progress"
      testID="profile-level-badge"
    >
      <LinearGradient {...gradient} style={styles.pill}>
        <Text style={[styles.level, { color: colors.white }]}>Lvl {level}</Text>
      </LinearGradient>
      <View style={[styles.track, { backgroundColor: colors.border.dark }]}>
        <LinearGradient
          {...gradient}
          style={[styles.fill, { width: `${Math.max(0, Math.min(100, percent))}%` }]}
          testID="profile-xp-fill"
        />
      </View>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: SPACING.sm },
  pressed: { opacity: 0.7 },
  pill: { paddingVertical: 3, paddingHorizontal: 10, borderRadius: BORDER_RADIUS.round },
  level: { fontFamily: 'DMSans-Bold', fontSize: 13 },
  track: { flex: 1, height: 6, borderRadius: BORDER_RADIUS.round, overflow: 'hidden' },
  fill: { height: '100%', borderRadius: BORDER_RADIUS.round },
});
