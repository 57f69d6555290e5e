export interface WebBrowserColors {
  controlsColor?: string;
  toolbarColor?: string;
}

export interface WebBrowser {
  /** Shows a web page inside the app. */
  open(url: string, colors?: WebBrowserColors): Promise<void>;
}
