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
const TEST_ID = 'connection-error-overlay';

interface ConnectionErrorOverlayProps {
  visible: boolean;
  onRetry: () => void;
  isRetrying: boolean;
}

/** Stays until the server has confirmed the session again. */
export function ConnectionErrorOverlay({
  visible,
  onRetry,
  isRetrying,
}: ConnectionErrorOverlayProps) {
  const { t } = useTranslation();
  const [wasDropped, setWasDropped] = useState(false);
  const modal = useCoordinatedModal(ModalId.ConnectionError, visible && !wasDropped, {
    nativeShowAck: true,
    onDropped: () => setWasDropped(true),
  });

  useEffect(() => {
    if (!wasDropped) return;
    const timer = setTimeout(() => setWasDropped(false), CONNECTION_ERROR_REASK_MS);
    return () => clearTimeout(timer);
  }, [wasDropped]);

  return (
    <PromptModal coordinated={modal} name={t('errors.connectionTitle')} testID={TEST_ID}>
      <PromptMessage
        icon="cloud-offline-outline"
        iconColor={COLORS.text.warning}
        discColor={COLORS.background.warning}
        title={t('errors.connectionTitle')}
        body={t('errors.connectionMessage')}
        testID={TEST_ID}
      />
      <View style={styles.action}>
        <SolidButton
          title={t('common.retry')}
          onPress={onRetry}
          busy={isRetrying}
          accessibilityLabel="Retry connection"
          testID={`${TEST_ID}-retry-button`}
        />
      </View>
    </PromptModal>
  );
}

const styles = StyleSheet.create({ action: { alignSelf: 'stretch', marginTop: SPACING.xl } });
