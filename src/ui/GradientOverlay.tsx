import { LinearGradient } from 'expo-linear-gradient';
import { memo } from 'react';
import { StyleSheet, type StyleProp, type ViewStyle } from 'react-native';

interface GradientOverlayProps {
  /** Of the black at the bottom edge. */
  opacity?: number;
  /** Where the darkening begins, as a fraction of the height from the top. */
  startLocation?: number;
  style?: StyleProp<ViewStyle>;
}

/** Darkens the lower part of a photo, so that white text over it can be read. */
export const GradientOverlay = memo(function GradientOverlay({
  opacity = 0.85,
  startLocation = 0.55,
  style,
}: GradientOverlayProps) {
  return (
    <LinearGradient
      colors={['transparent', `rgba(0,0,0,${opacity})`]}
      locations={[startLocation, 1]}
      style={[styles.overlay, style]}
    />
  );
});

const styles = StyleSheet.create({
  overlay: { ...StyleSheet.absoluteFill, pointerEvents: 'none' },
});
