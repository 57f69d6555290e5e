/** What was fixed when the app was built. A text that was not set is empty. */
export interface Settings {
  readonly apiBaseUrl: string;
  /** Comma-separated. */
  readonly apiFallbackUrls: string;
  readonly cfImagesUrl: string;

  readonly googleClientId: string;
  readonly googleIosClientId: string;
  readonly appleClientId: string;

  /** JSON text. */
  readonly firebaseConfig: string;
  readonly firebaseVapidKey: string;

  readonly posthogApiKey: string;
  readonly posthogHost: string;
  readonly appsFlyerDevKey: string;
  readonly appsFlyerAppId: string;
  readonly appsFlyerOneLinkSubdomain: string;
  readonly metaPixelId: string;
  readonly googleMeasurementId: string;
  readonly tiktokPixelId: string;

  readonly onboardingVideoBaseUrl: string;
  /** The web site with the legal pages, without a trailing slash. */
  readonly legalSiteUrl: string;
  /** The web version of the app, without a trailing slash. */
  readonly webAppUrl: string;
  readonly storeUrl: string;
  readonly storeReviewUrl: string;
  /** An at sign and the domain, in lower case. */
  readonly staffEmailDomain: string;
  readonly relayEmailDomain: string;
  readonly enableSuggestReply: boolean;
}
