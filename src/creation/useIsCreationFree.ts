/*
 * True while at least one free character creation is left.
 */
import { getCharacterCreationFreeBalance, usePayment } from '@/wallet/PaymentProvider';

export const useIsCreationFree = () =>
  usePayment((wallet) => getCharacterCreationFreeBalance(wallet.featureCredits) > 0);
