/*
 * Supplies the parts that the persona's questions are made of: a labelled block, a note, text
 * fields and chips. None of them keeps an answer: values and handlers come from the caller. The
 * fields and the chip spread the caller's props first and set their own after them, so what is
 * fixed here can't be overridden by accident.
 */
import type { ReactNode } from 'react';
import { Pressable, StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';

import { AnswerField } from '@/ui/AnswerField';
import { COLORS } from '@/ui/colors';
import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import type { TextInputProps } from '@/ui/TextInput';
import { TYPOGRAPHY } from '@/ui/typography';

/**
 * Both the limit of a long answer and the second number of its counter.
 */
const MAX_TEXT_LENGTH = 500;

interface QuestionProps {
  label: string;
  /**
   * Adds the star and checks nothing.
   */
  isRequired?: boolean;
  children: ReactNode;
}

export function Question({ label, isRequired, children }: QuestionProps) {
  return (
    <View style={styles.question}>
      <Text style={styles.label}>
        {label}
        {isRequired && <Text style={styles.required}> *</Text>}
      </Text>
      {children}
    </View>
  );
}

export const Note = ({ children }: { children: string }) => (
  <Text style={styles.note}>{children}</Text>
);

export const ShortAnswer = (field: TextInputProps) => (
  <AnswerField {...field} style={styles.input} />
);

/**
 * The type insists on value because the counter reads its length: 'hello' shows 5/500. It counts
 * UTF-16 units, so an emoji can count as two or more.
 */
export function LongAnswer(field: TextInputProps & { value: string }) {
  return (
    <>
      <AnswerField
        {...field}
        multiline
        numberOfLines={3}
        maxLength={MAX_TEXT_LENGTH}
        style={[styles.input, styles.lines]}
      />
      <Text style={[styles.note, styles.counter]}>
        {field.value.length}/{MAX_TEXT_LENGTH}
      </Text>
    </>
  );
}

export const Chips = ({ children }: { children: ReactNode }) => (
  <View style={styles.chips}>{children}</View>
);

interface ChipProps {
  title: string;
  isSelected: boolean;
  onPress: () => void;
  /**
   * Comes last in the list of styles, so it wins over the chip's own, as the width of the signs
   * does.
   */
  style?: StyleProp<ViewStyle>;
  accessibilityLabel: string;
  accessibilityHint?: string;
  testID: string;
}

/**
 * What a press means is up to onPress, so the same chip serves single and multiple choice. A long
 * title stays on one line and shrinks to 0.7 of its size at the least, from 13 to 9.1.
 */
export function Chip({ title, isSelected, style, ...rest }: ChipProps) {
  return (
    <Pressable
      {...rest}
      style={[styles.chip, isSelected && styles.selected, style]}
      accessibilityRole="checkbox"
      aria-checked={isSelected}
    >
      <Text
        style={[styles.chipTitle, isSelected && styles.selectedTitle]}
        numberOfLines={1}
        adjustsFontSizeToFit
        minimumFontScale={0.7}
      >
        {title}
      </Text>
    </Pressable>
  );
}

/**
 * The counter's negative margin takes back part of the gap that Question puts between its
 * children.
 */
const styles = StyleSheet.create({
  question: { gap: SPACING.sm },
  label: { ...TYPOGRAPHY.label, color: COLORS.text.primary },
  required: { color: COLORS.status.error },
  note: { ...TYPOGRAPHY.caption, color: COLORS.text.secondary },
  input: { ...TYPOGRAPHY.body, paddingVertical: SPACING.md },
  lines: { minHeight: 90, textAlignVertical: 'top' },
  counter: { alignSelf: 'flex-end', marginTop: -SPACING.xs },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: 6 },
  chip: {
    flexGrow: 1,
    minHeight: 44,
    justifyContent: 'center',
    paddingHorizontal: SPACING.xs,
    borderRadius: BORDER_RADIUS.md,
    backgroundColor: COLORS.background.secondary,
  },
  selected: { backgroundColor: COLORS.primary },
  chipTitle: { ...TYPOGRAPHY.label, fontSize: 13, textAlign: 'center', color: COLORS.text.primary },
  selectedTitle: { color: COLORS.white },
});
