/*
 * Asks for an optional wish about the next looks and for consent to their price. The text, its
 * error and the busy flag live in the picker, so typing goes through picker.refine and comes back
 * as the input's value. Confirming is left to the caller through onConfirm, and the picker closes
 * the dialog by changing its dialog state.
 */
import { StyleSheet, View } from 'react-native';

import { useStore } from '@/core/Store';
import { useTranslation } from '@/i18n/translator';
import { Button, ButtonRow } from '@/ui/Button';
import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { TextInput } from '@/ui/TextInput';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

import { CHARACTER_CREATION_REROLL_GEMS as gems, REFINEMENT_MAX_CHARS } from '../constants';
import { Dialog } from '../dialogs/Dialog';
import { ErrorNote } from '../wizard/ErrorNote';

import type { LookPicker } from './LookPicker';

interface RerollDialogProps {
  picker: LookPicker;
  onConfirm: () => void;
  testID: string;
}

export function RerollDialog({ picker, onConfirm, testID }: RerollDialogProps) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  // The same field can hold 'gems', so a reroll that fails for lack of gems hides this dialog
  // without a separate close.
  const isOpen = useStore(picker, (state) => state.dialog === 'reroll');
  const text = useStore(picker, (state) => state.refinement);
  // Set when the refinement was blocked, in which case the dialog stays open with the text in
  // place. The next keystroke clears it, as refine resets it.
  const error = useStore(picker, (state) => state.refinementError);
  // While the reroll is being started, the input and the cancel button are off. onBack stays
  // wired, but closeDialog ignores it during that time, so a back press can't hide a payment in
  // progress.
  const isGenerating = useStore(picker, (state) => state.isGenerating);
  // Reaching the limit is allowed and merely turns the counter red. The length can't go past it,
  // because the input has maxLength and refine cuts the text again.
  const isFull = text.length >= REFINEMENT_MAX_CHARS;

  return (
    <Dialog
      visible={isOpen}
      title={t('characterCreation.generateMoreForGems', { gems })}
      body={t('characterCreation.generateMoreModalBody')}
      onBack={picker.closeDialog}
      maxWidth={600}
      buttons={
        <ButtonRow>
          <Button
            variant="quiet"
            title={t('common.cancel')}
            onPress={picker.closeDialog}
            disabled={isGenerating}
            accessibilityLabel="Cancel generate more"
            testID={`${testID}-reroll-cancel`}
          />
          <Button
            title={`${t('characterCreation.generate')}\n${gems} 💎`}
            onPress={onConfirm}
            busy={isGenerating}
            accessibilityLabel="Confirm generate more"
            testID={`${testID}-reroll-confirm`}
          />
        </ButtonRow>
      }
      testID={`${testID}-reroll-modal`}
    >
      <View style={styles.field}>
        <Text style={[TYPOGRAPHY.label, { color: colors.text.primary }]}>
          {t('characterCreation.tweakLookOptional')}
        </Text>
        <TextInput
          value={text}
          onChangeText={picker.refine}
          maxLength={REFINEMENT_MAX_CHARS}
          editable={!isGenerating}
          multiline
          style={[
            styles.input,
            {
              color: colors.text.primary,
              backgroundColor: colors.inputBg,
              borderColor: error ? colors.status.error : colors.border.dark,
            },
          ]}
          accessibilityLabel="Visual refinement"
          testID={`${testID}-refinement-input`}
        />
        <View style={styles.below}>
          <ErrorNote text={error} style={styles.error} testID={`${testID}-refinement-error`} />
          <Text
            style={[
              styles.counter,
              { color: isFull ? colors.status.error : colors.text.secondary },
            ]}
            accessibilityLabel={`${text.length} of ${REFINEMENT_MAX_CHARS} characters`}
            testID={`${testID}-refinement-counter`}
          >
            {`${text.length}/${REFINEMENT_MAX_CHARS}`}
          </Text>
        </View>
      </View>
    </Dialog>
  );
}

/**
 * The input grows with its text from 72 to 120 points. Below it the error takes the free width and
 * flex-end holds the counter at the right when there is no error. Tabular digits keep the counter
 * from shifting as its numbers change.
 */
const styles = StyleSheet.create({
  field: { gap: SPACING.sm, marginTop: SPACING.xs },
  input: {
    ...TYPOGRAPHY.body,
    minHeight: 72,
    maxHeight: 120,
    padding: SPACING.md,
    borderWidth: 1,
    borderRadius: BORDER_RADIUS.md,
    textAlignVertical: 'top',
    outlineStyle: 'solid',
    outlineWidth: 0,
  },
  below: { flexDirection: 'row', justifyContent: 'flex-end', gap: SPACING.md },
  error: { ...TYPOGRAPHY.caption, flex: 1, textAlign: 'auto' },
  counter: { ...TYPOGRAPHY.caption, fontVariant: ['tabular-nums'] },
});
