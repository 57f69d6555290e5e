const path = require('node:path');
const { getConfig } = require('expo/config');
const { getDefaultConfig } = require('expo/metro-config');

const config = getDefaultConfig(__dirname);

// The browser app carries the settings in a module that Metro would otherwise keep from an earlier build.
config.cacheVersion = JSON.stringify(getConfig(__dirname).exp);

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
