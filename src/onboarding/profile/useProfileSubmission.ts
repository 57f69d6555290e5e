import { useEffect, useRef, useState } from 'react';

import { firebaseAnalyticsProvider } from '@/analytics/providers';
import { usePostHogTracking } from '@/analytics/usePostHogTracking';
import { logger } from '@/core/logger';
import { wait, waitAtMost } from '@/core/timeLimit';
import { useTranslation } from '@/i18n/translator';
import { impactLight } from '@/ui/haptics';
import { useWallet } from '@/wallet/PaymentProvider';

import { STEP_SEQUENCE } from '../constants';
import { navigateToPendingDeepLink } from '../links/pendingDeepLink';
import { useOnboarding } from '../OnboardingProvider';
import { mapInterestedInToGenders } from '../startup/mapInterestedInToGenders';
import { useSyncQueue } from '../sync/useOnboardingSync';

import { completeAtServer, reportProfile, type Outcome } from './tellServer';

/** The gift is the player's already. The balance may show it later. */
const WALLET_WAIT_MS = 3000;

interface Profile {
  /** On the device or at the server. */
  photoUrl: string | null;
  bio: string;
  showInlineToast(message: string): void;
}

/** The way from the last step's buttons to the welcome gift, and on into the game. */
export function useProfileSubmission({ photoUrl, bio, showInlineToast }: Profile) {
  const { t } = useTranslation();
  const queue = useSyncQueue();
  const { data, stepTimings, markStepComplete, setCurrentStep, setGemsPopupShown } =
    useOnboarding();
  const wallet = useWallet();
  const { trackOnboardingStepCompleted, trackOnboardingCompleted } = usePostHogTracking();
  const [phase, setPhase] = useState<'idle' | 'reporting' | 'completing' | 'gift' | 'done'>('idle');
  const isBusy = useRef(false);
  const isHere = useRef(true);
  /** The saved state says "complete" before the server has been told. */
  const isUnfinished = useRef(false);
  useEffect(() => {
    isHere.current = true;
    return () => {
      isHere.current = false;
      // Or the recovery would finish the onboarding behind the player's back.
      if (isUnfinished.current) setCurrentStep('profile');
    };
  }, [setCurrentStep]);
  const hasAvatar = photoUrl !== null;
  const hasBio = bio.trim() !== '';

  const stay = (message: string) => {
    showInlineToast(message);
    setPhase('idle');
    isBusy.current = false;
  };

  const handleSessionExpired = () => stay(t('onboarding.sessionExpired'));

  /** Asks again for as long as the server wants us to wait, unless the user goes back meanwhile. */
  const patiently = async (tellServer: () => Promise<Outcome>): Promise<Outcome> => {
    const outcome = await tellServer();
    if (!isHere.current) return { type: 'obsolete' };
    if (outcome.type !== 'rateLimited') return outcome;
    showInlineToast(t('onboarding.pleaseWait'));
    await wait(outcome.seconds * 1000);
    return isHere.current ? patiently(tellServer) : { type: 'obsolete' };
  };

  const handleCompletion = async () => {
    const { name, gender, interestedIn, zodiacSign } = data;
    if (!name || !gender || !interestedIn) {
      const missing = Object.entries({ name, gender, interestedIn }).filter(([, value]) => !value);
      logger.error('[ProfileScreen] Missing:', missing.map(([field]) => field).join(', '));
      // Otherwise a restart would take the onboarding for finished.
      setCurrentStep('profile');
      return stay(t('onboarding.missingProfileData'));
    }
    if (queue.get().isOnline) setPhase('completing');
    const outcome = await patiently(() =>
      completeAtServer(queue, {
        name,
        gender,
        interested_genders: mapInterestedInToGenders(interestedIn, gender),
        zodiac_sign: zodiacSign,
        tropes: [],
        platform: 'android',
      }),
    );
    if (outcome.type === 'obsolete') return;
    if (outcome.type === 'sessionExpired') return handleSessionExpired();
    if (outcome.type === 'refused') {
      setCurrentStep('profile');
      const errors = outcome.why || t('onboarding.validationFallback');
      return stay(t('onboarding.validationError', { errors }));
    }
    isUnfinished.current = false;
    if (outcome.type !== 'queued') {
      firebaseAnalyticsProvider.logEvent('onboarding_complete');
      if (outcome.type === 'accepted') trackOnboardingCompleted(hasAvatar, hasBio);
      await waitAtMost(WALLET_WAIT_MS, wallet.refreshUserState());
    }
    setPhase('gift');
  };

  const submit = async (isSkip: boolean) => {
    if (isBusy.current) return;
    isBusy.current = true;
    await impactLight();
    if (!isHere.current) return;
    setPhase('reporting');
    const answer = {
      // An address on the device means nothing to the server, which has the photo already.
      avatar_url: !isSkip && photoUrl?.startsWith('http') ? photoUrl : null,
      bio: (!isSkip && bio) || null,
    };
    const skipped = isSkip || (!hasAvatar && !bio);
    if (
      !isSkip &&
      !stepTimings.some(({ step, completedAt }) => step === 'profile' && completedAt)
    ) {
      trackOnboardingStepCompleted('profile', STEP_SEQUENCE.indexOf('profile'), {
        has_avatar: hasAvatar,
        has_bio: hasBio,
      });
    }
    markStepComplete('profile', skipped, 'android', answer);
    isUnfinished.current = true;
    const outcome = await patiently(() => reportProfile(queue, answer, skipped, isSkip));
    if (outcome.type === 'obsolete') return;
    if (outcome.type === 'sessionExpired') return handleSessionExpired();
    await handleCompletion();
  };

  const handleGiftDismiss = async () => {
    // The read that the gift didn't wait for may hang for a minute.
    void wallet.refreshUserState();
    setPhase('done');
    setGemsPopupShown(true);
    setCurrentStep('complete');
    await navigateToPendingDeepLink();
  };

  return {
    handleContinue: () => submit(false),
    handleSkip: () => submit(true),
    handleGiftDismiss,
    isLoading: phase !== 'idle',
    isCompleting: phase === 'completing',
    isGiftVisible: phase === 'gift',
  };
}
