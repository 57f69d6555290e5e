import type { UserAccount } from '@/api/types';
import { useTranslation } from '@/i18n/translator';
import { usePayment } from '@/wallet/PaymentProvider';

import { useUnlockGesture } from '../developer/useUnlockGesture';

import { InfoRow, Section } from './rows';
import { VersionRow } from './VersionRow';

const longDate = (time: string) =>
  new Date(time).toLocaleDateString('en-US', { year: 'numeric', month: 'long', day: 'numeric' });

const dateAndTime = (time: string) =>
  new Date(time).toLocaleString('en-US', {
    year: 'numeric',
    month: 'short',
    day: 'numeric',
    hour: '2-digit',
    minute: '2-digit',
  });

export function AccountSection({ user }: { user?: UserAccount }) {
  const { t } = useTranslation();
  const handleEmailTap = useUnlockGesture();
  const creations = usePayment(({ featureCredits }) =>
    featureCredits.find(({ feature_type }) => feature_type === 'character_creation'),
  );
  const nextGrant = creations?.next_grant_at ? ` · Next ${longDate(creations.next_grant_at)}` : '';

  return (
    <Section title={t('settings.account')}>
      <InfoRow
        label={t('settings.email')}
        value={user?.email || 'N/A'}
        onPress={handleEmailTap}
        testID="settings-email-row"
      />
      <InfoRow
        label={t('settings.memberSince')}
        value={user?.created_at ? longDate(user.created_at) : 'N/A'}
        testID="settings-member-since-row"
      />
      <InfoRow
        label={t('settings.lastLogin')}
        value={user?.last_login ? dateAndTime(user.last_login) : 'Never'}
        testID="settings-last-login-row"
      />
      <InfoRow
        label={t('settings.accountStatus')}
        value={t(user?.is_active ? 'settings.active' : 'settings.inactive')}
        testID="settings-account-status-row"
      />
      <InfoRow
        label={t('settings.freeCharacterCreations')}
        value={`${creations?.balance ?? 0}${nextGrant}`}
        testID="settings-free-character-creations-row"
      />
      <VersionRow />
    </Section>
  );
}
