import { StyleSheet, View } from 'react-native';

import { COLORS } from '@/ui/colors';
import { Text } from '@/ui/Text';

/** Fills the place of a photo that a character doesn't have. */
export function Initial({ name, size }: { name: string; size: number }) {
  return (
    <View style={styles.block} aria-hidden>
      <Text style={[styles.letter, { fontSize: size }]} allowFontScaling={false}>
        {[...name][0]}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  block: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: `${COLORS.primary}20`,
  },
  letter: { fontFamily: 'DMSans-Bold', color: COLORS.primary },
});
