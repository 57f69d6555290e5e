import { useState } from 'react';

import { APIService } from '@/api/apiService';
import { logger } from '@/core/logger';
import { useTranslation } from '@/i18n/translator';
import { useBusy } from '@/ui/useBusy';

import { characterCreationApi } from '../characterCreationApi';
import { hasErrorCode } from '../creationFailures';
import { Dialog } from '../dialogs/Dialog';
import { DialogButtons } from '../dialogs/DialogButtons';
import { HandleField } from '../dialogs/HandleField';
import { isUsable, refusalOf } from '../usernames';
import { ErrorNote } from '../wizard/ErrorNote';

const REFUSAL_TEXTS = {
  invalid_format: 'character.usernameFormat',
  reserved: 'character.usernameReserved',
  profane: 'character.usernameProfane',
  taken: 'character.usernameTaken',
} as const;

interface UsernamePickerModalProps {
  visible: boolean;
  onCancel: () => void;
  /** The player has a handle now: this one, or one that they had set elsewhere. */
  onSaved: (handle: string) => Promise<void>;
  testID: string;
}

/** Asks for the handle that a finished character needs to go public. */
export function UsernamePickerModal({ onCancel, onSaved, ...dialog }: UsernamePickerModalProps) {
  const { t } = useTranslation();
  const { isBusy, run } = useBusy();
  const [handle, setHandle] = useState('');
  const [error, setError] = useState<string | null>(null);
  const { testID } = dialog;

  async function save(): Promise<void> {
    const session = APIService.sessionSignal;
    setError(null);
    try {
      await characterCreationApi.setUsername({ username: handle });
    } catch (failure) {
      if (session.aborted) return;
      if (!hasErrorCode(failure, 'ALREADY_SET')) {
        const refusal = refusalOf(failure);
        if (!refusal) logger.error('UsernamePickerModal: setUsername failed', failure);
        return setError(t(refusal ? REFUSAL_TEXTS[refusal] : 'character.couldntSaveHandle'));
      }
    }
    await onSaved(handle);
  }

  return (
    <Dialog
      {...dialog}
      title={t('character.pickCreatorHandle')}
      body={t('character.creatorHandleBody')}
      onBack={onCancel}
      buttons={
        <DialogButtons
          title={t('common.save')}
          onPress={() => void run(save)}
          onCancel={onCancel}
          busy={isBusy}
          disabled={!isUsable(handle)}
          accessibilityLabel="Save handle"
          testID={`${testID}-save`}
          cancelTestID={`${testID}-cancel`}
        />
      }
    >
      <HandleField
        value={handle}
        onChange={(text) => {
          setError(null);
          setHandle(text);
        }}
        editable={!isBusy}
        placeholder={t('character.yourhandlePlaceholder')}
        testID={`${testID}-input`}
      />
      <ErrorNote text={error} testID={`${testID}-error`} />
    </Dialog>
  );
}
