import Ionicons from '@expo/vector-icons/Ionicons';

/** The app's font files by family name, to be loaded before the first text is drawn. */
export const FONT_FACES: Record<string, number | string> = {
  'Fraunces-Regular': require('@assets/fonts/Fraunces-Regular.ttf'),
  // Android can't slant a face of the app's own: it would take the system's instead.
  'Fraunces-Italic': require('@assets/fonts/Fraunces-Italic.ttf'),
  'Fraunces-SemiBold': require('@assets/fonts/Fraunces-SemiBold.ttf'),
  'Fraunces-Bold': require('@assets/fonts/Fraunces-Bold.ttf'),
  'DMSans-Regular': require('@assets/fonts/DMSans-Regular.ttf'),
  'DMSans-Medium': require('@assets/fonts/DMSans-Medium.ttf'),
  'DMSans-SemiBold': require('@assets/fonts/DMSans-SemiBold.ttf'),
  'DMSans-Bold': require('@assets/fonts/DMSans-Bold.ttf'),
  // In a browser a face that is added later makes all the others load again.
  ...Ionicons.font,
};
