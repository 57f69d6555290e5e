/*
 * Shows one server notice as a coordinated modal, with a picture or a text and up to two buttons.
 * The owner holds the notice and its visibility; this component only reports back whether it was
 * dismissed or dropped. Going back counts as a dismissal.
 */
import { StyleSheet, View } from 'react-native';

import { ModalId } from '@/core/modalIds';
import { useCoordinatedModal } from '@/core/useCoordinatedModal';
import { useTranslation } from '@/i18n/translator';
import { COLORS } from '@/ui/colors';
import { OptimizedImage } from '@/ui/OptimizedImage';
import { PromptBody } from '@/ui/PromptBody';
import { PromptModal } from '@/ui/PromptModal';
import { SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { TYPOGRAPHY } from '@/ui/typography';

import { SolidButton } from '../overlays/SolidButton';
import type { StartupNotice } from '../types';

import { formatNoticeMessage } from './startupNotices';

interface StartupNotificationModalProps {
  visible: boolean;
  notification: StartupNotice;
  onDismiss: () => void;
  /**
   * Kept apart from onDismiss so that the owner can tell a notice that was answered from one that
   * the coordinator gave up.
   */
  onDropped: () => void;
  /** Called after `onDismiss`. Without it there is no button to the store. */
  onGoToStore?: () => void;
  testID?: string;
}

/** A notice of the server, on a card that is light in both themes as its pictures are. */
export function StartupNotificationModal({
  visible,
  notification,
  onDismiss,
  onDropped,
  onGoToStore,
  testID,
}: StartupNotificationModalProps) {
  const { t } = useTranslation();
  const modal = useCoordinatedModal(ModalId.StartupNotification, visible, {
    nativeShowAck: true,
    onDropped,
  });
  const { image_url, message, store_button } = notification;
  // Without a testID, 'dismiss' becomes 'startup-notification-dismiss', while the modal itself
  // gets 'startup-notification-modal'.
  const part = (name: string) => `${testID ?? 'startup-notification'}-${name}`;
  // An empty or absent message gives false, which renders nothing. With an image_url the text is
  // only the picture's fallback, so the two aren't laid out together.
  const text = !!message && (
    <PromptBody style={styles.text} testID={part('scroll')}>
      <Text style={styles.message} testID={part('message')}>
        {formatNoticeMessage(message)}
      </Text>
    </PromptBody>
  );

  return (
    <PromptModal
      coordinated={modal}
      name={t('toast.defaultNotification')}
      onBack={onDismiss}
      cardStyle={styles.card}
      testID={testID ?? 'startup-notification-modal'}
    >
      {image_url ? (
        <OptimizedImage
          source={image_url}
          contentFit="contain"
          fallback={text}
          style={styles.image}
          testID={part('image')}
        />
      ) : (
        text
      )}
      <View style={styles.buttons}>
        {store_button && onGoToStore && (
          <SolidButton
            title={t('common.goToStore')}
            onPress={() => {
              // The dismissal goes first, so the owner has handled it before the store is opened.
              onDismiss();
              onGoToStore();
            }}
            testID={part('store-button')}
          />
        )}
        <SolidButton
          variant="quiet"
          title={t('common.dismiss')}
          onPress={onDismiss}
          testID={part('dismiss')}
        />
      </View>
    </PromptModal>
  );
}

/**
 * The white card and the text colour come from fixed constants, not from the theme, so they must
 * be changed together to stay readable.
 */
const styles = StyleSheet.create({
  card: { maxWidth: 340, borderWidth: 0, backgroundColor: COLORS.white },
  image: { width: '100%', height: 200, marginBottom: SPACING.xl },
  text: { marginBottom: SPACING.xl },
  message: { ...TYPOGRAPHY.lead, textAlign: 'center', color: COLORS.text.primary },
  buttons: { alignSelf: 'stretch', gap: SPACING.sm },
});
