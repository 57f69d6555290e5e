import { StyleSheet } from 'react-native';

/** The height of the buttons, and of the field with one line in it. */
export const CONTROL_SIZE = 36;

export const barStyles = StyleSheet.create({
  button: {
    width: CONTROL_SIZE,
    height: CONTROL_SIZE,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: CONTROL_SIZE / 2,
  },
  dimmed: { opacity: 0.5 },
});
