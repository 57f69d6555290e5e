/*
 * Draws one row of the action menu: an optional divider, an icon and a text that can be pressed.
 * Whether onPress is given decides the whole look, so callers switch an entry off by leaving it
 * out.
 */
import Ionicons from '@expo/vector-icons/Ionicons';
import type { ComponentProps, ReactElement } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import { SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

import { barStyles } from './barStyles';

interface MenuEntryProps {
  /**
   * A name is drawn as an Ionicon in the entry's colour. An element, like a spinner or an emoji,
   * is drawn as it is and keeps its own.
   */
  icon: ComponentProps<typeof Ionicons>['name'] | ReactElement;
  text: string;
  /**
   * For screen readers, and the same as the text when left out.
   */
  label?: string;
  /** Without it the entry is inert, and looks so. */
  onPress?: () => void;
  isMuted?: boolean;
  /**
   * Leaves out the divider, which otherwise lies above the entry.
   */
  isFirst?: boolean;
}

export function MenuEntry({ icon, text, label = text, onPress, isMuted, isFirst }: MenuEntryProps) {
  const { colors } = useTheme();
  // Muted matters just for an entry that can be pressed: it gets the secondary colour and isn't
  // dimmed. An inert one is tertiary either way.
  const ink = onPress ? colors.text[isMuted ? 'secondary' : 'primary'] : colors.text.tertiary;
  return (
    <>
      {!isFirst && <View style={[styles.divider, { backgroundColor: colors.border.medium }]} />}
      <Pressable
        style={({ pressed }) => [styles.entry, (pressed || !onPress) && barStyles.dimmed]}
        disabled={!onPress}
        onPress={onPress}
        accessibilityRole="button"
        accessibilityLabel={label}
      >
        <View style={styles.icon}>
          {typeof icon === 'string' ? (
            <Ionicons name={icon} size={20} color={onPress ? colors.primary : ink} />
          ) : (
            icon
          )}
        </View>
        <Text style={[styles.text, { color: ink }]}>{text}</Text>
      </Pressable>
    </>
  );
}

const styles = StyleSheet.create({
  divider: { height: 1, marginHorizontal: SPACING.lg },
  entry: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACING.md,
    paddingHorizontal: SPACING.lg,
    paddingVertical: 14,
  },
  icon: { minWidth: 24, alignItems: 'center' },
  text: { ...TYPOGRAPHY.lead, flex: 1 },
});
