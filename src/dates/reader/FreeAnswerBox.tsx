/*
 * Lets the user write an answer of their own instead of picking a choice. The text is held by the
 * parent: each change is cut to the limit, handed up through onChangeText and comes back as
 * `text`. Sending and cancelling are mere signals, so the parent decides what is sent and when the
 * box closes.
 */
import { Pressable, StyleSheet, View } from 'react-native';

import { cutText } from '@/core/cutText';
import { useTranslation } from '@/i18n/translator';
import { Button } from '@/ui/Button';
import { DirectionalIcon } from '@/ui/DirectionalIcon';
import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { TextInput } from '@/ui/TextInput';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

import { useChoiceLook } from './ChoiceButton';

/**
 * Compared with `text.length`, which counts UTF-16 units and not visible characters: a single 👍
 * moves the counter from 0/500 to 2/500.
 */
const MAX_LENGTH = 500;

interface FreeAnswerBoxProps {
  text: string;
  onChangeText: (text: string) => void;
  /**
   * Gets no text, so the parent has to send the copy it holds. That copy isn't trimmed here.
   */
  onSend: () => void;
  onCancel: () => void;
}

export function FreeAnswerBox({ text, onChangeText, onSend, onCancel }: FreeAnswerBoxProps) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const { box, ink } = useChoiceLook();
  // Blanks and line breaks alone don't make an answer. Two spaces and a line break show 3/500 in
  // the counter, yet Send stays disabled.
  const isEmpty = text.trim() === '';

  return (
    <View style={[box, styles.box]} testID="date-choice-custom-input">
      <TextInput
        value={text}
        onChangeText={(typed) => onChangeText(cutText(typed, MAX_LENGTH))}
        multiline
        autoFocus
        placeholder={t('date.typeYourResponse')}
        placeholderTextColor={colors.placeholder}
        style={[styles.field, { color: ink }]}
        accessibilityLabel={t('date.typeYourResponse')}
        testID="date-choice-custom-text-input"
      />
      <View style={styles.footer}>
        <Text style={[styles.counter, { color: colors.text.secondary }]}>
          {`${text.length}/${MAX_LENGTH}`}
        </Text>
        <Button
          variant="plain"
          size="small"
          title={t('common.cancel')}
          onPress={onCancel}
          accessibilityLabel="Cancel"
          testID="date-choice-custom-cancel"
        />
        <Pressable
          onPress={onSend}
          disabled={isEmpty}
          style={[styles.send, { backgroundColor: colors.primary }, isEmpty && styles.disabled]}
          accessibilityRole="button"
          accessibilityLabel="Send"
          testID="date-choice-custom-send"
        >
          <DirectionalIcon name="send" size={16} color={colors.white} />
        </Pressable>
      </View>
    </View>
  );
}

/**
 * The field starts at a height of 72, grows with the text up to 144 and scrolls inside itself from
 * there, so the footer with its buttons is pushed down by 72 at most.
 */
const styles = StyleSheet.create({
  box: { gap: SPACING.sm, paddingBottom: SPACING.md },
  field: {
    ...TYPOGRAPHY.lead,
    minHeight: 72,
    maxHeight: 144,
    padding: 0,
    verticalAlign: 'top',
    // The caret shows the focus.
    outlineStyle: 'solid',
    outlineWidth: 0,
  },
  footer: { flexDirection: 'row', alignItems: 'center', gap: SPACING.xs },
  counter: { ...TYPOGRAPHY.caption, flex: 1 },
  send: {
    width: 44,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: BORDER_RADIUS.round,
  },
  disabled: { opacity: 0.4 },
});
