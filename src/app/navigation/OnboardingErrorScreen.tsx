import { useTranslation } from '@/i18n/translator';
import { LoadErrorState } from '@/ui/LoadErrorState';
import { useAppRefresh } from '@/ui/useAppForeground';

/** For a player who is signed in and can't be let in yet. */
export function OnboardingErrorScreen({ onRetry }: { onRetry: () => void }) {
  const { t } = useTranslation();
  useAppRefresh(onRetry, [onRetry]);
  return <LoadErrorState message={t('errors.profileLoadMessage')} onRetry={onRetry} />;
}
