/*
 * Draws the strip below the looks: the commit error, then a single button. State comes from the
 * picker's store, while the commit itself is left to the caller through onCommit. A wide layout
 * keeps the commit button, disabled, even when no look is chosen, because there the reroll control
 * stands with the looks instead.
 */
import { StyleSheet, View } from 'react-native';

import { useStore } from '@/core/Store';
import { useTranslation } from '@/i18n/translator';
import { GradientButton } from '@/ui/GradientButton';
import { SPACING } from '@/ui/scales';

import { ErrorNote } from '../wizard/ErrorNote';

import type { LookPicker } from './LookPicker';
import { RerollControl } from './RerollControl';

interface LookFooterProps {
  picker: LookPicker;
  isWide: boolean;
  onCommit: () => void;
  testID: string;
}

export function LookFooter({ picker, isWide, onCommit, testID }: LookFooterProps) {
  const { t } = useTranslation();
  // The index can be null or one past the end. With 4 looks, index 4 is the page after the last,
  // so this is false and a narrow footer offers the reroll.
  const hasLook = useStore(picker, ({ index, pool }) => index !== null && index < pool.length);
  const isCommitting = useStore(picker, (state) => state.isCommitting);
  const isGenerating = useStore(picker, (state) => state.isGenerating);
  const error = useStore(picker, (state) => state.commitError);

  return (
    <View style={styles.footer}>
      <ErrorNote text={error} testID={`${testID}-commit-error`} />
      {hasLook || isWide ? (
        <GradientButton
          title={t('characterCreation.useThisLook')}
          onPress={onCommit}
          disabled={!hasLook || isGenerating}
          loading={isCommitting}
          testID={`${testID}-commit`}
        />
      ) : (
        <RerollControl picker={picker} testID={testID} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  footer: { gap: SPACING.sm, paddingVertical: SPACING.lg, paddingHorizontal: SPACING.xl },
});
