import { useTranslation } from '@/i18n/translator';
import { EmptyState } from '@/ui/EmptyState';

export function SwipeScreen() {
  const { t } = useTranslation();
  return <EmptyState title={t('swipe.noMoreCharacters')} message={t('swipe.checkBackLater')} />;
}
