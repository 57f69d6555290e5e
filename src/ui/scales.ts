export const SPACING = { xs: 4, sm: 8, md: 12, lg: 16, xl: 24, xxl: 32 } as const;

/** `round` is larger than any element: a pill on a wide one, a circle on a square one. */
export const BORDER_RADIUS = { sm: 8, md: 12, lg: 16, xl: 20, xxl: 24, round: 9999 } as const;
