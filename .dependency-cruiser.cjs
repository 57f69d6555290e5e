/* global __dirname */
const { readFileSync } = require('node:fs');

/** The walls of the house. Each comment is the cure that a failing check prints. */
const storeys = [
  'platform',
  'core',
  'analytics',
  'i18n',
  'api',
  'ui',
  'account',
  'wallet|chat|discovery|dates|personas|creation|onboarding|notifications|store|attribution',
  'app',
];
const test = '\\.test\\.tsx?$';
const records = '^src/[^/]+/types\\.ts$';
const indexes = '^src/app/(components|hooks)Index\\.ts$';
const services = readFileSync(`${__dirname}/src/app/services.ts`, 'utf8');
const loadedAtStart = [...services.matchAll(/^import '@\/(.+)';$/gm)].map(
  ([, file]) => `^src/${file}\\.ts$`,
);

const storeyWalls = storeys.slice(0, -1).map((storey, index) => ({
  name: 'one-order-of-storeys',
  comment: `The order is ${storeys.join(', ')}: each imports only those before it, and anybody's types.ts. Pass what it needs as an argument, or move the code to a later storey.`,
  severity: 'error',
  from: { path: `^src/(${storey})/` },
  to: { path: `^src/(${storeys.slice(index + 1).join('|')})/`, pathNot: records },
}));

module.exports = {
  forbidden: [
    {
      name: 'no-import-cycles',
      comment:
        'Files import each other in a circle. Move the shared types or the shared function into a file of their own.',
      severity: 'error',
      from: {},
      to: { circular: true },
    },
    {
      name: 'front-door-only',
      comment:
        "A subfolder is private to its subsystem. Import a file that lies directly in the subsystem's folder, or move the thing you need there.",
      severity: 'error',
      from: { path: '^src/([^/]+)/', pathNot: indexes },
      to: { path: '^src/([^/]+)/[^/]+/', pathNot: '^src/$1/' },
    },
    {
      name: 'indexes-stay-out-of-the-app',
      comment:
        'An index brings everything that it names into the bundle that imports it. Import the thing from its own file.',
      severity: 'error',
      from: { path: '^src/', pathNot: test },
      to: { path: indexes },
    },
    ...storeyWalls,
    {
      name: 'records-import-only-records',
      comment:
        'Everyone may import a types.ts, so it imports only other types.ts. Move the type that it needs into one.',
      severity: 'error',
      from: { path: records },
      to: { path: '^src/', pathNot: records },
    },
    {
      name: 'screens-belong-to-the-app',
      comment:
        "Only app/ imports another folder's screen, stack or navigator. Go there by its route, or let app/ hand it in.",
      severity: 'error',
      from: { path: '^src/([^/]+)/', pathNot: '^src/app/' },
      to: { path: '^src/.*(Screen|Stack|Navigator)\\.tsx?$', pathNot: '^src/$1/' },
    },
    {
      name: 'testing-is-for-tests',
      comment: 'testing/ is no part of the app. Only tests, and testing/ itself, import it.',
      severity: 'error',
      from: { pathNot: [test, '^src/testing/', '/fake[A-Z]\\w*\\.tsx?$'] },
      to: { path: ['^src/testing/', '^src/.*/fake[A-Z]\\w*\\.tsx?$'] },
    },
    {
      name: 'player-keys-are-known-from-the-start',
      comment:
        "Code runs when it is first used, so a sign-out would miss these keys. Declare them in a small .ts file directly in the subsystem's folder, and add `import '@/folder/file';` to the top of src/app/services.ts.",
      severity: 'error',
      from: { pathNot: [test, '^src/api/storage\\.ts$', ...loadedAtStart] },
      to: { path: '^src/api/playerKeys\\.ts$' },
    },
    {
      name: 'dates-know-no-chat-screen',
      comment:
        'A date acts on the chat through its records, the match state and MatchMessages, never through its screen.',
      severity: 'error',
      from: { path: '^src/dates/' },
      to: {
        path: '^src/chat/',
        pathNot: '^src/chat/(types|keys|matchState|scrollToNewest|MessagesProvider)\\.',
      },
    },
    {
      name: 'screens-ask-no-server',
      comment:
        'The screens of the chat and the dates only show. Let the object or the action that owns the request make it.',
      severity: 'error',
      from: { path: '^src/(chat|dates)/[^/]*Screen\\.tsx$' },
      to: { path: '^src/api/(apiService|apiFetch|client/)' },
    },
    {
      name: 'no-server-code-in-the-app',
      comment:
        'The sandbox and the journeys are no part of the app. Copy no code from there; share nothing but the wire format.',
      severity: 'error',
      from: { path: '^src/' },
      to: { path: '^(sandbox|e2e|scripts)/' },
    },
    {
      name: 'unresolvable',
      comment: 'This import leads nowhere. Check the path, or add the package to package.json.',
      severity: 'error',
      from: {},
      to: { couldNotResolve: true },
    },
  ],
  options: {
    doNotFollow: { path: 'node_modules' },
    exclude: { path: '\\.(ttf|png|jpg|svg|mp3|wav|mp4)$' },
    tsPreCompilationDeps: true,
    tsConfig: { fileName: 'tsconfig.json' },
    enhancedResolveOptions: { extensions: ['.ts', '.tsx', '.js', '.json'] },
    reporterOptions: { text: { highlightFocused: true } },
  },
};
