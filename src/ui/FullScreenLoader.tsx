import { ActivityIndicator, StyleSheet, View } from 'react-native';

import { COLORS } from './colors';
import { SPACING } from './scales';
import { Text } from './Text';

export function FullScreenLoader({ text, subtext }: { text?: string; subtext?: string }) {
  return (
    <View style={styles.area}>
      <ActivityIndicator size="large" color={COLORS.primary} />
      {!!text && <Text style={styles.text}>{text}</Text>}
      {!!subtext && <Text style={styles.subtext}>{subtext}</Text>}
    </View>
  );
}

const styles = StyleSheet.create({
  area: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    padding: SPACING.xl,
    backgroundColor: COLORS.background.primary,
  },
  text: {
    marginTop: SPACING.lg,
    fontFamily: 'DMSans-SemiBold',
    fontSize: 18,
    fontWeight: '600',
    textAlign: 'center',
    color: COLORS.text.primary,
  },
  subtext: {
    marginTop: SPACING.sm,
    fontFamily: 'DMSans-Regular',
    fontSize: 14,
    textAlign: 'center',
    color: COLORS.text.secondary,
  },
});
