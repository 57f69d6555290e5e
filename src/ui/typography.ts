export const FONT_WEIGHTS = {
  regular: '400',
  medium: '500',
  semibold: '600',
  bold: '700',
} as const;

export const TYPOGRAPHY = {
  logo: { fontFamily: 'Fraunces-SemiBold', fontSize: 32, fontWeight: FONT_WEIGHTS.semibold },
  headline: { fontFamily: 'Fraunces-SemiBold', fontSize: 24, fontWeight: FONT_WEIGHTS.semibold },
  body: {
    fontFamily: 'DMSans-Regular',
    fontSize: 15,
    fontWeight: FONT_WEIGHTS.regular,
    lineHeight: 21,
  },
  button: { fontFamily: 'DMSans-SemiBold', fontSize: 16, fontWeight: FONT_WEIGHTS.semibold },
} as const;

/** The most that the system's font-size setting may enlarge a text. */
export const MAX_FONT_SCALE = 1.353;

/** A custom face ignores the system's bold-text setting, so a bolder face takes its place. */
export const FONT_FAMILY_BOLD_MAP: Readonly<Record<string, string>> = {
  'DMSans-Regular': 'DMSans-Bold',
  'DMSans-Medium': 'DMSans-Bold',
  'DMSans-SemiBold': 'DMSans-Bold',
  'Fraunces-Regular': 'Fraunces-Bold',
  'Fraunces-SemiBold': 'Fraunces-Bold',
};
