/*
 * Shows the persona's picture beside a button that uploads another. A press hands the persona's id
 * to the upload hook at once, so the picture is no field of the form and doesn't wait for its
 * save. Whether the persona has an avatar_url decides if the button offers a change or a first
 * upload.
 */
import { StyleSheet, View } from 'react-native';

import { useTranslation } from '@/i18n/translator';
import { Button } from '@/ui/Button';
import { SPACING } from '@/ui/scales';

import type { Persona } from '../types';
import { useAvatarUpload } from '../useAvatarUpload';

import { Note, Question } from './controls';
import { Portrait } from './Portrait';

interface Props {
  /**
   * Has to be a stored persona, as the upload goes by its persona_id.
   */
  persona: Persona;
  onUploaded?: () => void;
}

export function AvatarQuestion({ persona, onUploaded }: Props) {
  const { t } = useTranslation();
  const { isUploading, changeAvatar } = useAvatarUpload('persona', onUploaded);
  return (
    <Question label={t('persona.avatarLabel')}>
      <View style={styles.row}>
        <Portrait persona={persona} />
        <Button
          variant="quiet"
          icon="camera"
          title={t(persona.avatar_url ? 'persona.change' : 'persona.upload')}
          onPress={() => void changeAvatar(persona.persona_id)}
          busy={isUploading}
          accessibilityLabel={t('persona.uploadAvatarLabel')}
          testID="persona-edit-modal-upload-avatar-button"
        />
      </View>
      <Note>{t('persona.avatarHelper')}</Note>
    </Question>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: SPACING.lg },
});
