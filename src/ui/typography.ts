export const FONT_WEIGHTS = {
  regular: '400',
  medium: '500',
  semibold: '600',
  bold: '700',
} as const;

/** What a text is for. Colour and alignment are its place's own. */
export const TYPOGRAPHY = {
  logo: { fontFamily: 'Fraunces-SemiBold', fontSize: 32, fontWeight: FONT_WEIGHTS.semibold },
  headline: { fontFamily: 'Fraunces-SemiBold', fontSize: 24, fontWeight: FONT_WEIGHTS.semibold },
  /** A price, an amount or a countdown that is the point of its card. */
  figure: { fontFamily: 'DMSans-Bold', fontSize: 32, lineHeight: 40 },
  /** Of a dialog or a notice. */
  title: { fontFamily: 'DMSans-Bold', fontSize: 20, lineHeight: 26 },
  /** Of a screen's bar, a sheet or a section. */
  heading: { fontFamily: 'DMSans-SemiBold', fontSize: 18, lineHeight: 24 },
  /** The first line of a row in a list. */
  subheading: { fontFamily: 'DMSans-SemiBold', fontSize: 16, lineHeight: 22 },
  /** The message of a screen that says little else. */
  lead: { fontFamily: 'DMSans-Regular', fontSize: 16, lineHeight: 24 },
  /** What a date tells. */
  story: { fontFamily: 'Fraunces-Italic', fontSize: 16, lineHeight: 26 },
  body: {
    fontFamily: 'DMSans-Regular',
    fontSize: 15,
    fontWeight: FONT_WEIGHTS.regular,
    lineHeight: 21,
  },
  button: { fontFamily: 'DMSans-SemiBold', fontSize: 16, fontWeight: FONT_WEIGHTS.semibold },
  /** On a chip or a banner. */
  label: { fontFamily: 'DMSans-Medium', fontSize: 14, lineHeight: 20 },
  /** A hint, or what is wrong with a field. */
  note: { fontFamily: 'DMSans-Regular', fontSize: 14, lineHeight: 20 },
  /** Counters, times and small print. */
  caption: { fontFamily: 'DMSans-Regular', fontSize: 12, lineHeight: 18 },
} as const;

/** The most that the system's font-size setting may enlarge a text. */
export const MAX_FONT_SCALE = 1.353;

/** A custom face ignores the system's bold-text setting, so a bolder face takes its place. */
export const FONT_FAMILY_BOLD_MAP: Readonly<Record<string, string>> = {
  'DMSans-Regular': 'DMSans-Bold',
  'DMSans-Medium': 'DMSans-Bold',
  'DMSans-SemiBold': 'DMSans-Bold',
  'Fraunces-Regular': 'Fraunces-Bold',
  'Fraunces-Italic': 'Fraunces-Bold',
  'Fraunces-SemiBold': 'Fraunces-Bold',
};
