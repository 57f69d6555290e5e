import { useTranslation } from '@/i18n/translator';
import { ConfirmModal, type ConfirmationProps } from '@/ui/ConfirmModal';
import { InsufficientGemsModal } from '@/wallet/InsufficientGemsModal';

interface SuperLikeConfirmModalProps extends ConfirmationProps {
  characterName: string;
  gemCost: number;
  /** Null while it isn't known: then the server decides. */
  gemBalance: number | null;
  onGoToStore: () => void;
}

/** Asks before the gems are spent, or says how many are missing. */
export function SuperLikeConfirmModal({
  visible,
  characterName,
  gemCost,
  gemBalance,
  onGoToStore,
  testID = 'super-like-modal',
  ...answers
}: SuperLikeConfirmModalProps) {
  const { t } = useTranslation();
  const isShort = gemBalance !== null && gemBalance < gemCost;
  return (
    <>
      <ConfirmModal
        {...answers}
        visible={visible && !isShort}
        title={t('matches.superLikeQuestion', { name: characterName })}
        figure={`💎 ${gemCost}`}
        body={t('matches.spendGemsForMatch', { cost: gemCost })}
        confirm={{
          variant: 'gradient',
          title: t('common.confirm'),
          testID: `${testID}-confirm-button`,
        }}
        testID={testID}
      />
      <InsufficientGemsModal
        visible={visible && isShort}
        gemsNeeded={gemCost}
        currentBalance={gemBalance ?? 0}
        actionLabel={t('matches.superLikeActionLabel')}
        onCancel={answers.onCancel}
        onGoToStore={onGoToStore}
      />
    </>
  );
}
