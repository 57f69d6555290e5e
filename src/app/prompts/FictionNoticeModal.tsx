/*
 * Asks for an acceptance that is remembered on the device, and holds a startup gate closed until
 * the matter is settled. When shouldShow turns true, the stored flag is read; if there is none,
 * isWanted asks the modal coordinator for a turn. Accepting stores the time and clears isWanted,
 * and the native dismissal that follows settles the prompt. A notice that isn't needed or is
 * dropped settles directly.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet } from 'react-native';

import { usePostHogTracking } from '@/analytics/usePostHogTracking';
import { STORAGE_KEYS } from '@/api/storage';
import { getTermsUrl } from '@/core/externalLinks';
import { logger } from '@/core/logger';
import { ModalId } from '@/core/modalIds';
import { markFictionNoticeComplete } from '@/core/startupGates';
import { useCoordinatedModal } from '@/core/useCoordinatedModal';
import { RichText } from '@/i18n/RichText';
import { useTranslation } from '@/i18n/translator';
import { patchOnboardingStep } from '@/onboarding/patchOnboardingStep';
import { keyValueStore } from '@/platform/keyValueStore';
import { webBrowser } from '@/platform/webBrowser';
import { Button } from '@/ui/Button';
import { PromptBody } from '@/ui/PromptBody';
import { PromptModal } from '@/ui/PromptModal';
import { SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';
import { useBusy } from '@/ui/useBusy';

interface FictionNoticeModalProps {
  /**
   * Only starts the check. Turning it false cancels a check that is still running, but doesn't
   * hide a notice that is already wanted.
   */
  shouldShow: boolean;
  /** The notice is settled: accepted now or earlier, or given up for this start. */
  onDismiss: () => void;
  testID?: string;
}

/** Has the user accept, once on a device, that nobody here is real. */
export function FictionNoticeModal({
  shouldShow,
  onDismiss,
  testID = 'fiction-notice',
}: FictionNoticeModalProps) {
  const { t, i18n } = useTranslation();
  const { colors } = useTheme();
  const tracking = usePostHogTracking();
  const { run } = useBusy();
  const [isWanted, setIsWanted] = useState(false);

  // Every way out ends here, so that the startup gate opens and the owner hears of it together.
  const settle = () => {
    markFictionNoticeComplete();
    onDismiss();
  };
  // As an effect event it sees the latest onDismiss and tracking without being a dependency, so
  // new callbacks don't repeat the check.
  const decide = useEffectEvent((isNeeded: boolean) => {
    if (!isNeeded) return settle();
    setIsWanted(true);
    tracking.trackFictionNoticeShown();
  });

  useEffect(() => {
    if (!shouldShow) return;
    // The cleanup clears this flag, so a slow read can't show or settle anything after an unmount
    // or a change of shouldShow.
    let isCurrent = true;
    void isNoticeNeeded().then((isNeeded) => {
      if (isCurrent) decide(isNeeded);
    });
    return () => {
      isCurrent = false;
    };
  }, [shouldShow]);

  const modal = useCoordinatedModal(ModalId.FictionNotice, isWanted, {
    nativeShowAck: true,
    // No acceptance is stored here, so the notice is asked for again at a later start.
    onDropped: () => {
      setIsWanted(false);
      settle();
    },
    // While it is still wanted, only a reload has hidden it, and it comes back.
    onNativeDismissed: () => {
      // accept clears isWanted before the modal closes, so the dismissal after it settles. During
      // a reload isWanted is still true and the gate stays closed.
      if (!isWanted) settle();
    },
  });

  const accept = () =>
    run(async () => {
      // Taken once, so that the device and the backend get the same time.
      const acceptedAt = new Date().toISOString();
      tracking.trackFictionNoticeAccepted();
      // Not awaited: a slow or failing network must not keep the user in the notice.
      void reportAcceptance(acceptedAt);
      // Awaited, so the write has ended before the notice goes. If it fails, the notice still
      // closes, but the next check finds no time and asks again.
      await storeAcceptance(acceptedAt);
      setIsWanted(false);
    });

  const openTerms = () => {
    const barColors = { controlsColor: colors.primary, toolbarColor: colors.white };
    webBrowser
      .open(getTermsUrl(i18n.language), barColors)
      .catch((error) => logger.warn('FictionNoticeModal: the terms did not open', error));
  };

  return (
    <PromptModal coordinated={modal} name={t('fictionNotice.title')} testID={testID}>
      <PromptBody testID={`${testID}-scroll`}>
        <Text style={styles.emoji} aria-hidden testID={`${testID}-emoji`}>
          ⚠️
        </Text>
        <Text
          style={[styles.title, { color: colors.text.primary }]}
          accessibilityRole="header"
          testID={`${testID}-title`}
        >
          {t('fictionNotice.title')}
        </Text>
        <Text style={[styles.body, { color: colors.text.primary }]} testID={`${testID}-body`}>
          {t('fictionNotice.body')}
        </Text>
        <Text
          style={[styles.acknowledgment, { color: colors.text.secondary }]}
          testID={`${testID}-acknowledgment`}
        >
          <RichText
            textKey="fictionNotice.acknowledgment"
            tags={{
              terms: (
                <Text
                  style={[styles.link, { color: colors.text.link }]}
                  onPress={openTerms}
                  accessibilityRole="link"
                  accessibilityLabel="Terms of Service"
                  testID={`${testID}-tos-link`}
                />
              ),
            }}
          />
        </Text>
      </PromptBody>
      <Button
        variant="gradient"
        title={t('fictionNotice.accept')}
        onPress={accept}
        accessibilityLabel={t('fictionNotice.acceptA11y')}
        style={styles.accept}
        testID={`${testID}-accept-button`}
      />
    </PromptModal>
  );
}

/**
 * Only null, meaning that nothing is stored, asks for the notice. A read that fails counts as not
 * needed, so a broken store can't hold up the start.
 */
async function isNoticeNeeded(): Promise<boolean> {
  try {
    return (await keyValueStore.get(STORAGE_KEYS.FICTION_NOTICE_ACCEPTED_AT)) === null;
  } catch (error) {
    logger.warn('FictionNoticeModal: failed to check accepted flag', error);
    return false;
  }
}

async function storeAcceptance(acceptedAt: string): Promise<void> {
  try {
    await keyValueStore.set(STORAGE_KEYS.FICTION_NOTICE_ACCEPTED_AT, acceptedAt);
  } catch (error) {
    logger.warn('FictionNoticeModal: failed to store accepted flag', error);
  }
}

/**
 * Catches its own failure, since the caller doesn't wait and a rejection would go unhandled.
 */
async function reportAcceptance(acceptedAt: string): Promise<void> {
  try {
    await patchOnboardingStep('fiction_notice', { accepted_at: acceptedAt }, false, 'android');
  } catch (error) {
    logger.warn('FictionNoticeModal: failed to report acceptance to backend', error);
  }
}

const styles = StyleSheet.create({
  emoji: { fontSize: 48, lineHeight: 60 },
  title: {
    ...TYPOGRAPHY.headline,
    lineHeight: 30,
    marginTop: SPACING.md,
    textAlign: 'center',
  },
  body: { ...TYPOGRAPHY.lead, marginTop: SPACING.md, textAlign: 'center' },
  acknowledgment: {
    marginTop: SPACING.lg,
    fontFamily: 'DMSans-Regular',
    fontSize: 13,
    lineHeight: 19,
    textAlign: 'center',
  },
  link: { textDecorationLine: 'underline' },
  accept: { alignSelf: 'stretch', marginTop: SPACING.xl, paddingHorizontal: SPACING.xs },
});
