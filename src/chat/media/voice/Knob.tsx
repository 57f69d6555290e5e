/*
 * Draws the round button face of a voice note: a spinner while something is awaited, otherwise an
 * icon on a coloured ground. It handles no presses itself; the notes wrap it in their own
 * pressable where one is needed.
 */
import Ionicons from '@expo/vector-icons/Ionicons';
import { LinearGradient } from 'expo-linear-gradient';
import { ActivityIndicator, StyleSheet, View } from 'react-native';

import { BORDER_RADIUS } from '@/ui/scales';
import { useTheme } from '@/ui/ThemeProvider';

/**
 * Exported because the clock under a note takes it as its least width, which centres short times
 * below the knob.
 */
export const KNOB_SIZE = 36;

/** The round face at the start of a voice note. */
export function Knob({ face }: { face: 'unlock' | 'waiting' | 'play' | 'pause' }) {
  const { colors } = useTheme();
  if (face === 'waiting') {
    return (
      <View style={[styles.knob, { backgroundColor: colors.text.tertiary }]}>
        <ActivityIndicator size="small" color={colors.white} />
      </View>
    );
  }

  // A locked note shows the play icon too. What sets it apart is the gradient behind the icon,
  // where play and pause have the plain primary colour.
  const name = face === 'pause' ? 'pause' : 'play';
  const icon = (
    <Ionicons name={name} size={18} color={colors.white} style={name === 'play' && styles.play} />
  );
  return face === 'unlock' ? (
    <LinearGradient colors={colors.buttonGradient} style={styles.knob}>
      {icon}
    </LinearGradient>
  ) : (
    <View style={[styles.knob, { backgroundColor: colors.primary }]}>{icon}</View>
  );
}

const styles = StyleSheet.create({
  knob: {
    width: KNOB_SIZE,
    height: KNOB_SIZE,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: BORDER_RADIUS.round,
  },
  // A triangle's weight lies left of its middle.
  play: { transform: [{ translateX: 1 }] },
});
