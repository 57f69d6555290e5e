/*
 * Draws the text field of the message bar, with a counter near the length limit and a cover while
 * a reply is being suggested. The text belongs to the parent: the field shows value and reports
 * changes, but drops them while the bar is busy. Most of the care goes into the maximum length,
 * which also serves to keep the keyboard open on Android.
 */
import type { ComponentRef, Ref } from 'react';
import { ActivityIndicator, Platform, StyleSheet, View } from 'react-native';

import { CONFIG } from '@/api/config';
import { useTranslation } from '@/i18n/translator';
import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { TextInput } from '@/ui/TextInput';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

import { CONTROL_SIZE } from './barStyles';

const LIMIT = CONFIG.CHAT_MESSAGE_MAX_LENGTH;
/**
 * The counter stays hidden below nine tenths of the limit. With a limit of 1000 it appears at 900
 * and turns to the warning colour at 950. Lengths are JavaScript's, so an emoji such as 💜 counts
 * as 2.
 */
const COUNT_FROM = Math.floor(LIMIT * 0.9);
const WARN_FROM = Math.floor(LIMIT * 0.95);

export type FieldHandle = ComponentRef<typeof TextInput>;

interface MessageFieldProps {
  ref: Ref<FieldHandle>;
  value: string;
  onChangeText: (text: string) => void;
  placeholder: string;
  /**
   * Blocks changes and greys the field, whatever the cause. isSending matters besides it just for
   * the keyboard on Android.
   */
  isBusy: boolean;
  isSending: boolean;
  isSuggestingReply: boolean;
}

export function MessageField({
  ref,
  value,
  onChangeText,
  placeholder,
  isBusy,
  isSending,
  isSuggestingReply,
}: MessageFieldProps) {
  // With a limit of 1000, a suggestion of 1200 gets a maxLength of 1200. Once it is cut to 1150
  // that is the new maximum, until the limit applies again. While Android keeps the keyboard, the
  // maximum is the present length, so nothing can be added, and onChangeText ignores deletions
  // too.
  const { t } = useTranslation();
  const { colors } = useTheme();
  // Android takes the keyboard from a field that isn't editable, which would be after every message.
  // There the field stays open while one is sent, and has no room.
  const keepsKeyboard = isSending && Platform.OS === 'android';

  return (
    <View style={styles.area}>
      <TextInput
        ref={ref}
        value={value}
        onChangeText={(text) => !isBusy && onChangeText(text)}
        editable={!isBusy || keepsKeyboard}
        // A longer text, like a suggestion, stays whole and can only shrink.
        maxLength={Math.max(keepsKeyboard ? 0 : LIMIT, value.length)}
        multiline
        placeholder={placeholder}
        placeholderTextColor={colors.text.secondary}
        style={[
          styles.field,
          { color: colors.text.primary, backgroundColor: colors.chat.inputBackground },
          { borderColor: colors.border.medium },
          isBusy && [styles.busy, { backgroundColor: colors.background.secondary }],
        ]}
        // A browser knows no such role, and would forget that this is a field.
        accessibilityRole={Platform.OS === 'web' ? undefined : 'text'}
        accessibilityLabel="Message input"
        accessibilityHint="Type a message to send"
        testID="chat-message-input"
      />
      {value.length >= COUNT_FROM && (
        <Text
          style={[styles.counter, { color: colors.text[toneOf(value.length)] }]}
          accessibilityLiveRegion="polite"
          testID="chat-char-counter"
        >
          {t('chat.charCount', { current: value.length, max: LIMIT })}
        </Text>
      )}
      {isSuggestingReply && (
        <View style={[styles.suggesting, { backgroundColor: colors.background.secondary }]}>
          <ActivityIndicator size="small" color={colors.primary} />
          <Text style={[styles.status, { color: colors.text.secondary }]} numberOfLines={1}>
            {t('chat.generatingSuggestion')}
          </Text>
        </View>
      )}
    </View>
  );
}

/**
 * Returns a key of colors.text. With a limit of 1000, 949 is secondary, 950 a warning, and 1000 or
 * more an error. The limit has to be tested first, as such a length also passes the warning's
 * threshold.
 */
function toneOf(length: number) {
  if (length >= LIMIT) return 'error';
  return length >= WARN_FROM ? 'warning' : 'secondary';
}

/**
 * One line needs 20 + 2 * 7 + 2 * 1 = 36 in height, and the field grows with its lines up to 100,
 * from where the text scrolls. The suggesting cover fills the area around the field and is nearly
 * opaque, so that its status can be read over the draft.
 */
const styles = StyleSheet.create({
  area: { flex: 1 },
  field: {
    ...TYPOGRAPHY.lead,
    minHeight: CONTROL_SIZE,
    maxHeight: 100,
    paddingHorizontal: 14,
    paddingVertical: 7,
    lineHeight: 20,
    borderWidth: 1,
    borderRadius: CONTROL_SIZE / 2,
    // The caret shows the focus: the browser's own ring isn't needed.
    outlineStyle: 'solid',
    outlineWidth: 0,
  },
  busy: { opacity: 0.7 },
  counter: {
    ...TYPOGRAPHY.caption,
    alignSelf: 'flex-end',
    marginEnd: SPACING.sm,
    fontVariant: ['tabular-nums'],
  },
  suggesting: {
    ...StyleSheet.absoluteFill,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: SPACING.sm,
    paddingHorizontal: SPACING.md,
    borderRadius: BORDER_RADIUS.xl,
    opacity: 0.95,
  },
  status: { ...TYPOGRAPHY.note, flexShrink: 1 },
});
