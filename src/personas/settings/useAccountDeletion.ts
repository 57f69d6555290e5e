import { useState } from 'react';

import { useAuth } from '@/account/AuthProvider';
import { deleteAccountOnServer, forgetAccount } from '@/account/deletion';
import { APIService } from '@/api/apiService';
import { extractErrorMessage } from '@/api/errorText';
import { useTranslation } from '@/i18n/translator';
import { showAlert } from '@/ui/alerts';
import { useBusy } from '@/ui/useBusy';

export function useAccountDeletion() {
  const { t } = useTranslation();
  const { user, logout } = useAuth();
  const [isAsking, setIsAsking] = useState(false);
  const { isBusy, run } = useBusy();

  const handleConfirmDeleteAccount = () =>
    run(async () => {
      const session = APIService.sessionSignal;
      try {
        await deleteAccountOnServer();
        await logout();
        if (user) await forgetAccount(user.user_id);
      } catch (error) {
        if (session.aborted) return;
        const reason = extractErrorMessage(error, t('settings.deleteAccountError'));
        await showAlert(t('common.errorTitle'), reason);
      } finally {
        setIsAsking(false);
      }
    });

  return {
    isAsking,
    isDeleting: isBusy,
    handleDeleteAccount: () => setIsAsking(true),
    cancel: () => setIsAsking(false),
    handleConfirmDeleteAccount,
  };
}
