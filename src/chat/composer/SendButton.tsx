import { LinearGradient } from 'expo-linear-gradient';
import { ActivityIndicator, Pressable, StyleSheet } from 'react-native';

import { CONFIG } from '@/api/config';
import { useTranslation } from '@/i18n/translator';
import { DirectionalIcon } from '@/ui/DirectionalIcon';
import { SPACING } from '@/ui/scales';
import { useTheme } from '@/ui/ThemeProvider';

import { barStyles } from './barStyles';

interface SendButtonProps {
  isSendable: boolean;
  isSending: boolean;
  isTooLong: boolean;
  onPress: () => void;
}

export function SendButton({ isSendable, isSending, isTooLong, onPress }: SendButtonProps) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const max = CONFIG.CHAT_MESSAGE_MAX_LENGTH;

  return (
    <Pressable
      style={({ pressed }) => [
        barStyles.button,
        isSending && { backgroundColor: colors.text.light },
        (pressed || !(isSendable || isSending)) && barStyles.dimmed,
      ]}
      hitSlop={SPACING.sm}
      disabled={!isSendable}
      onPress={onPress}
      accessibilityRole="button"
      accessibilityLabel="Send message"
      accessibilityHint={isTooLong ? t('chat.messageTooLongHint', { max }) : undefined}
      aria-busy={isSending}
      testID="chat-send-button"
    >
      {isSending ? (
        <ActivityIndicator size="small" color={colors.white} />
      ) : (
        <LinearGradient
          colors={colors.buttonGradient}
          start={{ x: 0, y: 0 }}
          end={{ x: 1, y: 1 }}
          style={barStyles.button}
        >
          <DirectionalIcon name="send" size={20} color={colors.white} style={styles.arrow} />
        </LinearGradient>
      )}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  // Its weight lies at its tail: in the very middle it would look off centre.
  arrow: { marginStart: 3 },
});
