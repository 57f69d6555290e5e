/** In a browser the page has a direction, not the app. */
export const isLayoutRTL = (): boolean => document.documentElement.dir === 'rtl';
