import Ionicons from '@expo/vector-icons/Ionicons';
import type { ReactNode } from 'react';
import { Keyboard, Pressable, StyleSheet, View } from 'react-native';

import { useTranslation } from '@/i18n/translator';
import { AVAILABLE_GENDERS, GENDER_LABEL_KEYS } from '@/onboarding/constants';
import type { Gender } from '@/onboarding/types';
import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

export function Field({ label, children }: { label: string; children: ReactNode }) {
  const { colors } = useTheme();
  return (
    <View style={styles.field}>
      <Text style={[TYPOGRAPHY.label, { color: colors.text.secondary }]}>{label}</Text>
      {children}
    </View>
  );
}

interface PickerButtonProps {
  text: string;
  /** Beside the text. */
  badge?: ReactNode;
  isLocked?: boolean;
  onPress: () => void;
  accessibilityLabel: string;
  accessibilityHint?: string;
}

/** Shows a value that is chosen in a sheet. */
export function PickerButton({ text, badge, isLocked, onPress, ...spoken }: PickerButtonProps) {
  const { colors } = useTheme();
  return (
    <Pressable
      {...spoken}
      style={({ pressed }) => [
        styles.box,
        styles.picker,
        { backgroundColor: colors.inputBg, borderColor: colors.border.medium },
        (pressed || isLocked) && styles.dimmed,
      ]}
      onPress={() => {
        Keyboard.dismiss();
        onPress();
      }}
      accessibilityRole="button"
    >
      <View style={styles.value}>
        <Text style={[TYPOGRAPHY.lead, { color: colors.text.primary }]}>{text}</Text>
        {badge}
      </View>
      <Ionicons
        name={isLocked ? 'lock-closed' : 'caret-down'}
        size={16}
        color={colors.text.secondary}
      />
    </Pressable>
  );
}

interface GenderChoicesProps {
  label: string;
  isChosen: (gender: Gender) => boolean;
  onPress: (gender: Gender) => void;
  /** For a screen reader, like `hint`. */
  describe: (gender: Gender) => string;
  hint?: string;
}

export function GenderChoices({ label, isChosen, onPress, describe, hint }: GenderChoicesProps) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const chosen = { backgroundColor: colors.primary, borderColor: colors.primary };
  const open = { backgroundColor: colors.inputBg, borderColor: colors.border.medium };
  return (
    <Field label={label}>
      <View style={styles.choices}>
        {AVAILABLE_GENDERS.map((gender) => (
          <Pressable
            key={gender}
            style={[styles.box, styles.choice, isChosen(gender) ? chosen : open]}
            onPress={() => onPress(gender)}
            accessibilityRole="button"
            aria-selected={isChosen(gender)}
            accessibilityLabel={describe(gender)}
            accessibilityHint={hint}
          >
            <Text
              style={[
                styles.gender,
                { color: isChosen(gender) ? colors.white : colors.text.primary },
              ]}
              numberOfLines={1}
              adjustsFontSizeToFit
            >
              {t(GENDER_LABEL_KEYS[gender])}
            </Text>
          </Pressable>
        ))}
      </View>
    </Field>
  );
}

const styles = StyleSheet.create({
  field: { gap: SPACING.sm },
  box: { minHeight: 50, alignItems: 'center', borderWidth: 1.5, borderRadius: BORDER_RADIUS.lg },
  picker: {
    flexDirection: 'row',
    gap: SPACING.sm,
    paddingVertical: SPACING.sm,
    paddingHorizontal: SPACING.lg,
  },
  value: { flex: 1, flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: SPACING.sm },
  dimmed: { opacity: 0.6 },
  choices: { flexDirection: 'row', gap: SPACING.sm },
  choice: { flex: 1, justifyContent: 'center', padding: SPACING.xs },
  gender: { ...TYPOGRAPHY.label, textAlign: 'center' },
});
