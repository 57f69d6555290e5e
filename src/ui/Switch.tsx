import { Switch as NativeSwitch, Platform, type SwitchProps } from 'react-native';

import { useTheme } from './ThemeProvider';

export function Switch(props: SwitchProps) {
  const { theme, colors } = useTheme();
  const off = theme === 'dark' ? colors.border.dark : colors.chat.disabled;
  return (
    <NativeSwitch
      accessibilityRole="switch"
      trackColor={{ false: off, true: colors.primary }}
      thumbColor={colors.white}
      // The browser's has a second colour for its thumb, and holds a switch for screen readers itself.
      {...(Platform.OS === 'web' && { activeThumbColor: colors.white, accessibilityRole: 'none' })}
      {...props}
    />
  );
}
