/*
 * Draws the bar in which the player writes: a growing text field and a send button. The text and
 * the sending state live in the Interview, not here, so the field is controlled by the store and
 * empties or refills when the Interview changes its input. The return key and the button take the
 * same path through `send`. When a message is done with, the field takes the focus back.
 */
import { useEffect, useRef, type ComponentRef } from 'react';
import { Keyboard, Pressable, StyleSheet, View } from 'react-native';

import { useStore } from '@/core/Store';
import { useTranslation } from '@/i18n/translator';
import { DirectionalIcon } from '@/ui/DirectionalIcon';
import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { TextInput } from '@/ui/TextInput';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

import { canSend, PER_MESSAGE_CHAR_LIMIT, type Interview } from './Interview';

export function AnswerField({ interview, testID }: { interview: Interview; testID: string }) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const input = useStore(interview, (state) => state.input);
  const isSending = useStore(interview, (state) => state.isSending);
  // The same test that Interview.send makes before it posts, so the button and the send agree: an
  // input of only spaces leaves the button disabled.
  const isSendable = useStore(interview, canSend);
  const field = useRef<ComponentRef<typeof TextInput>>(null);

  // Android carries out a command before the changes of its frame, and can't focus a disabled field.
  useEffect(() => {
    // The effect runs on mount and at both changes of isSending. While a message is under way the
    // field isn't editable, so only the change back to false asks for focus.
    if (isSending) return undefined;
    const frame = requestAnimationFrame(() => field.current?.focus());
    // Drops the pending focus if a new send starts or the bar is unmounted before the frame comes.
    return () => cancelAnimationFrame(frame);
  }, [isSending]);

  const send = () => {
    Keyboard.dismiss();
    void interview.send();
  };

  // `interview.type` can be passed bare because it is an arrow property and keeps its `this`. The
  // maxLength is the same constant to which `type` cuts the text, so the field and the store hold
  // to one limit.
  return (
    <View
      style={[styles.bar, { backgroundColor: colors.inputBg, borderColor: colors.border.medium }]}
    >
      <TextInput
        ref={field}
        autoFocus
        value={input}
        onChangeText={interview.type}
        onSubmitEditing={send}
        editable={!isSending}
        maxLength={PER_MESSAGE_CHAR_LIMIT}
        multiline
        returnKeyType="send"
        submitBehavior="blurAndSubmit"
        // The same, in the only words that the browser's field knows.
        blurOnSubmit
        placeholder={t('characterCreation.describeCharacterPlaceholder')}
        placeholderTextColor={colors.placeholder}
        style={[styles.field, { color: colors.text.primary }]}
        accessibilityLabel="Interview message input"
        testID={`${testID}-input`}
      />
      <Pressable
        onPress={send}
        disabled={!isSendable}
        style={styles.send}
        accessibilityRole="button"
        accessibilityLabel="Send message"
        testID={`${testID}-send`}
      >
        <DirectionalIcon
          name="arrow-forward"
          size={24}
          color={isSendable ? colors.primary : colors.text.tertiary}
        />
      </Pressable>
    </View>
  );
}

/**
 * `flex-end` keeps the send button at the bottom edge while the multiline field grows, up to a
 * height of 120. The outline width of 0 leaves a browser with no focus ring to draw inside the
 * bar.
 */
const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    alignItems: 'flex-end',
    marginHorizontal: SPACING.lg,
    marginVertical: SPACING.md,
    borderWidth: 1,
    borderRadius: BORDER_RADIUS.xxl,
  },
  field: {
    ...TYPOGRAPHY.lead,
    flex: 1,
    maxHeight: 120,
    paddingVertical: SPACING.md,
    paddingStart: SPACING.lg,
    outlineStyle: 'solid',
    outlineWidth: 0,
  },
  send: { width: 48, height: 48, alignItems: 'center', justifyContent: 'center' },
});
