import { StyleSheet, View } from 'react-native';

import { SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

import { DiscardDraftButton } from './DiscardDraftButton';
import { ExitWizardButton } from './ExitWizardButton';

/** What every step with a draft is given. Each way out shows only when it leads somewhere. */
export interface StepProps {
  draftId: string;
  draftName: string;
  onExit?: () => void;
  onDiscarded?: () => void;
  testID?: string;
}

interface StepHeaderProps extends StepProps {
  title: string;
  subtitle?: string;
  /** A short title between the two ways out, where a large one would stand below them. */
  compact?: boolean;
  /** The most that the system's font size may enlarge title and subtitle. */
  maxFontScale?: number;
  paidWith?: string | null;
  disabled?: boolean;
  /** The step's own: "-exit", "-title" and "-discard" are added to it. */
  testID: string;
}

export function StepHeader({
  title,
  subtitle,
  compact = false,
  maxFontScale,
  onExit,
  onDiscarded,
  disabled,
  testID,
  ...draft
}: StepHeaderProps) {
  const { colors } = useTheme();
  const words = (
    <View style={compact ? styles.between : styles.below}>
      <Text
        style={[compact ? TYPOGRAPHY.heading : TYPOGRAPHY.headline, { color: colors.text.primary }]}
        numberOfLines={compact ? 1 : undefined}
        maxFontSizeMultiplier={maxFontScale}
        accessibilityRole="header"
        testID={`${testID}-title`}
      >
        {title}
      </Text>
      {!!subtitle && (
        <Text
          style={[compact ? TYPOGRAPHY.caption : TYPOGRAPHY.body, { color: colors.text.secondary }]}
          maxFontSizeMultiplier={maxFontScale}
        >
          {subtitle}
        </Text>
      )}
    </View>
  );

  return (
    <View style={styles.header}>
      <View style={styles.row}>
        <View style={styles.start}>
          {onExit && (
            <ExitWizardButton onExit={onExit} disabled={disabled} testID={`${testID}-exit`} />
          )}
        </View>
        {compact && words}
        <View style={styles.end}>
          {onDiscarded && (
            <DiscardDraftButton
              {...draft}
              onDiscarded={onDiscarded}
              disabled={disabled}
              testID={`${testID}-discard`}
            />
          )}
        </View>
      </View>
      {!compact && words}
    </View>
  );
}

const styles = StyleSheet.create({
  header: { paddingHorizontal: SPACING.xl, paddingVertical: SPACING.sm },
  row: { flexDirection: 'row', alignItems: 'center', gap: SPACING.sm },
  start: { flex: 1, alignItems: 'flex-start' },
  end: { flex: 1, alignItems: 'flex-end' },
  between: { maxWidth: '44%', alignItems: 'center' },
  below: { gap: SPACING.xs, marginTop: SPACING.xs },
});
