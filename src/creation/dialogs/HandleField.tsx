/*
 * A text field for a creator handle, with an "@" in front that is not part of the value. The
 * caller owns the text: what is typed is cleaned, passed to `onChange` and shown again through
 * `value`. Only the focus is kept here, to colour the border.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { LeftToRight } from '@/ui/layoutDirection';
import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { TextInput } from '@/ui/TextInput';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

import { USERNAME_MAX_LENGTH } from '../usernames';

interface HandleFieldProps {
  /**
   * Shown as given; only typed text is cleaned, so ` Red Fox` arrives at `onChange` as `redfox`.
   * The length limit applies to the input's text before white space is taken out.
   */
  value: string;
  /** Gets the text in lower case and without white space. */
  onChange: (handle: string) => void;
  /**
   * When false, the input takes no typing and the whole field is dimmed.
   */
  editable: boolean;
  placeholder: string;
  testID: string;
}

/** A handle is Latin, so its "@" stays on the left in every language. */
export function HandleField({ onChange, ...input }: HandleFieldProps) {
  const { colors } = useTheme();
  const [isFocused, setIsFocused] = useState(false);
  return (
    <LeftToRight
      style={[
        styles.field,
        {
          backgroundColor: colors.inputBg,
          borderColor: isFocused ? colors.primary : colors.border.dark,
        },
        !input.editable && styles.locked,
      ]}
    >
      <Text style={[TYPOGRAPHY.subheading, { color: colors.text.secondary }]} aria-hidden>
        @
      </Text>
      <TextInput
        {...input}
        onChangeText={(text) => onChange(text.toLowerCase().replace(/\s/g, ''))}
        onFocus={() => setIsFocused(true)}
        onBlur={() => setIsFocused(false)}
        maxLength={USERNAME_MAX_LENGTH}
        autoCapitalize="none"
        autoCorrect={false}
        spellCheck={false}
        placeholderTextColor={colors.placeholder}
        style={[styles.input, { color: colors.text.primary }]}
        accessibilityLabel="Creator handle"
        accessibilityHint="Lowercase letters, numbers, dot, underscore, hyphen. 3 to 20 characters."
      />
    </LeftToRight>
  );
}

/**
 * `minWidth: 0` lets the input shrink beside the "@", and the zero outline hides the browser's own
 * focus ring, since the border already shows focus.
 */
const styles = StyleSheet.create({
  field: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACING.xs,
    paddingHorizontal: SPACING.md,
    borderWidth: 1,
    borderRadius: BORDER_RADIUS.md,
  },
  locked: { opacity: 0.6 },
  input: {
    flex: 1,
    minWidth: 0,
    minHeight: 48,
    fontFamily: 'DMSans-Regular',
    fontSize: 16,
    outlineStyle: 'solid',
    outlineWidth: 0,
  },
});
