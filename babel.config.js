/** A worklet carries its own source as a text, for a phone's UI thread. A browser has no such thread. */
const BROWSER = {
  presets: [['babel-preset-expo', { worklets: false, reanimated: false }]],
  plugins: [['react-native-worklets/plugin', { omitNativeOnlyData: true }]],
};

const PHONE = { presets: ['babel-preset-expo'] };

/** Tests load the language packs through the app's own loaders. */
const TESTS = {
  overrides: [{ include: './src/i18n', plugins: ['./scripts/jest/importAsRequire'] }],
};

module.exports = (api) => ({
  ...(api.caller((caller) => caller?.platform === 'web') ? BROWSER : PHONE),
  ...(api.env('test') && TESTS),
});
