import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';

import { COLORS } from '@/ui/colors';
import { Text } from '@/ui/Text';
import { TypingDotsIndicator } from '@/ui/TypingDotsIndicator';
import { TYPOGRAPHY } from '@/ui/typography';

interface SendingPhotoIndicatorProps {
  style?: StyleProp<ViewStyle>;
  dotColor?: string;
  dotSize?: number;
  testID?: string;
}

/** Stands in the chat list for the last message, while a photo is being made. */
export function SendingPhotoIndicator({ style, testID, ...dots }: SendingPhotoIndicatorProps) {
  return (
    <View style={[styles.line, style]} testID={testID}>
      <Text style={styles.text}>📷</Text>
      <Text style={styles.text}>sending</Text>
      <TypingDotsIndicator {...dots} />
    </View>
  );
}

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  text: { ...TYPOGRAPHY.note, color: COLORS.text.tertiary },
});
