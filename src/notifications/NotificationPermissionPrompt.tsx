/*
 * Draws the prompt that asks the player to turn notifications on, with words for the occasion, or,
 * in settings mode, with words that lead to the system settings. It asks the system for nothing
 * itself: the answers go to the caller. A hook below lets it come up only on a free screen and
 * passes it through the modal coordinator. Whether the modal is presented then feeds back into
 * that hook and decides if toasts are held.
 */
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { ModalId } from '@/core/modalIds';
import { useCoordinatedModal } from '@/core/useCoordinatedModal';
import { useTranslation } from '@/i18n/translator';
import { Button, ButtonRow } from '@/ui/Button';
import { PromptMessage } from '@/ui/PromptMessage';
import { PromptModal } from '@/ui/PromptModal';
import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { useIsModalOpen } from '@/ui/ToastLayer';
import { toastManager } from '@/ui/toastManager';
import { TYPOGRAPHY } from '@/ui/typography';

import type { PrimerProps } from './primer/Primer';
import type { PrimerTriggerType } from './primerState';

/** What the prompt promises. What the player gets is up to the server. */
export const PUSH_PRIMER_GEM_BONUS = 50;

/**
 * The values are endings of text keys: 'level_up' leads to 'notifications.titleStreak' and
 * 'notifications.bodyStreak', so a new value needs both texts. The compiler demands an entry for
 * each trigger, and the literal types let it check the keys.
 */
const OCCASIONS = {
  match: 'Matched',
  message_sent: 'Typing',
  character_photo: 'Photos',
  date_invite: 'Date',
  level_up: 'Streak',
  returning_user: 'Welcome',
} as const satisfies Record<PrimerTriggerType, string>;

interface Props extends Omit<PrimerProps, 'settingsMode'> {
  visible: boolean;
  settingsMode?: boolean;
  busy?: boolean;
  onNotifyMe: () => void;
  /**
   * Also called when the player goes back, not only by its button.
   */
  onMaybeLater: () => void;
  /**
   * Goes to the modal coordinator; neither button calls it.
   */
  onDropped: () => void;
  testID?: string;
}

/** Says why notifications are worth it, before the system's own dialog, which can't. */
export function NotificationPermissionPrompt({
  visible,
  triggerType,
  characterName,
  characterAvatar,
  showGemOffer,
  settingsMode = false,
  busy,
  onNotifyMe,
  onMaybeLater,
  onDropped,
  testID = 'notification-permission-prompt',
}: Props) {
  const { t } = useTranslation();
  const modal = useTurnOnFreeScreen(visible, onDropped);
  // The first message that nobody should miss may be there already, and its toast can be tapped after.
  const holdsToasts = modal.presented && triggerType === 'match';
  // What hold() returns becomes the effect's cleanup, so React runs it when the prompt is no
  // longer presented or unmounts. For other triggers nothing is held.
  useEffect(() => (holdsToasts ? toastManager.hold() : undefined), [holdsToasts]);

  // Settings mode never offers gems, even if the caller asks for the offer.
  const offersGems = showGemOffer && !settingsMode;
  const occasion = OCCASIONS[triggerType];
  // The body text has a place for the suffix, so without an offer it gets an empty string rather
  // than nothing.
  const gemSuffix = offersGems
    ? t('notifications.gemBonusSuffix', { count: PUSH_PRIMER_GEM_BONUS })
    : '';
  const { title, body, yes, yesLabel } = settingsMode
    ? {
        title: t('notifications.disabledTitle'),
        body: t('notifications.disabledBody'),
        yes: t('notifications.openSettings'),
        yesLabel: 'Open Settings to re-enable notifications',
      }
    : {
        title: t(`notifications.title${occasion}`, { name: characterName || 'Your match' }),
        body: t(`notifications.body${occasion}`, { gemSuffix }),
        yes: t('notifications.notifyMe'),
        yesLabel: 'Notify me, enable notifications',
      };

  return (
    <PromptModal coordinated={modal} name={title} onBack={onMaybeLater} testID={testID}>
      <PromptMessage
        icon="notifications"
        picture={characterAvatar}
        badge={offersGems && <GemBonusBadge testID={`${testID}-gem-badge`} />}
        title={title}
        body={body}
        testID={testID}
      />
      <ButtonRow style={styles.answers}>
        <Button
          variant="quiet"
          title={t('notifications.maybeLater')}
          numberOfLines={1}
          onPress={onMaybeLater}
          accessibilityLabel="Maybe later, skip enabling notifications"
          testID={`${testID}-dismiss-button`}
        />
        <Button
          variant="gradient"
          title={yes}
          numberOfLines={1}
          busy={busy}
          onPress={onNotifyMe}
          accessibilityLabel={yesLabel}
          testID={`${testID}-enable-button`}
        />
      </ButtonRow>
    </PromptModal>
  );
}

/** The coordinator doesn't know of what the player opens, such as a photo or a sheet. */
function useTurnOnFreeScreen(isWanted: boolean, onDropped: Props['onDropped']) {
  const isModalOpen = useIsModalOpen();
  // Once it shows, the open modal is this one.
  const [isShown, setIsShown] = useState(false);
  // The screen has to be free only until the prompt shows. From then on it counts as an open modal
  // itself, and without `isShown` it would no longer be due and would take itself away.
  const isDue = isWanted && (isShown || !isModalOpen);
  const modal = useCoordinatedModal(ModalId.Primer, isDue, { nativeShowAck: true, onDropped });
  // Set while drawing, so React draws again at once with the new value. The comparison ends this
  // after one round; without it the component would redraw without end.
  if (modal.presented !== isShown) setIsShown(modal.presented);
  return modal;
}

/**
 * The '29' after the colour is its opacity in hex, 41 of 255 or about 16%, so the primary colour
 * has to be in six-digit hex form. The badge is one element for screen readers, which read its
 * label instead of the text inside.
 */
function GemBonusBadge({ testID }: { testID: string }) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  return (
    <View
      style={[styles.badge, { backgroundColor: `${colors.primary}29` }]}
      accessible
      accessibilityLabel={`${PUSH_PRIMER_GEM_BONUS} bonus gems`}
      testID={testID}
    >
      <Text style={[TYPOGRAPHY.label, { color: colors.text.primary }]}>
        {t('notifications.gemBonusBadge', { count: PUSH_PRIMER_GEM_BONUS })}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  badge: {
    marginBottom: SPACING.md,
    paddingVertical: SPACING.xs,
    paddingHorizontal: SPACING.md,
    borderRadius: BORDER_RADIUS.round,
  },
  answers: { marginTop: SPACING.xl },
});
