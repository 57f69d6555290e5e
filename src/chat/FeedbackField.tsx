import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { cutText } from '@/core/cutText';
import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { TextInput, type TextInputProps } from '@/ui/TextInput';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

/** What the server takes of any feedback. */
const MAX_LENGTH = 500;

interface FeedbackFieldProps extends Pick<
  TextInputProps,
  'placeholder' | 'editable' | 'accessibilityLabel' | 'testID'
> {
  value: string;
  onChangeText: (text: string) => void;
  counterSeparator?: string;
}

/** The text of a feedback, with its counter. */
export function FeedbackField({
  onChangeText,
  counterSeparator = ' / ',
  ...field
}: FeedbackFieldProps) {
  const { colors } = useTheme();
  const [isFocused, setIsFocused] = useState(false);
  return (
    <View style={[styles.box, { borderColor: isFocused ? colors.primary : colors.border.dark }]}>
      <TextInput
        {...field}
        onChangeText={(text) => onChangeText(cutText(text, MAX_LENGTH))}
        onFocus={() => setIsFocused(true)}
        onBlur={() => setIsFocused(false)}
        maxLength={MAX_LENGTH}
        multiline
        placeholderTextColor={colors.placeholder}
        style={[styles.field, { color: colors.text.primary }]}
      />
      <Text style={[styles.counter, { color: colors.text.secondary }]}>
        {`${field.value.length}${counterSeparator}${MAX_LENGTH}`}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  box: { alignSelf: 'stretch', borderWidth: 1, borderRadius: BORDER_RADIUS.md },
  field: {
    ...TYPOGRAPHY.body,
    minHeight: 114,
    maxHeight: 174,
    padding: SPACING.md,
    textAlignVertical: 'top',
    // The box shows the focus.
    outlineStyle: 'solid',
    outlineWidth: 0,
  },
  counter: {
    ...TYPOGRAPHY.caption,
    alignSelf: 'flex-end',
    marginEnd: SPACING.md,
    marginBottom: SPACING.sm,
    fontVariant: ['tabular-nums'],
  },
});
