import { useStore } from '@/core/Store';
import { useTranslation } from '@/i18n/translator';
import { Button } from '@/ui/Button';

import { Dialog } from '../dialogs/Dialog';
import { DialogButtons } from '../dialogs/DialogButtons';
import { ErrorNote } from '../wizard/ErrorNote';

import type { OwnCharacter, Question } from './OwnCharacter';
import { UsernamePickerModal } from './UsernamePickerModal';

interface DetailDialogsProps {
  own: OwnCharacter;
  name: string;
  onDiscarded: () => void;
}

export function DetailDialogs({ own, name, onDiscarded }: DetailDialogsProps) {
  const { t } = useTranslation();
  const dialog = useStore(own, (state) => state.dialog);
  const isPublic = useStore(own, (state) => state.visibility === 'public');
  const discardBody = isPublic ? 'character.discardBodyPublic' : 'character.discardBodyPrivate';

  return (
    <>
      <ConfirmModal
        own={own}
        question="makePublic"
        title={t('character.makePublicTitle')}
        body={t('character.makePublicBody')}
        onConfirm={() => void own.makePublic()}
        testID="my-character-detail-make-public-modal"
      />
      <ConfirmModal
        own={own}
        question="makePrivate"
        title={t('character.makePrivateTitle')}
        body={t('character.makePrivateBody', { name })}
        onConfirm={() => void own.makePrivate()}
        testID="my-character-detail-make-private-modal"
      />
      <ConfirmModal
        own={own}
        question="discard"
        title={t('character.discardTitle', { name })}
        body={t(discardBody, { name })}
        onConfirm={() => void own.discard(onDiscarded)}
        testID="my-character-detail-discard-modal"
      />
      <UsernamePickerModal
        visible={dialog === 'handle'}
        onCancel={own.dismiss}
        onSaved={() => own.makePublic(true)}
        testID="my-character-detail-username-modal"
      />
      <Dialog
        visible={dialog === 'share'}
        title={t('character.comingSoon')}
        body={t('character.shareComingSoonBody', { name })}
        onBack={own.dismiss}
        buttons={
          <Button
            title={t('character.gotIt')}
            onPress={own.dismiss}
            accessibilityLabel="Got it"
            testID="my-character-detail-share-coming-soon-dismiss"
          />
        }
        testID="my-character-detail-share-coming-soon-modal"
      />
    </>
  );
}

interface ConfirmModalProps {
  own: OwnCharacter;
  question: Question;
  title: string;
  body: string;
  onConfirm: () => void;
  testID: string;
}

function ConfirmModal({ own, question, onConfirm, ...dialog }: ConfirmModalProps) {
  const { t } = useTranslation();
  const isAsked = useStore(own, (state) => state.dialog === question);
  const progress = useStore(own, (state) => state[question]);
  const { testID } = dialog;
  return (
    <Dialog
      {...dialog}
      visible={isAsked}
      onBack={own.dismiss}
      buttons={
        <DialogButtons
          variant={question === 'discard' ? 'danger' : 'solid'}
          title={t(`character.${question}`)}
          onPress={onConfirm}
          onCancel={own.dismiss}
          busy={progress === 'busy'}
          testID={`${testID}-confirm`}
          cancelTestID={`${testID}-cancel`}
        />
      }
    >
      {/* A dialog that stays open after a failure covers the screen's own line about it. */}
      {progress && progress !== 'busy' && (
        <ErrorNote text={t(progress)} testID={`${testID}-error`} />
      )}
    </Dialog>
  );
}
