/*
 * Asks what kind of date the user would like and hands the answer to the caller; it sends no
 * request itself. The typed text is its sole state of its own, while visibility, price and loading
 * come in as props, so the caller has to hide it when it is done. There are two answers, one
 * without a preference and one with the trimmed text. During loading the field is locked and the
 * ways of closing it by hand are shut.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { ModalId } from '@/core/modalIds';
import { useCoordinatedModal } from '@/core/useCoordinatedModal';
import { useTranslation } from '@/i18n/translator';
import { Button, ButtonRow } from '@/ui/Button';
import { CloseButton } from '@/ui/CloseButton';
import { PromptBody } from '@/ui/PromptBody';
import { PromptModal } from '@/ui/PromptModal';
import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { TextInput } from '@/ui/TextInput';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

interface DatePreferenceModalProps {
  visible: boolean;
  /**
   * Just shown in the labels of the request button; whether the user can afford it is not checked
   * here.
   */
  gemCost: number;
  isLoading: boolean;
  onClose: () => void;
  /** Without a preference the character plans the date. */
  onRequestDate: (preference?: string) => void;
}

/**
 * The counter below uses text.length, which counts UTF-16 units, so a single emoji can take two or
 * more of the 200.
 */
const MAX_LENGTH = 200;
/**
 * Used for both the number of lines and the minimum height, which have to agree.
 */
const LINES = 3;
const TEST_ID = 'date-preference-modal';

export function DatePreferenceModal({
  visible,
  gemCost,
  isLoading,
  onClose,
  onRequestDate,
}: DatePreferenceModalProps) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  // onDropped gets onClose itself and not close, so the caller hears of a dropped modal even
  // during loading.
  const modal = useCoordinatedModal(ModalId.DatePreference, visible, {
    nativeShowAck: true,
    onDropped: onClose,
  });
  const [text, setText] = useState('');
  // The component stays mounted while hidden, so without this the old text would be back at the
  // next opening. The check for '' ends the repeated render that setting state here causes;
  // without it the render would loop.
  if (!visible && text !== '') setText('');
  // Back and backdrop get no handler during loading. The close button keeps its handler and is
  // disabled instead.
  const close = isLoading ? undefined : onClose;

  // Text of blanks alone trims to '' and becomes undefined, the same as a surprise, while ' picnic
  // ' is sent as 'picnic'. The surprise button wraps its call so that the press event isn't passed
  // on as the preference.
  return (
    <PromptModal
      visible={visible}
      coordinated={modal}
      name={t('date.planYourDate')}
      onBack={close}
      onBackdropPress={close}
      backdrop={{ dim: 0.5, label: t('date.closeModal'), testID: `${TEST_ID}-overlay` }}
      cardStyle={styles.card}
      testID={TEST_ID}
    >
      <View style={styles.heading}>
        <Text style={[styles.title, { color: colors.text.primary }]} accessibilityRole="header">
          {t('date.planYourDate')}
        </Text>
        <CloseButton onPress={onClose} disabled={isLoading} testID={`${TEST_ID}-close-button`} />
      </View>
      <PromptBody>
        <Text style={[styles.question, { color: colors.text.secondary }]}>
          {t('date.whatKindOfDate')}
        </Text>
        <TextInput
          value={text}
          onChangeText={setText}
          editable={!isLoading}
          multiline
          numberOfLines={LINES}
          maxLength={MAX_LENGTH}
          placeholder={t('date.preferencePlaceholder')}
          placeholderTextColor={colors.placeholder}
          style={[
            styles.field,
            {
              color: colors.text.primary,
              backgroundColor: colors.inputBg,
              borderColor: colors.border.dark,
              outlineColor: colors.primary,
            },
          ]}
          accessibilityLabel={t('date.datePreference')}
          accessibilityHint={t('date.describeYourIdealDate')}
          testID={`${TEST_ID}-input`}
        />
        <Text style={[styles.counter, { color: colors.text.secondary }]}>
          {text.length}/{MAX_LENGTH}
        </Text>
      </PromptBody>
      <ButtonRow style={styles.answers}>
        <Button
          variant="quiet"
          title={t('date.surpriseMeExclaim')}
          onPress={() => onRequestDate()}
          busy={isLoading}
          accessibilityLabel={t('date.surpriseMe')}
          accessibilityHint={t('date.letCharacterPlanDate')}
          testID={`${TEST_ID}-surprise-button`}
        />
        <Button
          variant="gradient"
          title={t('date.requestForGems', { count: gemCost })}
          onPress={() => onRequestDate(text.trim() || undefined)}
          busy={isLoading}
          style={isLoading && styles.dimmed}
          accessibilityLabel={t('date.requestDateForGems', { count: gemCost })}
          testID={`${TEST_ID}-request-button`}
        />
      </ButtonRow>
    </PromptModal>
  );
}

/**
 * The field's minimum height is its lines plus the padding above and below: with a line height of
 * 20 and a padding of 12 it would be 3 × 20 + 2 × 12 = 84. The outline offset of -1 matches the
 * border width, so the focus outline lies over the border and not around it.
 */
const styles = StyleSheet.create({
  card: { maxWidth: 400, padding: 20 },
  heading: { alignSelf: 'stretch', flexDirection: 'row', alignItems: 'center' },
  title: { ...TYPOGRAPHY.title, flex: 1 },
  question: { ...TYPOGRAPHY.note, alignSelf: 'stretch', marginVertical: SPACING.md },
  field: {
    ...TYPOGRAPHY.body,
    alignSelf: 'stretch',
    minHeight: LINES * TYPOGRAPHY.body.lineHeight + 2 * SPACING.md,
    padding: SPACING.md,
    borderWidth: 1,
    borderRadius: BORDER_RADIUS.md,
    outlineOffset: -1,
    textAlignVertical: 'top',
  },
  counter: { ...TYPOGRAPHY.caption, alignSelf: 'flex-end', marginTop: SPACING.xs },
  answers: { marginTop: SPACING.md },
  dimmed: { opacity: 0.6 },
});
