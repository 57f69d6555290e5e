// Tests see the browser face of every device service: one double for each, and the one that ships.
module.exports = {
  preset: 'jest-expo/android',
  testMatch: ['<rootDir>/{src,sandbox,modules,scripts}/**/*.test.{ts,tsx}'],
  moduleNameMapper: {
    '^@/platform/([\\w-]+)$': ['<rootDir>/src/platform/$1.web', '<rootDir>/src/platform/$1'],
    '^@/(.*)$': '<rootDir>/src/$1',
    '^@assets/(.*)$': '<rootDir>/assets/$1',
  },
  setupFiles: ['<rootDir>/scripts/jest/setup.ts'],
  setupFilesAfterEnv: ['<rootDir>/scripts/jest/afterEnv.ts'],
  testPathIgnorePatterns: ['/node_modules/', '/dist/', '/android/'],
};
