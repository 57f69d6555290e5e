/*
 * Offers an eligible user the web app, by a mail with a login link, a reminder later or a plain
 * confirmation. Once the user's data is there, eligibility is looked up, and isWanted is set only
 * if no other modal has had the screen. Each answer is remembered for that user, tracked, and
 * closes the modal. The mail path has a fallback for devices where no composer opens.
 */
import { useEffect, useRef, useState } from 'react';
import { StyleSheet } from 'react-native';

import { useAuth } from '@/account/AuthProvider';
import { usePostHogTracking } from '@/analytics/usePostHogTracking';
import { APIService } from '@/api/apiService';
import type { UserAccount } from '@/api/types';
import { logger } from '@/core/logger';
import { modalCoordinator } from '@/core/modalCoordinator';
import { ModalId } from '@/core/modalIds';
import { useCoordinatedModal } from '@/core/useCoordinatedModal';
import { useTranslation } from '@/i18n/translator';
import { clipboard } from '@/platform/clipboard';
import { links } from '@/platform/links';
import { showAlert } from '@/ui/alerts';
import { Button, ButtonRow } from '@/ui/Button';
import { PromptMessage } from '@/ui/PromptMessage';
import { PromptModal } from '@/ui/PromptModal';
import { SPACING } from '@/ui/scales';
import { useBusy } from '@/ui/useBusy';

import {
  buildMailtoUrl,
  buildWebLoginUrl,
  isWebNudgeEligible,
  markWebNudgeDismissed,
  snoozeWebNudge,
} from './webNudge';

interface WebNudgeModalProps {
  shouldShow: boolean;
  testID?: string;
}

/** Tells an established user of the web app, unless something else was on screen in this sign-in. */
export function WebNudgeModal({ shouldShow, testID = 'web-nudge' }: WebNudgeModalProps) {
  const { t } = useTranslation();
  const { user } = useAuth();
  const tracking = usePostHogTracking();
  const { run } = useBusy();
  const [isWanted, setIsWanted] = useState(false);
  // The modal can report that it is shown more than once, for instance after a reload; this ref
  // keeps the tracking to one event per mount.
  const wasReported = useRef(false);

  const userId = user?.user_id;
  const createdAt = user?.created_at;
  useEffect(() => {
    // The user may arrive after shouldShow does. The effect runs again when the id or the creation
    // time changes.
    if (!shouldShow || !userId || !createdAt) return;
    let isCurrent = true;
    void isWebNudgeEligible(userId, createdAt).then((isEligible) => {
      // Checked after the lookup and not before it, so that a modal which came up during the wait
      // also counts.
      const isQuiet = !modalCoordinator.hasPresentedAnyThisSession() && !modalCoordinator.isBusy();
      if (isCurrent && isEligible && isQuiet) setIsWanted(true);
    });
    return () => {
      isCurrent = false;
    };
  }, [shouldShow, userId, createdAt]);

  const modal = useCoordinatedModal(ModalId.WebNudge, isWanted, {
    nativeShowAck: true,
    // Nothing is remembered or tracked as an answer here, since the user gave none.
    onDropped: () => setIsWanted(false),
  });
  const onShow = () => {
    // The props below replace the modal's own onShow, so it has to be called here or the
    // coordinator would not learn that the modal is up.
    modal.onShow();
    if (!wasReported.current) tracking.trackWebNudgeShown();
    wasReported.current = true;
  };

  // Stands below the hooks, because React needs the same hooks in the same order on each render.
  if (!user) return null;

  const answer = (
    action: Parameters<typeof tracking.trackWebNudgeDismissed>[0],
    remember: (userId: string) => Promise<void>,
  ) => {
    // Not awaited, so the modal closes without waiting for the storage.
    void remember(user.user_id);
    tracking.trackWebNudgeDismissed(action);
    setIsWanted(false);
  };
  // Also serves as the back action, so leaving without a choice snoozes the nudge instead of
  // ending it.
  const remindLater = () => answer('remind_later', snoozeWebNudge);
  const emailLink = () =>
    run(async () => {
      // The request is made only when the loaded account has no provider. If it fails, the link is
      // built with undefined.
      const url = buildWebLoginUrl(user.auth_provider ?? (await fetchAuthProvider()));
      const mail = buildMailtoUrl(
        user.email,
        t('webNudge.emailSubject'),
        t('webNudge.emailBody', { url }),
      );
      const isOpen = await openMail(mail);
      // Counts as answered whether or not the mail opened, and closes the modal before the alert
      // is shown.
      answer('email_link', markWebNudgeDismissed);
      if (isOpen) return;
      // Without a composer the link goes to the clipboard and also into the alert, so it can still
      // be read if copying fails.
      await copy(url);
      await showAlert(t('webNudge.noMailTitle'), t('webNudge.noMailMessage', { url }));
    });

  return (
    <PromptModal
      coordinated={{ ...modal, onShow }}
      name={t('webNudge.title')}
      onBack={remindLater}
      testID={testID}
    >
      <PromptMessage
        icon="laptop-outline"
        title={t('webNudge.title')}
        body={t('webNudge.body')}
        testID={testID}
      />
      <Button
        variant="gradient"
        icon="mail-outline"
        title={t('webNudge.emailMe')}
        onPress={emailLink}
        style={styles.email}
        testID={`${testID}-email-button`}
      />
      <ButtonRow shares={[3, 2]} style={styles.answers}>
        <Button
          variant="quiet"
          title={t('webNudge.remindLater')}
          onPress={remindLater}
          testID={`${testID}-remind-button`}
        />
        <Button
          variant="quiet"
          title={t('webNudge.ok')}
          onPress={() => answer('ok', markWebNudgeDismissed)}
          testID={`${testID}-ok-button`}
        />
      </ButtonRow>
    </PromptModal>
  );
}

async function fetchAuthProvider(): Promise<UserAccount['auth_provider']> {
  try {
    return (await APIService.getCurrentUser()).auth_provider;
  } catch (error) {
    logger.warn('WebNudgeModal: could not resolve auth_provider', error);
    return undefined;
  }
}

/**
 * Turns a failure into false, so that the caller can go on to its fallback instead of stopping at
 * an exception.
 */
async function openMail(url: string): Promise<boolean> {
  try {
    await links.open(url);
    return true;
  } catch (error) {
    logger.warn('WebNudgeModal: failed to open mail composer', error);
    return false;
  }
}

async function copy(text: string): Promise<void> {
  try {
    await clipboard.write(text);
  } catch (error) {
    logger.warn('WebNudgeModal: clipboard write failed', error);
  }
}

const styles = StyleSheet.create({
  email: { alignSelf: 'stretch', marginTop: SPACING.xl },
  answers: { gap: SPACING.sm, marginTop: SPACING.sm },
});
