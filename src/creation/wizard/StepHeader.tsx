import { StyleSheet, useWindowDimensions, View } from 'react-native';

import { SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

import { DiscardDraftButton } from './DiscardDraftButton';
import { ExitWizardButton } from './ExitWizardButton';

/** With less, a large title between the two ways out would break inside its words. */
const ROOM_FOR_ONE_ROW = 380;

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
  /** A name and a caption, small enough for any row. */
  compact?: boolean;
  /** The title stands below the two ways out, however much room there is. */
  stacked?: boolean;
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
  stacked = false,
  maxFontScale,
  onExit,
  onDiscarded,
  disabled,
  testID,
  ...draft
}: StepHeaderProps) {
  const { colors } = useTheme();
  const { width, fontScale } = useWindowDimensions();
  const isOneRow = compact || (!stacked && width / fontScale >= ROOM_FOR_ONE_ROW);
  const align = isOneRow && styles.centred;
  const heading = (
    <Text
      style={[
        compact ? TYPOGRAPHY.heading : TYPOGRAPHY.headline,
        align,
        { color: colors.text.primary },
      ]}
      numberOfLines={compact ? 1 : undefined}
      maxFontSizeMultiplier={maxFontScale}
      accessibilityRole="header"
      testID={`${testID}-title`}
    >
      {title}
    </Text>
  );
  const note = !!subtitle && (
    <Text
      style={[
        compact ? TYPOGRAPHY.caption : TYPOGRAPHY.body,
        align,
        { color: colors.text.secondary },
      ]}
      maxFontSizeMultiplier={maxFontScale}
    >
      {subtitle}
    </Text>
  );

  return (
    <View style={styles.header}>
      <View style={styles.row}>
        <View>
          {onExit && (
            <ExitWizardButton onExit={onExit} disabled={disabled} testID={`${testID}-exit`} />
          )}
        </View>
        {isOneRow && (
          <View style={styles.between}>
            {heading}
            {compact && note}
          </View>
        )}
        <View>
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
      {!isOneRow && heading}
      {!compact && note}
    </View>
  );
}

const styles = StyleSheet.create({
  header: { gap: SPACING.xs, paddingHorizontal: SPACING.xl, paddingVertical: SPACING.sm },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: SPACING.md,
  },
  between: { flex: 1 },
  centred: { textAlign: 'center' },
});
