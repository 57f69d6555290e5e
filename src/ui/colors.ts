/**
 * Builds the complete set of colours for one theme. Colours with several uses are named first and
 * then spread over the returned object, so one edit reaches each of their places; the rest are
 * written where they are used. The object's shape also defines ThemeColors, and the function runs
 * once per theme when the module loads.
 */
function palette(theme: 'light' | 'dark') {
  // The light colour comes first: themed('#FAFAFA', '#000000') gives '#000000' in the dark theme.
  // Swapped arguments would still compile.
  const themed = (light: string, dark: string) => (theme === 'dark' ? dark : light);

  // The same in both themes. primaryFaded repeats this colour as rgba(88, 56, 250, 0.7), so the
  // two have to be changed together.
  const violet = '#5838fa';
  const magenta = '#b800e0';
  // Stays white in the dark theme, unlike the themed colours that are white only in the light one.
  const white = '#FFFFFF';
  const black = '#000000';
  // The tuple type promises exactly two colours; without it the type would be a plain string
  // array. Both gradients in the result share this one array.
  const brandGradient: readonly [string, string] = [magenta, violet];

  const page = themed('#FAFAFA', '#000000');
  // In the dark theme this equals surface, so a panel on a surface doesn't stand out there;
  // background.tertiary is the lighter step.
  const panel = themed('#F0F0F3', '#1C1C1E');
  const field = themed('#F5F7FF', '#1C1C1E');
  // Also serves as text.dark, which therefore turns white in the dark theme, while background.dark
  // is black in both.
  const ink = themed('#1E1B4B', '#FFFFFF');
  const inkSoft = themed('#6B7280', '#8E8E93');
  const inkFaint = themed('#8E8E93', '#636366');
  // In the dark theme this is the colour of panels and surfaces too, so such a border vanishes on
  // them; border.medium and border.dark are lighter there. In the light theme all three are alike.
  const line = themed('#E0E7FF', '#1C1C1E');

  return {
    primary: violet,
    primaryFaded: 'rgba(88, 56, 250, 0.7)',
    secondary: violet,
    accent: magenta,
    primaryGradient: brandGradient,
    buttonGradient: brandGradient,
    white,
    black,
    surface: themed('#FFFFFF', '#1C1C1E'),
    background: {
      primary: page,
      secondary: panel,
      tertiary: themed('#FFFFFF', '#2C2C2E'),
      dark: black,
      light: field,
      warning: themed('#FEF6E6', '#2A2210'),
      error: themed('#FDF0F4', '#2D1520'),
      info: themed('#F0F8FF', '#001833'),
    },
    backgroundPrimary: page,
    backgroundSecondary: panel,
    cardBg: themed('#FFFFFF', '#0A0A0A'),
    inputBg: field,
    tabBarBg: themed('#FFFFFF', '#000000'),
    tabBarActive: themed('#1A1625', '#C7C7CC'),
    text: {
      primary: ink,
      secondary: inkSoft,
      tertiary: inkFaint,
      quaternary: ink,
      inverse: themed('#FFFFFF', '#1E1B4B'),
      light: inkFaint,
      dark: ink,
      link: violet,
      warning: themed('#9A6700', '#F5C34B'),
      error: themed('#C41E5C', '#F472A8'),
      success: '#6BCF7E',
      orange: themed('#D97706', '#FFB366'),
    },
    textPrimary: ink,
    textSecondary: inkSoft,
    border: {
      light: line,
      medium: themed('#E0E7FF', '#2C2C2E'),
      dark: themed('#E0E7FF', '#3C3C3E'),
      warning: themed('#E8C97A', '#5A4A1A'),
      error: themed('#E899B8', '#5C2A3D'),
      white,
    },
    borderColor: line,
    status: {
      success: '#4CD964',
      error: '#FF3B30',
      warning: '#FFA06B',
      info: '#4DABF7',
      online: '#4CD964',
      busy: '#FFA06B',
      offline: themed('#999999', '#636366'),
    },
    chat: {
      myMessage: violet,
      otherMessage: themed('#E9E9EB', '#1C1C1E'),
      myMessageText: white,
      otherMessageText: ink,
      myMessageNarration: '#E4DEFF',
      otherMessageNarration: themed('#55517A', '#B9B3DD'),
      inputBackground: field,
      disabled: themed('#CCCCCC', '#3C3C3E'),
      typing: inkSoft,
    },
    shadow: {
      default: '#000',
      light: themed('rgba(0, 0, 0, 0.1)', 'rgba(0, 0, 0, 0.3)'),
      medium: themed('rgba(0, 0, 0, 0.2)', 'rgba(0, 0, 0, 0.4)'),
      dark: themed('rgba(0, 0, 0, 0.3)', 'rgba(0, 0, 0, 0.5)'),
    },
    indicator: { primary: violet, secondary: white },
    placeholder: inkSoft,
    logo: themed('#1A1625', '#FAFAFF'),
    swipe: {
      reject: '#FE3C72',
      rejectShadow: themed('rgba(254, 60, 114, 0.4)', 'rgba(254, 60, 114, 0.5)'),
      like: '#00D9A5',
      likeShadow: themed('rgba(0, 217, 165, 0.4)', 'rgba(0, 217, 165, 0.5)'),
      superLike: '#00D0FF',
      superLikeShadow: themed('rgba(0, 208, 255, 0.4)', 'rgba(0, 208, 255, 0.5)'),
    },
    personality: {
      intellectual: '#4A90E2',
      adventurous: '#FF6B35',
      romantic: '#FF8FA3',
      mysterious: '#8B5CF6',
    },
    rarity: {
      common: {
        border: '#E0E0E0',
        glow: 'rgba(224, 224, 224, 0.5)',
        background: 'rgba(224, 224, 224, 0.1)',
      },
      rare: {
        border: '#4A90E2',
        glow: 'rgba(74, 144, 226, 0.7)',
        background: 'rgba(74, 144, 226, 0.15)',
      },
      epic: {
        border: '#8B5CF6',
        glow: 'rgba(139, 92, 246, 0.8)',
        background: 'rgba(139, 92, 246, 0.15)',
      },
      legendary: {
        border: '#FFD700',
        glow: 'rgba(255, 215, 0, 0.9)',
        background: 'rgba(255, 215, 0, 0.2)',
      },
    },
    category: {
      'slow-burn': '#E67E22',
      'enemies-to-lovers': '#C0392B',
      sunshine: '#F1C40F',
      'brooding-loner': '#34495E',
      protector: '#2980B9',
      'dark-intense': '#8E44AD',
      mysterious: '#1ABC9C',
      'chaotic-energy': '#E74C3C',
      flirt: '#E91E63',
      romantic: '#FF6B81',
    },
  };
}

