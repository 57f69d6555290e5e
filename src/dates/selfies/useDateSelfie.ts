/*
 * Runs the taking of a date selfie: the press opens a prompt, the chosen source gives a photo, and
 * the photo is paid for and uploaded through the date's `SelfieOrder`. The order and the list of
 * uploads live outside the hook, so a payment goes on when the screen closes and a later screen
 * knows of it. Wallet and photo watching are updated in any case, while `onCreated` and the gem
 * prompt wait on `isStillShown`. Failures end in `explain`.
 */
import { useEffect, useRef, useState } from 'react';

import { APIService } from '@/api/apiService';
import { formatUserFacingError } from '@/api/errorText';
import { useMessages } from '@/chat/MessagesProvider';
import { useStore } from '@/core/Store';
import { useTranslation } from '@/i18n/translator';
import { showChoice } from '@/ui/alerts';
import { useBusy } from '@/ui/useBusy';
import { useSelfiePicker, type PickedImage } from '@/ui/useImagePicker';
import { usePayment, useWallet } from '@/wallet/PaymentProvider';

import { useDateSelfies } from '../results/useDateRead';
import type { DateSelfie } from '../types';

import { isPromoGone, isShort } from './refusals';
import { selfieOrder } from './SelfieOrder';
import { DATE_SELFIE_COST_GEMS, SELFIE_TEXTS } from './terms';
import { selfieUploads } from './uploads';

interface DateSelfieOptions {
  host: keyof typeof SELFIE_TEXTS;
  matchId: string;
  characterId: string;
  /** Null while the host shows no date. */
  dateId: number | null;
  /** Not called when the user has left the date meanwhile. */
  onCreated: () => void;
}

/**
 * One shared array, so `selfies` keeps its identity between renders while there is no list.
 */
const NO_SELFIES: DateSelfie[] = [];

export type DateSelfieFlow = ReturnType<typeof useDateSelfie>;

/** From the button to the upload: the selfies that a date has, the open prompt, and a new one. */
export function useDateSelfie({
  host,
  matchId,
  characterId,
  dateId,
  onCreated,
}: DateSelfieOptions) {
  const { t } = useTranslation();
  const texts = SELFIE_TEXTS[host];
  const wallet = useWallet();
  const isFree = usePayment((state) => state.isFreeDateSelfieAvailable);
  const watchPhotoGeneration = useMessages((messages) => messages.watchPhotoGeneration);
  const picker = useSelfiePicker();
  const { isBusy, run } = useBusy();
  const uploads = selfieUploads();
  const isUploading = useStore(uploads, ({ dateIds }) => dateIds.some((id) => id === dateId));
  // The list is read once, so it waits for an upload that an earlier screen has begun.
  const isAwaited = isUploading && !isBusy;
  const { held, isLoading, reload } = useDateSelfies(matchId, isAwaited ? null : dateId);
  const selfies = held ?? NO_SELFIES;

  const [prompt, setPrompt] = useState<'source' | 'existing' | 'gems' | null>(null);
  // Set during render, so a prompt doesn't outlive its date; the test for null keeps this from
  // repeating forever.
  if (dateId === null && prompt !== null) setPrompt(null);
  // Reads as 0 unless the gem prompt is open, so changes of the balance don't render the host for
  // nothing.
  const gemBalance = usePayment((state) => (prompt === 'gems' ? state.gemBalance : 0));

  // Callbacks keep the `dateId` of the render that made them, while the ref follows the present
  // one. If a selfie was begun on date 4 and the host now shows 5, or is gone, `isStillShown` is
  // false.
  const shownDate = useRef(dateId);
  useEffect(() => {
    shownDate.current = dateId;
    return () => {
      shownDate.current = null;
    };
  }, [dateId]);
  const isStillShown = () => shownDate.current === dateId;

  const tell = (title: string, message: string) =>
    void showChoice(title, message, [{ label: t('common.ok'), value: undefined }]);

  // When gems are short but the user has left the date, the gem prompt has no place to open, so
  // this falls through to the general error alert.
  const explain = (failure: unknown) => {
    if (isShort(failure) && isStillShown()) setPrompt('gems');
    else if (isPromoGone(failure)) tell(t(texts.promoTitle), t(texts.promoMessage));
    else {
      const words = { networkMessage: t(texts.networkError), fallback: t(texts.failed) };
      tell(t('common.errorTitle'), formatUserFacingError(failure, words));
    }
  };

  const upload = async (
    order: ReturnType<typeof selfieOrder>,
    { uri, fileName: name, mimeType: type }: PickedImage,
  ) => {
    // `held` goes along as the list from before the upload, by which the order can later recognise
    // a new selfie. The order supplies the key and repeats it after an unsure try.
    const outcome = await order.pay(held, (key) => {
      const options = { dateInstanceId: dateId, expectFree: isFree, key };
      return APIService.coupleSelfie(matchId, { uri, name, type }, options);
    });
    if (outcome.result === 'signedOut') return;
    if (outcome.result === 'failed') return explain(outcome.error);
    // Other successful results bring no reply to read, so the wallet is left alone, yet the photo
    // is still watched for.
    if (outcome.result === 'answered') {
      const { gem_balance, is_free } = outcome.reply;
      if (typeof gem_balance === 'number') wallet.updateGemBalance(gem_balance);
      if (is_free) wallet.consumePromo('free_date_selfie');
    }
    watchPhotoGeneration(characterId);
    if (isStillShown()) onCreated();
  };

  const createDateSelfie = (source: 'camera' | 'library' = 'library') => {
    setPrompt(null);
    if (dateId === null) return;
    void run(async () => {
      const photo = await (source === 'camera' ? picker.takePhoto() : picker.pickImage());
      if (!photo || !isStillShown()) return;
      const order = selfieOrder(wallet, matchId, dateId);
      // One that may have been paid for already may need no gems.
      const isDue = !isFree && !order.isUnsure;
      // Checked after the picker, since the balance or the order may have changed meanwhile.
      // `during` begins only past this point, so choosing a photo doesn't count as uploading.
      if (isDue && !wallet.canAfford(DATE_SELFIE_COST_GEMS)) return setPrompt('gems');
      await uploads.during(dateId, () => upload(order, photo));
    });
  };

  return {
    selfies,
    isLoadingSelfies: isLoading || isAwaited,
    reloadSelfies: reload,
    isFree,
    isUploading,
    costLabel: isFree ? t(texts.free) : `${DATE_SELFIE_COST_GEMS}💎`,
    shortfall: {
      gemsNeeded: DATE_SELFIE_COST_GEMS,
      currentBalance: gemBalance,
      actionLabel: t(texts.action),
    },
    prompt,
    closePrompt: () => setPrompt(null),
    // A list that is unread or failed counts as empty and leads straight to the source prompt.
    handleDateSelfiePress: () => setPrompt(selfies.length > 0 ? 'existing' : 'source'),
    createDateSelfie,
  };
}
