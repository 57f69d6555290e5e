/*
 * Asks for a handle and publishes a draft under it. The outer component only counts openings and
 * uses the count as a key, so each opening mounts a new form with empty state. The form's logic
 * lives in usePublishWithHandle, and the inner component maps its flags to what can be typed,
 * pressed or read. Success leaves through onFinalized, with the visibility fixed as public.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { useTranslation } from '@/i18n/translator';
import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

import { Dialog } from './dialogs/Dialog';
import { DialogButtons } from './dialogs/DialogButtons';
import { HandleField } from './dialogs/HandleField';
import { HandleStatusLine } from './dialogs/HandleStatusLine';
import { usePublishWithHandle } from './dialogs/usePublishWithHandle';
import type { FinalizeResult } from './types';
import { ErrorNote } from './wizard/ErrorNote';

interface UsernameModalProps {
  visible: boolean;
  draftId: string;
  onClose: () => void;
  onFinalized: (result: FinalizeResult, visibility: 'public') => void;
  testID?: string;
}

/** Asks for the handle that a draft needs to go public. Each opening starts afresh. */
export function UsernameModal(props: UsernameModalProps) {
  const { visible } = props;
  const [seen, setSeen] = useState({ visible, openings: 0 });
  // Sets state during render, which React allows for a component's own state and answers by
  // rendering again at once. The comparison is what stops that from looping. Number(visible) adds
  // 1 on opening and 0 on closing: closed 0, opened 1, closed 1, opened 2. Closing therefore keeps
  // the same form mounted, and only the next opening replaces it.
  if (seen.visible !== visible) setSeen({ visible, openings: seen.openings + Number(visible) });
  return <OneOpening key={seen.openings} {...props} />;
}

function OneOpening({
  visible,
  draftId,
  onClose,
  onFinalized,
  testID = 'character-creation-username-modal',
}: UsernameModalProps) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const form = usePublishWithHandle(draftId, (result) => onFinalized(result, 'public'));
  // Two flags give the form its stages. While busy, the field is locked and back does nothing.
  // Once the handle is saved the field stays locked for good, and if the dialog is still open and
  // idle, the banner appears and the button reads as continue. The same submit serves both labels,
  // so a failure after saving can be tried again without retyping.
  const { isBusy, isSaved } = form;

  // The button depends on canSubmit from the hook, not on the verdict shown under the field.
  return (
    <Dialog
      visible={visible}
      title={t('characterCreation.usernameTitle')}
      body={t('characterCreation.usernameBody')}
      onBack={() => !isBusy && onClose()}
      maxWidth={380}
      testID={testID}
      buttons={
        <DialogButtons
          title={t(isSaved ? 'common.continue' : 'common.save')}
          onPress={form.submit}
          onCancel={onClose}
          busy={isBusy}
          disabled={!form.canSubmit}
          accessibilityLabel={isSaved ? 'Continue' : 'Save handle'}
          testID={`${testID}-save`}
          labelTestID={`${testID}-save-label`}
          cancelTestID={`${testID}-cancel`}
        />
      }
    >
      <Text style={[styles.warning, { color: colors.text.warning }]} testID={`${testID}-warning`}>
        {t('characterCreation.usernameWarning')}
      </Text>
      <HandleField
        value={form.handle}
        onChange={form.type}
        editable={!isBusy && !isSaved}
        placeholder={t('characterCreation.usernamePlaceholder')}
        testID={`${testID}-input`}
      />
      <HandleStatusLine kind={form.verdict} testID={`${testID}-status`} />
      {isSaved && !isBusy && (
        <Text
          style={[
            styles.banner,
            { color: colors.text.primary, backgroundColor: colors.background.info },
          ]}
          testID={`${testID}-locked-banner`}
        >
          {t('characterCreation.usernameLockedBanner')}
        </Text>
      )}
      <ErrorNote text={form.error} testID={`${testID}-error`} />
    </Dialog>
  );
}

const styles = StyleSheet.create({
  warning: { ...TYPOGRAPHY.note, fontFamily: 'DMSans-SemiBold', textAlign: 'center' },
  banner: {
    ...TYPOGRAPHY.note,
    padding: SPACING.md,
    borderRadius: BORDER_RADIUS.md,
    textAlign: 'center',
  },
});
