/*
 * Shows a character's picture, or the first letter of the name on a tinted ground when there is
 * none. Both forms fill their parent absolutely, so the parent must have a size of its own.
 */
import { StyleSheet, View } from 'react-native';

import { COLORS } from '@/ui/colors';
import { OptimizedImage } from '@/ui/OptimizedImage';
import { Text } from '@/ui/Text';

import type { CreatorCharacter } from '../types';

interface InitialProps {
  name: string;
  size: number;
  testID?: string;
}

/** Fills the place of a picture that somebody doesn't have. */
export function Initial({ name, size, testID }: InitialProps) {
  // Spreading the name splits it by code points, so an emoji made of a surrogate pair isn't cut in
  // half. An empty name gives '?'.
  return (
    <View style={styles.ground} testID={testID}>
      <Text style={[styles.letter, { fontSize: size }]} allowFontScaling={false} aria-hidden>
        {[...name][0]?.toUpperCase() ?? '?'}
      </Text>
    </View>
  );
}

interface PortraitProps {
  character: CreatorCharacter;
  /**
   * Font size of the letter, used only when there is no picture.
   */
  initialSize: number;
}

/** Fills its parent. */
export function Portrait({ character: { name, reference_image_url }, initialSize }: PortraitProps) {
  if (!reference_image_url) return <Initial name={name} size={initialSize} />;
  return (
    <OptimizedImage
      source={reference_image_url}
      preset="characterCard"
      contentPosition="top"
      style={StyleSheet.absoluteFill}
      accessibilityLabel={`${name} portrait`}
    />
  );
}

const styles = StyleSheet.create({
  ground: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: `${COLORS.primary}26`,
  },
  letter: { fontFamily: 'DMSans-Bold', color: COLORS.primary },
});
