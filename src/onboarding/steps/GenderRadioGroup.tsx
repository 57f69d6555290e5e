/*
 * Draws the given genders as a list of radio buttons. It keeps no selection of its own: a press
 * goes out through `onSelect`, and the mark moves only when the parent passes back a new
 * `selectedGender`.
 */
import { Pressable, StyleSheet, View } from 'react-native';

import { useTranslation } from '@/i18n/translator';
import { impactLight } from '@/ui/haptics';
import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';

import { AVAILABLE_GENDERS, GENDER_LABEL_KEYS } from '../constants';
import type { Gender } from '../types';

/**
 * Typed as a full record, so a gender added to the type does not compile until it has a label
 * here.
 */
const GENDER_ACCESSIBILITY_LABELS: Record<Gender, string> = {
  male: 'Male',
  female: 'Female',
  'non-binary': 'Non-binary',
};

interface GenderRadioGroupProps {
  /**
   * Null before any choice is made; no option is marked then.
   */
  selectedGender: Gender | null;
  onSelect: (gender: Gender) => void;
  /** In the order in which they show. */
  genders?: readonly Gender[];
}

/**
 * Without `genders` the options come from `AVAILABLE_GENDERS`, in its own order. Each gender
 * serves as the React key of its option, so a list must not hold the same one twice.
 */
export function GenderRadioGroup({
  selectedGender,
  onSelect,
  genders = AVAILABLE_GENDERS,
}: GenderRadioGroupProps) {
  const { t } = useTranslation();
  const { colors } = useTheme();

  return (
    <View style={styles.list} accessibilityRole="radiogroup">
      {genders.map((gender) => {
        const isSelected = gender === selectedGender;
        // Colours the border of the whole option. The small circle inside shares the selected
        // colour but rests in a different one.
        const color = isSelected ? colors.primary : colors.border.medium;
        return (
          <Pressable
            key={gender}
            style={({ pressed }) => [
              styles.option,
              { backgroundColor: colors.surface, borderColor: color },
              pressed && styles.pressed,
            ]}
            onPress={() => {
              // Not awaited, so the selection does not wait for the haptic tap. Pressing the
              // option that is already selected runs both calls again with the same value.
              void impactLight();
              onSelect(gender);
            }}
            accessibilityRole="radio"
            aria-checked={isSelected}
            accessibilityLabel={GENDER_ACCESSIBILITY_LABELS[gender]}
            testID={`onboarding-gender-${gender}-radio`}
          >
            <View
              style={[
                styles.circle,
                { borderColor: isSelected ? colors.primary : colors.text.tertiary },
              ]}
            >
              {isSelected && <View style={[styles.dot, { backgroundColor: colors.primary }]} />}
            </View>
            <Text style={[styles.label, { color: colors.text.primary }]}>
              {t(GENDER_LABEL_KEYS[gender])}
            </Text>
          </Pressable>
        );
      })}
    </View>
  );
}

/**
 * The circle's 24 points include its 2-point border, which leaves 20 inside; the 12-point dot,
 * centred there, has 4 points of space on each side.
 */
const styles = StyleSheet.create({
  list: { gap: SPACING.md },
  option: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACING.lg,
    padding: SPACING.lg,
    borderWidth: 1.5,
    borderRadius: BORDER_RADIUS.lg,
  },
  pressed: { opacity: 0.8 },
  circle: {
    width: 24,
    height: 24,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 2,
    borderRadius: BORDER_RADIUS.round,
  },
  dot: { width: 12, height: 12, borderRadius: BORDER_RADIUS.round },
  label: { flex: 1, fontFamily: 'DMSans-Medium', fontSize: 17 },
});
