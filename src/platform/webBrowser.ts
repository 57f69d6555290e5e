import * as ExpoWebBrowser from 'expo-web-browser';

export interface WebBrowserColors {
  controlsColor?: string;
  toolbarColor?: string;
}

export interface WebBrowser {
  /** Shows a web page inside the app. */
  open(url: string, colors?: WebBrowserColors): Promise<void>;
}

export const webBrowser: WebBrowser = {
  async open(url, colors) {
    await ExpoWebBrowser.openBrowserAsync(url, {
      ...colors,
      presentationStyle: ExpoWebBrowser.WebBrowserPresentationStyle.PAGE_SHEET,
    });
  },
};
