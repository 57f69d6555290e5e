/*
 * Imitates a rewarded ad with a dialog and a countdown. load asks the sandbox whether there is an
 * ad and reports loaded or error; show reports paid, then the reward when the countdown ends, and
 * closed when the dialog goes. Each ad has its own EventTarget, through which these events reach
 * the subscribers.
 */
import { element, openDialog } from './browser/dialog';
import type { AdVerification, PaidEvent, RewardedAd, RewardedAds } from './rewardedAds.types';
import { askSandbox } from './shared/sandbox';

const seconds = 5;

interface AdEvents {
  loaded: undefined;
  earnedReward: undefined;
  error: Error;
  closed: undefined;
  paid: PaidEvent;
}

function createAd(adUnitId: string, { customData, userId }: AdVerification): RewardedAd {
  const events = new EventTarget();
  const emit = <Name extends keyof AdEvents>(name: Name, detail?: AdEvents[Name]) =>
    events.dispatchEvent(new CustomEvent(name, { detail }));
  const on =
    <Name extends keyof AdEvents>(name: Name) =>
    (listener: (detail: AdEvents[Name]) => void) => {
      // The same wrapper must be given to removeEventListener, so each subscription keeps its own.
      const handle = (event: Event) => listener((event as CustomEvent<AdEvents[Name]>).detail);
      events.addEventListener(name, handle);
      return () => events.removeEventListener(name, handle);
    };

  function earnReward() {
    // Our server hears of it from the ad service, not from the app.
    askSandbox('/sandbox/ads/reward', {
      custom_data: customData,
      user_id: userId ?? '',
      ad_unit_id: adUnitId,
    }).catch(() => undefined);
    // The app is told without waiting for the sandbox's answer, and a failed request doesn't take
    // the reward back.
    emit('earnedReward');
  }

  return {
    load() {
      askSandbox<{ filled: boolean }>('/sandbox/ads/fill').then(
        ({ filled }) => (filled ? emit('loaded') : emit('error', new Error('No ad to show'))),
        (error: Error) => emit('error', error),
      );
    },
    async show() {
      emit('paid', { value: 0.01, currency: 'USD', precision: 0 });
      let left = seconds;
      const text = element('div', { role: 'timer', textContent: `Your reward comes in ${left} s` });
      // The text starts at 5 s and the ticks show 4, 3, 2 and 1. The fifth brings left to 0, stops
      // the timer and gives the reward, so it is given once.
      const timer = setInterval(() => {
        left -= 1;
        text.textContent = left > 0 ? `Your reward comes in ${left} s` : 'The reward is yours';
        if (left > 0) return;
        clearInterval(timer);
        earnReward();
      }, 1000);
      // show doesn't wait for the dialog. Closing it early, say at 2 s, stops the timer and no
      // reward comes; after the reward, clearing the timer again does nothing.
      void openDialog('Sandbox advertisement', () => [text], 'Close').then(() => {
        clearInterval(timer);
        emit('closed');
      });
    },
    onLoaded: on('loaded'),
    onEarnedReward: on('earnedReward'),
    onError: on('error'),
    onClosed: on('closed'),
    onPaid: on('paid'),
  };
}

export const rewardedAds: RewardedAds = {
  isSupported: () => true,
  start: async () => undefined,
  createAd,
};
