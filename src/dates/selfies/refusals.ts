/*
 * Tells two refusals of a selfie apart by their text. Lack of gems is tested first and rules out a
 * lost promotion.
 */
import { asFailure, isShortOfGems } from '@/api/failures';

function reasonOf(failure: unknown): string {
  const { message, detail } = asFailure(failure);
  return String(failure instanceof Error ? message : detail);
}

export const isShort = (failure: unknown) =>
  isShortOfGems(failure) || reasonOf(failure) === 'Not enough gems';

export const isPromoGone = (failure: unknown) =>
  !isShort(failure) && reasonOf(failure).includes('Free selfie promo');
