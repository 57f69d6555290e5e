import type { ExpoConfig } from 'expo/config';

const setting = (name: string) => process.env[name] ?? '';

const config: ExpoConfig = {
  name: 'Zavrin',
  slug: 'zavrin',
  scheme: 'zavrin',
  version: '1.0.0',
  platforms: ['android', 'web'],
  userInterfaceStyle: 'automatic',
  android: { package: 'app.zavrin.client' },
  web: { bundler: 'metro', output: 'single' },
  extra: {
    apiBaseUrl: setting('API_BASE_URL'),
  },
};

export default config;
