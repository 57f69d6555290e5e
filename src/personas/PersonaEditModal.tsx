/*
 * Shows the dialog in which a persona is created or edited. The form's values, the saving and the
 * busy flag come from usePersonaForm; this component passes them to the questions and the footer
 * buttons. Whether a persona is given decides between the two modes: it picks the texts, marks the
 * form as new and adds the avatar question. The header's close button, Cancel and the modal's back
 * action all lead to the same onClose.
 */
import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';

import { useTranslation } from '@/i18n/translator';
import { Button, ButtonRow } from '@/ui/Button';
import { CloseButton } from '@/ui/CloseButton';
import { COLORS } from '@/ui/colors';
import { PromptModal } from '@/ui/PromptModal';
import { SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { LightTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

import { AvatarQuestion } from './persona/AvatarQuestion';
import { Questions } from './persona/Questions';
import { usePersonaForm, type PersonaFormOptions } from './persona/usePersonaForm';

/**
 * The visibility, the persona and onClose are inherited from the form's options, which is why the
 * whole props object can be handed to the form hook.
 */
interface Props extends PersonaFormOptions {
  /** The server needs a while for the picture: see `reloadForNewAvatar`. */
  onAvatarUpload?: () => void;
}

/**
 * Both tables have the same four fields, so the markup reads one of them without asking again
 * which mode it is in.
 */
const CREATING = {
  title: 'persona.createTitle',
  save: 'persona.create',
  label: 'persona.createPersonaLabel',
  hint: 'persona.createPersonaHint',
} as const;

const EDITING = {
  title: 'persona.editTitle',
  save: 'persona.saveChanges',
  label: 'persona.saveChangesLabel',
  hint: 'persona.saveChangesHint',
} as const;

export function PersonaEditModal(props: Props) {
  const { visible, persona, onClose, onAvatarUpload } = props;
  const { t } = useTranslation();
  const { width } = useWindowDimensions();
  // The hook runs on every render, also while the dialog is hidden, since hooks may not be called
  // conditionally.
  const { form, change, handleSave, isSaving } = usePersonaForm(props);
  const texts = persona ? EDITING : CREATING;

  // The card takes 90% of the window up to the 500 of its style: a window 400 wide gives 360, one
  // 800 wide gives 720, cut to 500. The avatar question needs an existing persona and is left out
  // for a new one. Its key is the persona's id, so another persona mounts a fresh one and an
  // upload still running for the last persona cannot keep the new one busy. Handled taps reach the
  // questions even while the keyboard is open.
  return (
    <LightTheme>
      <PromptModal
        visible={visible}
        name={t(texts.title)}
        onBack={onClose}
        slides
        cardStyle={[styles.card, { width: width * 0.9 }]}
        testID="persona-edit-modal"
      >
        <View style={styles.header}>
          <Text style={styles.title} accessibilityRole="header">
            {t(texts.title)}
          </Text>
          <CloseButton
            onPress={onClose}
            accessibilityLabel={t('persona.close')}
            accessibilityHint={t('persona.closeHint')}
            testID="persona-edit-modal-close-button"
          />
        </View>
        <ScrollView contentContainerStyle={styles.body} keyboardShouldPersistTaps="handled">
          <Questions
            form={form}
            change={change}
            isNew={!persona}
            avatar={
              persona && (
                <AvatarQuestion
                  key={persona.persona_id}
                  persona={persona}
                  onUploaded={onAvatarUpload}
                />
              )
            }
          />
        </ScrollView>
        <ButtonRow style={styles.footer}>
          <Button
            variant="quiet"
            title={t('common.cancel')}
            onPress={onClose}
            accessibilityHint={t('persona.cancelHint')}
            testID="persona-edit-modal-cancel-button"
          />
          <Button
            title={t(texts.save)}
            onPress={() => void handleSave()}
            busy={isSaving}
            accessibilityLabel={t(texts.label)}
            accessibilityHint={t(texts.hint)}
            testID="persona-edit-modal-save-button"
          />
        </ButtonRow>
      </PromptModal>
    </LightTheme>
  );
}

/**
 * Shared by header and footer. The border colour shows only where each of them sets a border
 * width, below the header and above the footer.
 */
const edge = { padding: SPACING.lg, borderColor: COLORS.border.light };

/**
 * The card itself has no padding, so the dividing lines run from edge to edge; header, body and
 * footer each bring their own.
 */
const styles = StyleSheet.create({
  card: { maxWidth: 500, maxHeight: '95%', alignItems: 'stretch', padding: 0 },
  header: { ...edge, flexDirection: 'row', alignItems: 'center', borderBottomWidth: 1 },
  title: { ...TYPOGRAPHY.title, flex: 1, color: COLORS.text.primary },
  body: { gap: SPACING.lg, padding: SPACING.lg },
  footer: { ...edge, borderTopWidth: 1 },
});
