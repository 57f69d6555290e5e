import type { ExpoConfig } from 'expo/config';
import { AndroidConfig, withAndroidManifest, withGradleProperties } from 'expo/config-plugins';

import { version } from './package.json';

// Every setting has a place in the README; the app runs without any of them.
const setting = (name: string) => process.env[name] ?? '';

const androidPackage = 'app.zavrin.client';
const googleServicesFile = setting('GOOGLE_SERVICES_FILE');
const updatesUrl = setting('UPDATES_URL');

const languages = [
  ...['en', 'fr', 'de', 'es-ES', 'es-419', 'pt-PT', 'pt-BR'],
  ...['ja', 'ko', 'zh-Hans', 'zh-Hant', 'ar'],
];

/** Android gives a text with a weight the system's font, unless it knows the face's own weight. */
const fontFace = (fontFamily: string, weight: number) => ({
  fontFamily,
  fontDefinitions: [{ path: `./assets/fonts/${fontFamily}.ttf`, weight }],
});

const config: ExpoConfig = {
  name: 'Zavrin',
  slug: 'zavrin',
  scheme: 'zavrin',
  version,
  platforms: ['android', 'web'],
  icon: './assets/icon/icon.png',
  android: {
    package: androidPackage,
    adaptiveIcon: {
      foregroundImage: './assets/icon/foreground.png',
      backgroundImage: './assets/icon/background.png',
      monochromeImage: './assets/icon/monochrome.png',
    },
    // A copy on another phone would hold the session's records without the keys that belong to them.
    allowBackup: false,
    // Packages add them, and nothing here uses them: drawing over other apps, reading chosen photos.
    blockedPermissions: [
      'android.permission.SYSTEM_ALERT_WINDOW',
      'android.permission.READ_MEDIA_VISUAL_USER_SELECTED',
    ],
    ...(googleServicesFile && { googleServicesFile }),
  },
  web: { bundler: 'metro', output: 'single', favicon: './assets/icon/favicon.png' },
  runtimeVersion: { policy: 'appVersion' },
  // The app itself asks for updates, while it can show that it does.
  updates: updatesUrl
    ? { url: updatesUrl, checkAutomatically: 'ON_ERROR_RECOVERY' }
    : { enabled: false },
  plugins: [
    [
      'expo-font',
      {
        android: {
          fonts: [
            fontFace('Fraunces-Regular', 400),
            fontFace('Fraunces-Italic', 400),
            fontFace('Fraunces-SemiBold', 600),
            fontFace('Fraunces-Bold', 700),
            fontFace('DMSans-Regular', 400),
            fontFace('DMSans-Medium', 500),
            fontFace('DMSans-SemiBold', 600),
            fontFace('DMSans-Bold', 700),
          ],
        },
      },
    ],
    [
      'expo-splash-screen',
      {
        image: './assets/icon/splash.png',
        imageWidth: 200,
        backgroundColor: '#FAFAFA',
        dark: { backgroundColor: '#000000' },
      },
    ],
    // Android offers exactly these under the app's own language setting.
    ['expo-localization', { supportsRTL: true, supportedLocales: { android: languages } }],
    ['expo-notifications', { icon: './assets/icon/notification.png' }],
    ['expo-secure-store', { configureAndroidBackup: false }],
    // The app takes and saves photos, and never records sound.
    ['expo-image-picker', { microphonePermission: false }],
    ['expo-media-library', { granularPermissions: [] }],
    [
      'react-native-google-mobile-ads',
      {
        // Without an id the ad service crashes the app at its start; this one is Google's for trials.
        androidAppId: setting('ADMOB_APP_ID') || 'ca-app-pub-3940256099942544~3347511713',
        // There is no iPhone app, but the package warns of a missing id at every command.
        iosAppId: '',
      },
    ],
    ...(googleServicesFile
      ? [
          '@react-native-firebase/app',
          '@react-native-firebase/messaging',
          '@react-native-firebase/crashlytics',
        ]
      : []),
  ],
  extra: {
    // Expo Router isn't used. Without a root, every command announces src/app as its folder.
    router: { root: 'none' },

    apiBaseUrl: setting('API_BASE_URL'),
    apiFallbackUrls: setting('API_FALLBACK_URLS'),
    cfImagesUrl: setting('CF_IMAGES_URL'),

    googleClientId: setting('GOOGLE_CLIENT_ID'),
    googleIosClientId: setting('GOOGLE_IOS_CLIENT_ID'),
    appleClientId: setting('APPLE_CLIENT_ID'),
    firebaseConfig: setting('FIREBASE_CONFIG'),
    firebaseVapidKey: setting('FIREBASE_VAPID_KEY'),

    posthogApiKey: setting('POSTHOG_API_KEY'),
    posthogHost: setting('POSTHOG_HOST'),
    appsFlyerDevKey: setting('APPSFLYER_DEV_KEY'),
    appsFlyerAppId: setting('APPSFLYER_APP_ID'),
    appsFlyerOneLinkSubdomain: setting('APPSFLYER_ONELINK_SUBDOMAIN'),
    metaPixelId: setting('META_PIXEL_ID'),
    googleMeasurementId: setting('GOOGLE_MEASUREMENT_ID'),
    tiktokPixelId: setting('TIKTOK_PIXEL_ID'),

    onboardingVideoBaseUrl: setting('ONBOARDING_VIDEO_BASE_URL'),
    legalSiteUrl: setting('LEGAL_SITE_URL'),
    webAppUrl: setting('WEB_APP_URL'),
    storeUrl:
      setting('STORE_URL') || `https://play.google.com/store/apps/details?id=${androidPackage}`,
    storeReviewUrl: setting('STORE_REVIEW_URL'),
    staffEmailDomain: setting('STAFF_EMAIL_DOMAIN'),
    relayEmailDomain: setting('RELAY_EMAIL_DOMAIN') || 'privaterelay.appleid.com',
    enableSuggestReply: setting('ENABLE_SUGGEST_REPLY') === 'true',
  },
};

const withManifest = (app: ExpoConfig) =>
  withAndroidManifest(app, (android) => {
    const application = AndroidConfig.Manifest.getMainApplicationOrThrow(android.modResults);
    // Several packages may have their own say on these, and two that differ end the build.
    Object.assign(application.$, { 'tools:replace': 'android:allowBackup' });
    const adServices = 'android.adservices.AD_SERVICES_CONFIG';
    Object.assign(application, {
      property: [{ $: { 'android:name': adServices, 'tools:node': 'remove' } }],
    });
    // For each change that isn't named here Android makes the activity anew, and Expo doesn't register
    // the photo picker again.
    const activity = AndroidConfig.Manifest.getMainActivityOrThrow(android.modResults);
    activity.$['android:configChanges'] += '|fontScale|density|fontWeightAdjustment|navigation';
    return android;
  });

/** With the template's 512 MB of Metaspace a release build runs out of memory. */
const withRoomToBuild = (app: ExpoConfig) =>
  withGradleProperties(app, (gradle) => {
    const name = 'org.gradle.jvmargs';
    gradle.modResults = [
      ...gradle.modResults.filter((line) => line.type !== 'property' || line.key !== name),
      { type: 'property', key: name, value: '-Xmx4096m -XX:MaxMetaspaceSize=1536m' },
    ];
    return gradle;
  });

export default withRoomToBuild(withManifest(config));
