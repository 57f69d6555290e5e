const path = require('node:path');
const { getConfig } = require('expo/config');
const { getDefaultConfig } = require('expo/metro-config');

const config = getDefaultConfig(__dirname);

// The browser app carries the settings in a module that Metro would otherwise keep from an earlier build.
config.cacheVersion = JSON.stringify(getConfig(__dirname).exp);

// A module runs when something of it is first used, not at the start. One that has to run unasked is
// imported without names in src/app/entry.ts.
config.transformer.getTransformOptions = async () => ({
  transform: {
    experimentalImportSupport: true,
    inlineRequires: true,
    nonInlinedRequires: [
      ...['react', 'react/jsx-runtime', 'react/jsx-dev-runtime', 'react-native', 'expo'],
      // Inlined, a re-export counts as a require, so a package that ships both ESM and CommonJS is
      // bundled twice. With two copies of these the app stays blank.
      ...['i18next', 'react-i18next'],
    ],
  },
});

// The server, the journeys and the build output are no part of the app.
const root = __dirname.replace(/[.*+?^${}()|[\]\\]/g, '\\$&');
config.resolver.blockList = [
  new RegExp(`^${root}${path.sep}(sandbox|e2e|dist|\\.cache)${path.sep}.*`),
  /\.test\.tsx?$/,
];

// `npm run gallery` shows the components in place of the app.
if (process.env.GALLERY) {
  config.resolver.resolveRequest = (context, name, platform) =>
    context.resolveRequest(context, name.replace('src/app/entry', 'gallery/index'), platform);
}

module.exports = config;
