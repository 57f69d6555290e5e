/*
 * Holds the modals that can follow the action menu: one asks for the kind of date, and three tell
 * that the gems don't suffice for a date, a photo or a selfie. They are all mounted, and wanted
 * makes at most one of them visible. Each way out calls onClose first, which lets the parent set
 * wanted back to null.
 */
import { DatePreferenceModal } from '@/dates/DatePreferenceModal';
import type { DateStatus } from '@/dates/types';
import { useTranslation } from '@/i18n/translator';
import { InsufficientGemsModal } from '@/wallet/InsufficientGemsModal';

/** The question what kind of date, or what the gems are too few for. */
export type MenuModal = 'preference' | 'date' | 'photo' | 'selfie';

interface MenuModalsProps {
  wanted: MenuModal | null;
  onClose: () => void;
  dateStatus: DateStatus | null;
  isRequestLoading: boolean;
  onRequestDate: (preference?: string) => void;
  gemBalance?: number;
  photoGemCost?: number;
  coupleSelfieGemCost?: number;
  onNavigateToStore: (isForDate: boolean) => void;
}

/** What the action menu opens in its own place. */
export function MenuModals({ wanted, onClose, dateStatus, ...menu }: MenuModalsProps) {
  const { t } = useTranslation();
  // Shared by the three shortages. The one for a date overrides the balance with that of the date
  // status, so that cost and balance come from the same answer. It must be spread before that
  // override, or the wallet's balance would win.
  const shortfall = {
    currentBalance: menu.gemBalance ?? 0,
    onCancel: onClose,
    // Closing doesn't change wanted within this function, which keeps the value it was drawn with.
    // So 'date' still passes true afterwards, and 'photo' or 'selfie' false.
    onGoToStore() {
      onClose();
      menu.onNavigateToStore(wanted === 'date');
    },
  };

  return (
    <>
      <DatePreferenceModal
        visible={wanted === 'preference'}
        gemCost={dateStatus?.gem_cost ?? 0}
        isLoading={menu.isRequestLoading}
        onClose={onClose}
        onRequestDate={(preference) => {
          // The question is closed before the request starts, so it doesn't stay open while that
          // runs.
          onClose();
          menu.onRequestDate(preference);
        }}
      />
      <InsufficientGemsModal
        {...shortfall}
        visible={wanted === 'date'}
        gemsNeeded={dateStatus?.gem_cost ?? 0}
        currentBalance={dateStatus?.user_gem_balance ?? 0}
        actionLabel={t('date.requestADate')}
        testID="action-menu-insufficient-gems-modal"
      />
      <InsufficientGemsModal
        {...shortfall}
        visible={wanted === 'photo'}
        gemsNeeded={menu.photoGemCost ?? 0}
        actionLabel={t('chat.sendThisPhoto')}
        testID="action-menu-photo-insufficient-gems-modal"
      />
      <InsufficientGemsModal
        {...shortfall}
        visible={wanted === 'selfie'}
        gemsNeeded={menu.coupleSelfieGemCost ?? 0}
        actionLabel={t('chat.generateCoupleSelfie')}
        testID="action-menu-couple-selfie-insufficient-gems-modal"
      />
    </>
  );
}
