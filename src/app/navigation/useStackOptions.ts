import { useTheme } from '@/ui/ThemeProvider';

/** In every stack the screens draw their own header, on the theme's ground. */
export function useStackOptions() {
  const { colors } = useTheme();
  return { headerShown: false, contentStyle: { backgroundColor: colors.background.primary } };
}
