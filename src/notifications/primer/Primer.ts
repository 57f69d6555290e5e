import { analyticsLog } from '@/analytics/analyticsLog';
import { APIService } from '@/api/apiService';
import { StorageService } from '@/api/storage';
import { logger } from '@/core/logger';
import { Store } from '@/core/Store';
import { links } from '@/platform/links';
import { toastManager } from '@/ui/toastManager';
import type { Wallet } from '@/wallet/Wallet';

import { requestNotificationPermissions } from '../permission';
import {
  getPromptState,
  isEligibleForPrimer,
  recordDismissal,
  recordSystemDialogResult,
  type PrimerTriggerType,
} from '../primerState';
import { onRegistrationBonus, registerDevice } from '../registerDevice';
import type { PushRegistrationResult } from '../types';

export interface PrimerProps {
  triggerType: PrimerTriggerType;
  characterName?: string;
  characterAvatar?: string | null;
  showGemOffer: boolean;
  /** The system's dialog was refused before, so the way leads through the system's settings. */
  settingsMode: boolean;
}

interface PrimerView {
  showPrimer: boolean;
  /** From the player's yes until the system and the server have answered. */
  isEnabling: boolean;
  primerProps: PrimerProps;
}

/** Invites one player to allow notifications before the system asks, and acts on the answer. */
export class Primer extends Store<PrimerView> {
  private isClosed = false;

  /** `userId` is null while nobody is signed in. */
  constructor(
    private readonly userId: string | null,
    private readonly wallet: Wallet,
  ) {
    super({
      showPrimer: false,
      isEnabling: false,
      primerProps: { triggerType: 'match', showGemOffer: false, settingsMode: false },
    });
  }

  open(): () => void {
    this.isClosed = false;
    const unsubscribe = onRegistrationBonus(this.takeBonus);
    return () => {
      this.isClosed = true;
      unsubscribe();
    };
  }

  /** Resolves once it is decided whether to ask. It never fails. */
  readonly triggerPrimer = async (
    triggerType: PrimerTriggerType,
    characterName?: string,
    characterAvatar?: string | null,
  ): Promise<void> => {
    const { userId } = this;
    if (!userId || !this.isFree() || !(await isEligibleForPrimer(userId, triggerType))) return;
    const { osDenied, dismissCount } = await getPromptState(userId);
    const token = await StorageService.getFcmToken();
    // One reply can bring two triggers. The first may be turned down, so it can't block the second.
    if (!this.isFree()) return;

    const showGemOffer = !osDenied && !token && triggerType !== 'returning_user';
    this.set({
      showPrimer: true,
      primerProps: {
        triggerType,
        characterName,
        characterAvatar,
        showGemOffer,
        settingsMode: osDenied,
      },
    });
    analyticsLog.trackPushPrimerShown(triggerType, showGemOffer, dismissCount);
  };

  readonly handleNotifyMe = async (): Promise<void> => {
    const { showPrimer, isEnabling, primerProps } = this.get();
    if (!this.userId || !showPrimer || isEnabling) return;
    this.set({ isEnabling: true });
    if (primerProps.settingsMode) await openSettings();
    else if (await askSystem(this.userId)) await this.register();

    analyticsLog.trackPushPrimerAccepted(primerProps.triggerType);
    this.set({ showPrimer: false, isEnabling: false });
  };

  readonly handleMaybeLater = async (): Promise<void> => {
    const { showPrimer, isEnabling, primerProps } = this.get();
    this.set({ showPrimer: false });
    // Who said yes and won't wait for a slow server has turned nothing down.
    if (!this.userId || !showPrimer || isEnabling) return;
    await recordDismissal(this.userId);
    const { dismissCount } = await getPromptState(this.userId);
    analyticsLog.trackPushPrimerDismissed(primerProps.triggerType, dismissCount);
  };

  readonly handleDropped = (): void => this.set({ showPrimer: false });

  private isFree(): boolean {
    const { showPrimer, isEnabling } = this.get();
    return !this.isClosed && !showPrimer && !isEnabling;
  }

  private async register(): Promise<void> {
    const session = APIService.sessionSignal;
    try {
      const reply = this.isClosed ? null : await registerDevice();
      // The platform may send a request again, and the reply that told of the gems was the lost one.
      if (reply?.gems_granted === 0) void this.wallet.refreshUserState();
    } catch (error) {
      if (!session.aborted)
        logger.error('[NotificationPrimer] Failed to register FCM token:', error);
    }
  }

  /** Also when the registration that followed the player's yes was lost, and a later one has worked. */
  private readonly takeBonus = ({ gems_granted, gem_balance }: PushRegistrationResult): void => {
    this.wallet.updateGemBalance(gem_balance);
    analyticsLog.trackPushGemsGranted(gems_granted, gem_balance);
    toastManager.show('success', { text1: `💎 +${gems_granted} bonus gems!` });
  };
}

async function askSystem(userId: string): Promise<boolean> {
  const { granted, status } = await requestNotificationPermissions();
  analyticsLog.trackPushOsPromptResult(status);
  await recordSystemDialogResult(userId, status);
  return granted;
}

async function openSettings(): Promise<void> {
  analyticsLog.trackPushSettingsRedirectTapped();
  try {
    await links.openAppSettings();
  } catch (error) {
    logger.error('[NotificationPrimer] Failed to open settings:', error);
  }
}
