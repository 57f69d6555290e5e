import { useRef } from 'react';
import { ActivityIndicator, Platform, Pressable, StyleSheet, View } from 'react-native';

import { CONFIG } from '@/api/config';
import type { DateStatus } from '@/dates/types';
import { useTranslation } from '@/i18n/translator';
import { SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';

import { ActionMenu, type ActionMenuProps } from './ActionMenu';
import { barStyles } from './barStyles';
import { MessageField, type FieldHandle } from './MessageField';
import { SendButton } from './SendButton';

type MenuProps = Omit<ActionMenuProps, 'onSendImage' | 'dateStatus' | 'isDisabled'>;

export interface MessageInputProps extends Partial<MenuProps> {
  value: string;
  onChangeText: (text: string) => void;
  onSend: () => void;
  /** Alone it gets a camera button. The menu needs the three callbacks of a date too. */
  onImagePick?: () => void;
  isSending: boolean;
  isImageUploading?: boolean;
  isSuggestingReply?: boolean;
  disabled?: boolean;
  placeholder?: string;
  dateStatus?: DateStatus | null;
}

/** The bar in which the user writes. Its host owns the text. */
export function MessageInput({
  value,
  onChangeText,
  onSend,
  onImagePick,
  isSending,
  isImageUploading = false,
  isSuggestingReply = false,
  disabled = false,
  placeholder,
  dateStatus = null,
  isRequestLoading = false,
  onRequestDate,
  onNavigateToStore,
  onShowBlockedToast,
  ...menu
}: MessageInputProps) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const field = useRef<FieldHandle>(null);
  const isBusy = isSending || disabled || isImageUploading || isSuggestingReply;
  const isTooLong = value.length > CONFIG.CHAT_MESSAGE_MAX_LENGTH;

  return (
    <View
      style={[
        styles.bar,
        { backgroundColor: colors.background.primary, borderTopColor: colors.border.medium },
      ]}
    >
      {onImagePick && onRequestDate && onNavigateToStore && onShowBlockedToast ? (
        <ActionMenu
          {...menu}
          onSendImage={onImagePick}
          onRequestDate={onRequestDate}
          onNavigateToStore={onNavigateToStore}
          onShowBlockedToast={onShowBlockedToast}
          dateStatus={dateStatus}
          isRequestLoading={isRequestLoading}
          isDisabled={isBusy || Boolean(dateStatus?.pending_date)}
        />
      ) : (
        onImagePick && (
          <Pressable
            style={barStyles.button}
            disabled={isBusy}
            onPress={onImagePick}
            accessibilityRole="button"
            accessibilityLabel="Attach image"
            testID="chat-image-button"
          >
            {isImageUploading ? (
              <ActivityIndicator size="small" color={colors.primary} />
            ) : (
              <Text style={styles.camera}>📷</Text>
            )}
          </Pressable>
        )
      )}
      <MessageField
        ref={field}
        value={value}
        onChangeText={onChangeText}
        placeholder={
          placeholder ??
          t(disabled ? 'chat.photoDecisionPlaceholder' : 'chat.typeMessagePlaceholder')
        }
        isBusy={isBusy}
        isSending={isSending}
        isSuggestingReply={isSuggestingReply}
      />
      <SendButton
        isSendable={value.trim() !== '' && !isBusy && !isTooLong}
        isSending={isSending}
        isTooLong={isTooLong}
        onPress={() => {
          // In a browser the button has taken the focus, and the keyboard with it.
          if (Platform.OS === 'web') field.current?.focus();
          onSend();
        }}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    alignItems: 'flex-end',
    gap: SPACING.sm,
    paddingHorizontal: SPACING.md,
    paddingVertical: SPACING.sm,
    borderTopWidth: 1,
  },
  camera: { fontSize: 20 },
});
