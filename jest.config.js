// Tests see the browser face of every device service: one double for each, and the one that ships.
const app = {
  displayName: 'app',
  preset: 'jest-expo/android',
  testEnvironment: '<rootDir>/scripts/jest/environment.js',
  testMatch: ['<rootDir>/{src,modules,scripts}/**/*.test.{ts,tsx}'],
  moduleNameMapper: {
    '^@/platform/([\\w-]+)$': ['<rootDir>/src/platform/$1.web', '<rootDir>/src/platform/$1'],
    '^@/(.*)$': '<rootDir>/src/$1',
    '^@assets/(.*)$': '<rootDir>/assets/$1',
  },
  setupFiles: ['react-native-gesture-handler/jestSetup', '<rootDir>/scripts/jest/setup.ts'],
  setupFilesAfterEnv: ['<rootDir>/scripts/jest/afterEnv.ts'],
  testPathIgnorePatterns: ['/node_modules/', '/dist/', '<rootDir>/android/'],
};

// The server runs on Node alone: the app's preset would give it a phone's fetch and timers.
const sandbox = {
  displayName: 'sandbox',
  testEnvironment: 'node',
  testMatch: ['<rootDir>/sandbox/**/*.test.ts'],
  transform: {
    '\\.ts$': ['babel-jest', { caller: { name: 'jest', platform: 'web', isServer: true } }],
  },
  setupFilesAfterEnv: ['<rootDir>/scripts/jest/afterEnv.ts'],
};

module.exports = {
  projects: [app, sandbox],
  // The first test of a file also pays for compiling what it loads.
  testTimeout: 30_000,
};
