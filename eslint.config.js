/**
 * Sets the lint rules for the app: Expo's flat config first, then stricter rules for TypeScript
 * and for src, which steer imports and calls to the project's own wrappers. The constants hold the
 * bans with the messages a developer sees, and the exported list applies them by folder. In a flat
 * config the later block wins and replaces a rule's options as a whole, so the order of the blocks
 * matters, and the folder blocks after the one for src repeat the bans they keep.
 */
const expo = require('eslint-config-expo/flat');

// What these draw knows nothing of the theme, the font scaling, the image sizes or the open modals.
const ownComponents = [
  {
    name: 'react-native',
    importNames: ['Text', 'TextInput', 'Image'],
    message:
      'Use Text, TextInput or OptimizedImage from "@/ui/…": they follow theme, font scale and image sizes.',
  },
  {
    name: 'react-native',
    importNames: ['Alert'],
    message:
      'Use showAlert, showConfirm or showChoice from "@/ui/alerts": they also work in the browser.',
  },
  {
    name: 'react-native',
    importNames: ['Modal'],
    message: 'Use Modal from "@/ui/Modal": it goes when another screen comes to the front.',
  },
  {
    name: 'expo-image',
    message: 'Use OptimizedImage from "@/ui/OptimizedImage".',
  },
  {
    name: 'react-native-toast-message',
    message:
      'Use toastManager from "@/ui/toastManager", or toastHost.show from "@/ui/toastHost" to pass the queue: their toasts show above modals and outlast them. ToastLayer draws them.',
  },
];

const untypedTexts = {
  name: 'react-i18next',
  message: 'Use useTranslation from "@/i18n/translator": it knows every key and its insertions.',
};

/**
 * The names in the lookahead end in $, so only exact matches are let through: 'expo-image' passes
 * here, though ownComponents bans it by path, while 'expo-image-picker' is caught.
 */
const nativeServices = {
  regex:
    '^(expo-(?!linear-gradient$|image$|status-bar$)|@react-native-(async-storage|community|firebase|google-signin)/|react-native-(google-mobile-ads|appsflyer|play-install-referrer)|posthog-react-native)',
  message:
    'Feature code reaches device services through "@/platform/…". Add the call to the module there.',
};

/**
 * Matches the code as written: an object called navigation, and a literal screen name as the first
 * argument.
 */
const secondCopy = {
  selector:
    'CallExpression[callee.object.name="navigation"][callee.property.name="navigate"][arguments.0.value=/^(MainTabs|ChatDetail)$/]',
  message:
    'Use navigationService from "@/core/navigation": it returns to open tabs or an open chat, and closes what lies above them.',
};

const backBeneath = {
  selector:
    'CallExpression[callee.object.name="BackHandler"][callee.property.name="addEventListener"]',
  message: 'Use takeBack from "@/core/backButton": it leaves the button to what lies on top.',
};

// The src/ui block drops ownComponents, since the wrappers that replace those imports live there,
// and src/i18n drops untypedTexts for the same reason. src/platform and the tests come last, so a
// test inside src/ui has no import ban at all. For src/core/backButton.ts the whole syntax rule is
// off, secondCopy included.
module.exports = [
  { ignores: ['dist/**', 'android/**', '.expo/**', '.cache/**', 'modules/**/build/**'] },
  ...expo,
  {
    files: ['**/*.{ts,tsx}'],
    rules: {
      '@typescript-eslint/no-explicit-any': 'error',
      '@typescript-eslint/no-require-imports': 'off',
      'react/display-name': 'off',
      'import/order': [
        'error',
        {
          groups: ['builtin', 'external', 'internal', 'parent', ['sibling', 'index']],
          pathGroups: [{ pattern: '@{,assets}/**', group: 'internal' }],
          pathGroupsExcludedImportTypes: [],
          'newlines-between': 'always',
          alphabetize: { order: 'asc', caseInsensitive: true },
        },
      ],
    },
  },
  {
    files: ['src/**/*.{ts,tsx}'],
    rules: {
      'no-restricted-imports': [
        'error',
        { paths: [...ownComponents, untypedTexts], patterns: [nativeServices] },
      ],
      'no-restricted-syntax': ['error', secondCopy, backBeneath],
      'no-console': 'error',
      // A thing has one name, wherever it is imported.
      'import/no-default-export': 'error',
    },
  },
  { files: ['src/i18n/packs/*.ts'], rules: { 'import/no-default-export': 'off' } },
  { files: ['src/core/backButton.ts'], rules: { 'no-restricted-syntax': 'off' } },
  {
    files: ['src/ui/**/*.{ts,tsx}'],
    rules: {
      'no-restricted-imports': ['error', { paths: [untypedTexts], patterns: [nativeServices] }],
    },
  },
  {
    files: ['src/i18n/**/*.{ts,tsx}'],
    rules: {
      'no-restricted-imports': ['error', { paths: ownComponents, patterns: [nativeServices] }],
    },
  },
  {
    files: ['src/platform/**/*.{ts,tsx}', 'src/**/*.test.{ts,tsx}'],
    rules: { 'no-restricted-imports': 'off' },
  },
];