/**
 * Derived from the returned object, so a colour added there needs no second declaration and exists
 * in both themes.
 */
export type ThemeColors = ReturnType<typeof palette>;

/**
 * Built once, so each theme keeps the same object for the whole run and can be compared by
 * reference.
 */
export const LIGHT_COLORS: ThemeColors = palette('light');
export const DARK_COLORS: ThemeColors = palette('dark');

/** For code that can't reach the theme. It stays light in the dark theme. */
export const COLORS = LIGHT_COLORS;

/** For text and scrims over photos: the same in both themes. */
export const OVERLAY_COLORS = {
  text: '#FFFFFF',
  textFaded: 'rgba(255, 255, 255, 0.85)',
  backgroundLight: 'rgba(0, 0, 0, 0.3)',
  backgroundMedium: 'rgba(0, 0, 0, 0.5)',
  backgroundSemiHeavy: 'rgba(0, 0, 0, 0.6)',
  backgroundHeavy: 'rgba(0, 0, 0, 0.85)',
  backgroundOpaque: 'rgba(0, 0, 0, 0.97)',
  whiteSubtle: 'rgba(255, 255, 255, 0.3)',
  lockBackdrop: 'rgba(0, 0, 0, 0.5)',
  levelBadge: 'rgba(0, 0, 0, 0.7)',
} as const;
