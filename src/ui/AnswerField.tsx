/*
 * Wraps TextInput and keeps one piece of state, whether the field has the focus, to choose the
 * border's colour. The caller's style comes last in the list and can override that colour like the
 * rest.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { BORDER_RADIUS, SPACING } from './scales';
import { TextInput, type TextInputProps } from './TextInput';
import { useTheme } from './ThemeProvider';

interface AnswerFieldProps extends TextInputProps {
  hasError?: boolean;
}

/** Its border shows whether it is in use, or has something wrong in it. */
export function AnswerField({
  hasError = false,
  onFocus,
  onBlur,
  style,
  ...field
}: AnswerFieldProps) {
  const { colors } = useTheme();
  const [isFocused, setIsFocused] = useState(false);
  // The colour where nothing is wrong. An error outranks the focus, so a wrong field keeps the
  // error colour while someone types in it.
  const calmBorder = isFocused ? colors.primary : colors.border.medium;
  return (
    <TextInput
      {...field}
      style={[
        styles.field,
        {
          color: colors.text.primary,
          backgroundColor: colors.inputBg,
          borderColor: hasError ? colors.text.error : calmBorder,
        },
        style,
      ]}
      placeholderTextColor={colors.placeholder}
      onFocus={(event) => {
        // The caller's handler is taken out of the props and called from here; spread with the
        // others, it would be replaced by this one.
        setIsFocused(true);
        onFocus?.(event);
      }}
      onBlur={(event) => {
        setIsFocused(false);
        onBlur?.(event);
      }}
    />
  );
}

const styles = StyleSheet.create({
  field: {
    paddingHorizontal: SPACING.lg,
    borderWidth: 1.5,
    borderRadius: BORDER_RADIUS.lg,
    // The browser's own ring would hide the border.
    outlineStyle: 'solid',
    outlineWidth: 0,
  },
});
