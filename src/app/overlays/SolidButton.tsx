import { StyleSheet } from 'react-native';

import { Button, type ButtonProps } from '@/ui/Button';
import { LightTheme } from '@/ui/ThemeProvider';

/** The way out of an overlay. It needs no theme, so it works where there is none. */
export function SolidButton(button: Omit<ButtonProps, 'style'>) {
  return (
    <LightTheme>
      <Button {...button} pressedOpacity={0.8} style={button.disabled && styles.disabled} />
    </LightTheme>
  );
}

const styles = StyleSheet.create({ disabled: { opacity: 0.6 } });
