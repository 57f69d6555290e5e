/** A worklet carries its own source as a text, for a phone's UI thread. A browser has no such thread. */
const BROWSER = {
  presets: [['babel-preset-expo', { worklets: false, reanimated: false }]],
  plugins: [['react-native-worklets/plugin', { omitNativeOnlyData: true }]],
};

module.exports = (api) =>
  api.caller((caller) => caller?.platform === 'web') ? BROWSER : { presets: ['babel-preset-expo'] };
