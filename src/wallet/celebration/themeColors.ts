const DEFAULT_THEME_COLOR = '#E91E63';

/** The shades are reckoned from the six digits, and any other form would give no colour at all. */
export const usableThemeColor = (color: string): string =>
  /^#[0-9a-f]{6}$/i.test(color) ? color : DEFAULT_THEME_COLOR;

export function adjustBrightness(color: string, delta: number): string {
  const digits = color.replace('#', '');
  const channels = [0, 2, 4].map((at) => {
    const value = parseInt(digits.slice(at, at + 2), 16) + delta;
    return Math.max(0, Math.min(255, value)).toString(16).padStart(2, '0');
  });
  return `#${channels.join('')}`;
}
