/*
 * Asks whether the user likes the app, on a prompt card with two answers. Visibility goes through
 * the modal coordinator, whose result is handed to the prompt, so a wish to be shown may have to
 * wait its turn. The answers are only reported to the owner, which decides what follows and takes
 * the visibility back.
 */
import { StyleSheet } from 'react-native';

import { ModalId } from '@/core/modalIds';
import { useCoordinatedModal } from '@/core/useCoordinatedModal';
import { useTranslation } from '@/i18n/translator';

import { Button, ButtonRow } from './Button';
import { PromptMessage } from './PromptMessage';
import { PromptModal } from './PromptModal';
import { SPACING } from './scales';

interface RateAppPrepromptProps {
  visible: boolean;
  onYes: () => void;
  onMaybeLater: () => void;
  /**
   * Handed to the coordinator and not called from here, so it stays apart from a refusal by the
   * user.
   */
  onDropped: () => void;
  onShown?: () => void;
  testID?: string;
}

/** Only who likes the app is sent on to the store's rating. Belongs to `useReviewPrompt`. */
export function RateAppPreprompt({
  visible,
  onYes,
  onMaybeLater,
  onDropped,
  onShown,
  testID = 'rate-app-preprompt',
}: RateAppPrepromptProps) {
  const { t } = useTranslation();
  const modal = useCoordinatedModal(ModalId.ReviewPreprompt, visible, {
    nativeShowAck: true,
    onDropped,
  });
  // One event serves two listeners: the coordinator learns that its modal is up, then the owner
  // can note that the question was seen.
  const onShow = () => {
    modal.onShow();
    onShown?.();
  };

  // The wrapped handler comes after the spread, or the coordinator's own would win and the owner
  // would hear nothing. Back counts as "maybe later", so leaving that way is recorded like the
  // button.
  return (
    <PromptModal
      coordinated={{ ...modal, onShow }}
      name={t('review.prepromptTitle')}
      onBack={onMaybeLater}
      testID={testID}
    >
      <PromptMessage
        icon="star"
        title={t('review.prepromptTitle')}
        body={t('review.prepromptBody')}
        testID={testID}
      />
      <ButtonRow style={styles.answers}>
        <Button
          variant="quiet"
          title={t('review.prepromptLater')}
          numberOfLines={1}
          onPress={onMaybeLater}
          style={styles.answer}
          accessibilityLabel={`${t('review.prepromptLater')}, dismiss`}
          testID={`${testID}-dismiss-button`}
        />
        <Button
          variant="gradient"
          title={t('review.prepromptYes')}
          numberOfLines={1}
          onPress={onYes}
          style={styles.answer}
          testID={`${testID}-yes-button`}
        />
      </ButtonRow>
    </PromptModal>
  );
}

const styles = StyleSheet.create({
  answers: { marginTop: SPACING.xl },
  // The smallest screens have no more to spare beside the title.
  answer: { paddingHorizontal: SPACING.xs },
});
