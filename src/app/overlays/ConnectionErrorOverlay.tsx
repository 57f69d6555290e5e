/*
 * Requests the connection prompt while visible is true, and pauses the request for three seconds
 * when the modal is dropped. The drop sets wasDropped, which withdraws the request; the timer
 * clears it, which makes a new one. Pressing retry only calls onRetry, so the prompt closes when
 * the parent changes visible.
 */
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { ModalId } from '@/core/modalIds';
import { useCoordinatedModal } from '@/core/useCoordinatedModal';
import { useTranslation } from '@/i18n/translator';
import { COLORS } from '@/ui/colors';
import { PromptMessage } from '@/ui/PromptMessage';
import { PromptModal } from '@/ui/PromptModal';
import { SPACING } from '@/ui/scales';

import { SolidButton } from './SolidButton';

const CONNECTION_ERROR_REASK_MS = 3000;

interface ConnectionErrorOverlayProps {
  visible: boolean;
  onRetry: () => void;
  isRetrying: boolean;
  testID?: string;
}

/** Stays until the server has confirmed the session again. */
export function ConnectionErrorOverlay({
  visible,
  onRetry,
  isRetrying,
  testID,
}: ConnectionErrorOverlayProps) {
  const { t } = useTranslation();
  // The request must go false and then true again to count as new, which is what this flag brings
  // about while visible stays true.
  const [wasDropped, setWasDropped] = useState(false);
  const modal = useCoordinatedModal(ModalId.ConnectionError, visible && !wasDropped, {
    nativeShowAck: true,
    onDropped: () => setWasDropped(true),
  });

  useEffect(() => {
    if (!wasDropped) return;
    const timer = setTimeout(() => setWasDropped(false), CONNECTION_ERROR_REASK_MS);
    // Stops the timer on unmount, so no state is set afterwards.
    return () => clearTimeout(timer);
  }, [wasDropped]);

  // Modal and message share this id. The button has its own fallback: without a testID it is
  // 'connection-error-retry-button'.
  const modalTestID = testID ?? 'connection-error-overlay';
  return (
    <PromptModal coordinated={modal} name={t('errors.connectionTitle')} testID={modalTestID}>
      <PromptMessage
        icon="cloud-offline-outline"
        iconColor={COLORS.text.warning}
        discColor={COLORS.background.warning}
        title={t('errors.connectionTitle')}
        body={t('errors.connectionMessage')}
        testID={modalTestID}
      />
      <View style={styles.action}>
        <SolidButton
          title={t('common.retry')}
          onPress={onRetry}
          busy={isRetrying}
          accessibilityLabel="Retry connection"
          testID={`${testID ?? 'connection-error'}-retry-button`}
        />
      </View>
    </PromptModal>
  );
}

const styles = StyleSheet.create({ action: { alignSelf: 'stretch', marginTop: SPACING.xl } });
