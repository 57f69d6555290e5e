import * as ExpoWebBrowser from 'expo-web-browser';

import type { WebBrowser } from './webBrowser.types';

export const webBrowser: WebBrowser = {
  async open(url, colors) {
    await ExpoWebBrowser.openBrowserAsync(url, {
      ...colors,
      presentationStyle: ExpoWebBrowser.WebBrowserPresentationStyle.PAGE_SHEET,
    });
  },
};
