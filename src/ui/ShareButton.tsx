/*
 * Makes the text to share when the button is pressed and passes it to the system's share sheet.
 * Both steps run as one busy task, and a failure in either ends in an alert instead of reaching
 * the caller.
 */
import { StyleSheet, type StyleProp, type TextStyle, type ViewStyle } from 'react-native';

import { useTranslation } from '@/i18n/translator';
import { share } from '@/platform/share';

import { showAlert } from './alerts';
import { Button } from './Button';
import { SPACING } from './scales';
import { useBusy } from './useBusy';

interface ShareButtonProps {
  /** Makes what is to be shared, when the user asks for it. */
  onShare: () => Promise<{ shareText: string; title: string }>;
  label?: string;
  style?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
  disabled?: boolean;
}

export function ShareButton({
  onShare,
  label,
  style,
  textStyle,
  disabled = false,
}: ShareButtonProps) {
  const { t } = useTranslation();
  const { isBusy, run } = useBusy();

  const openShareSheet = () =>
    run(async () => {
      try {
        const { shareText, title } = await onShare();
        await share.text(shareText, title);
      } catch (error) {
        // A failure may bring its own explanation, which is shown in place of the general text
        // unless it is empty. The check for an object comes first, since "in" throws on a plain
        // string.
        const detail = error instanceof Object && 'detail' in error && error.detail;
        // Not awaited, so the button needn't stay busy until the alert is answered.
        void showAlert(
          t('share.shareFailedTitle'),
          detail ? String(detail) : t('share.failedToShare'),
        );
      }
    });

  return (
    <Button
      variant="gradient"
      pill
      title={label ?? t('share.share')}
      onPress={openShareSheet}
      busy={isBusy}
      disabled={disabled}
      style={[styles.button, disabled && styles.off, style]}
      textStyle={textStyle}
    />
  );
}

const styles = StyleSheet.create({
  button: { paddingHorizontal: SPACING.xl },
  off: { opacity: 0.7 },
});
