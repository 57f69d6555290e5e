/*
 * Draws the wordmark twice in one box: a gradient copy, moved by 0.75 to the right and down, and
 * the plain one over it. What peeks out from behind is the edge.
 */
import MaskedView from '@react-native-masked-view/masked-view';
import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet, View, type ViewProps } from 'react-native';

import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

/** The wordmark with a thin gradient edge towards the bottom right. */
export function HeaderLogo({ style, testID }: Pick<ViewProps, 'style' | 'testID'>) {
  const { colors } = useTheme();
  const [magenta] = colors.primaryGradient;
  // The edge comes first so that it lies beneath, and is hidden from screen readers, which would
  // otherwise read the name twice. Only the opacity of the mask's text counts.
  return (
    <View style={style} testID={testID}>
      <View style={styles.edge} aria-hidden>
        <MaskedView
          style={styles.fill}
          maskElement={<Text style={[styles.wordmark, { color: magenta }]}>zavrin</Text>}
        >
          <LinearGradient
            colors={colors.primaryGradient}
            start={{ x: 0, y: 0 }}
            end={{ x: 1, y: 1 }}
            style={styles.fill}
          />
        </MaskedView>
      </View>
      <Text style={[styles.wordmark, { color: colors.logo }]}>zavrin</Text>
    </View>
  );
}

/**
 * The plain text alone gives the box its size, and `edge` fills it. Both copies need the same
 * `wordmark` style, or the letters wouldn't line up.
 */
const styles = StyleSheet.create({
  edge: { ...StyleSheet.absoluteFill, transform: [{ translateX: 0.75 }, { translateY: 0.75 }] },
  fill: { flex: 1 },
  wordmark: {
    fontFamily: TYPOGRAPHY.logo.fontFamily,
    fontSize: 24,
    fontWeight: '400',
    letterSpacing: -1,
  },
});
