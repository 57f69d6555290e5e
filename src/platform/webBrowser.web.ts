import type { WebBrowser } from './webBrowser';

export const webBrowser: WebBrowser = {
  open: async (url) => void globalThis.open?.(url, '_blank', 'noopener'),
};
