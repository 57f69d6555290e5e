import Ionicons from '@expo/vector-icons/Ionicons';
import { Children, type ComponentProps, type ReactNode } from 'react';
import { Pressable, StyleSheet, View, type PressableProps } from 'react-native';

import { DirectionalIcon } from '@/ui/DirectionalIcon';
import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { Switch } from '@/ui/Switch';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

interface SectionProps {
  title: string;
  isChoice?: boolean;
  /** The rows of its card, which it keeps apart. */
  children: ReactNode;
}

export function Section({ title, isChoice, children }: SectionProps) {
  const { colors } = useTheme();
  const line = { borderColor: colors.border.dark };
  return (
    <View style={styles.section}>
      <Text style={[styles.title, { color: colors.text.secondary }]} accessibilityRole="header">
        {title}
      </Text>
      <View
        style={[styles.card, line, { backgroundColor: colors.surface }]}
        {...(isChoice && { accessibilityRole: 'radiogroup', accessibilityLabel: title })}
      >
        {Children.map(children, (row, at) => (
          <View style={at > 0 && [styles.separated, line]}>{row}</View>
        ))}
      </View>
    </View>
  );
}

export function PressableRow(props: PressableProps) {
  return (
    <Pressable
      accessibilityRole="button"
      {...props}
      style={({ pressed }) => [styles.row, pressed && styles.pressed]}
    />
  );
}

export function RowLabel({ label, description }: { label: string; description?: string }) {
  const { colors } = useTheme();
  return (
    <View style={styles.label}>
      <Text style={[TYPOGRAPHY.body, { color: colors.text.primary }]} selectable={false}>
        {label}
      </Text>
      {description && (
        <Text style={[TYPOGRAPHY.caption, { color: colors.text.secondary }]}>{description}</Text>
      )}
    </View>
  );
}

interface InfoRowProps {
  label: string;
  value: string;
  onPress?: () => void;
  testID: string;
}

export function InfoRow({ label, value, onPress, testID }: InfoRowProps) {
  const { colors } = useTheme();
  const row = { accessible: true, accessibilityLabel: `${label}: ${value}`, testID };
  const texts = (
    <>
      <RowLabel label={label} />
      <Text style={[styles.value, { color: colors.text.secondary }]} selectable={!onPress}>
        {value}
      </Text>
    </>
  );
  return onPress ? (
    <PressableRow {...row} accessibilityRole="text" onPress={onPress}>
      {texts}
    </PressableRow>
  ) : (
    <View {...row} style={styles.row}>
      {texts}
    </View>
  );
}

interface SettingRowProps {
  label: string;
  description: string;
  value: boolean;
  onValueChange: (value: boolean) => void;
  testID?: string;
}

export function SettingRow({ label, description, ...control }: SettingRowProps) {
  return (
    <View style={styles.row}>
      <RowLabel label={label} description={description} />
      <Switch {...control} accessibilityLabel={label} />
    </View>
  );
}

interface LinkRowProps extends PressableProps {
  icon: ComponentProps<typeof Ionicons>['name'];
  label: string;
}

export function LinkRow({ icon, label, ...row }: LinkRowProps) {
  const { colors } = useTheme();
  return (
    <PressableRow {...row}>
      <Ionicons name={icon} size={20} color={colors.text.secondary} />
      <RowLabel label={label} />
      <DirectionalIcon name="chevron-forward" size={18} color={colors.text.tertiary} />
    </PressableRow>
  );
}

const styles = StyleSheet.create({
  section: { gap: SPACING.sm },
  title: { ...TYPOGRAPHY.label, paddingHorizontal: SPACING.lg, textTransform: 'uppercase' },
  card: { borderWidth: StyleSheet.hairlineWidth, borderRadius: BORDER_RADIUS.lg },
  separated: { borderTopWidth: StyleSheet.hairlineWidth },
  row: {
    flexGrow: 1,
    flexShrink: 1,
    minHeight: 50,
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACING.md,
    paddingVertical: SPACING.md,
    paddingHorizontal: SPACING.lg,
  },
  pressed: { opacity: 0.7 },
  label: { flexGrow: 1, flexShrink: 1, alignItems: 'flex-start' },
  value: { ...TYPOGRAPHY.body, maxWidth: '65%' },
});
