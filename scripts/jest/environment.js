// Jest gives a worker half a second to end, and then reports a leak. Node can need longer than that
// to take apart a heap full of React Native, so a worker with nothing left to do leaves at once. One
// with an open timer or handle never gets here. On a slow machine a very large worker is still late.
process.once('beforeExit', () => process.exit());

module.exports = require(require('jest-expo/android/jest-preset').testEnvironment);
