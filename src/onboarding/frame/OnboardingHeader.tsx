import { StyleSheet, View } from 'react-native';

import { SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';

import { BackButton, BACK_BUTTON_SIZE } from './BackButton';

interface OnboardingHeaderProps {
  title: string;
  showBackButton?: boolean;
  onBackPress?: () => void;
  testID?: string;
}

export function OnboardingHeader({
  title,
  showBackButton = false,
  onBackPress,
  testID,
}: OnboardingHeaderProps) {
  const { colors } = useTheme();
  const prefix = testID ?? 'onboarding-header';
  return (
    <View style={styles.row} testID={testID}>
      <View style={styles.slot}>
        {showBackButton && <BackButton onPress={onBackPress} testID={`${prefix}-back-button`} />}
      </View>
      <Text
        style={[styles.title, { color: colors.text.primary }]}
        accessibilityRole="header"
        testID={`${prefix}-title`}
      >
        {title}
      </Text>
      <View style={styles.slot} />
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', padding: SPACING.lg },
  slot: { width: BACK_BUTTON_SIZE, height: BACK_BUTTON_SIZE },
  title: { flex: 1, fontFamily: 'DMSans-Bold', fontSize: 22, textAlign: 'center' },
});
