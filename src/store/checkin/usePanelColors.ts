import { useTheme } from '@/ui/ThemeProvider';

/** For what lies on a card: the dark theme's usual lines and panels have the card's own colour. */
export function usePanelColors() {
  const { colors, theme } = useTheme();
  return {
    line: colors.border.dark,
    panel: theme === 'dark' ? colors.background.tertiary : colors.background.secondary,
  };
}
