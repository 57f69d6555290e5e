/** The walls of the house. Each comment is the cure that a failing check prints. */
const features =
  'wallet|chat|discovery|dates|personas|creation|onboarding|notifications|store|analytics';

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
      from: { path: '^src/([^/]+)/' },
      to: { path: '^src/([^/]+)/[^/]+/', pathNot: '^src/$1/' },
    },
    {
      name: 'platform-knows-nothing-of-ours',
      comment:
        'platform/ wraps device services and imports nothing of ours. Pass what it needs as an argument.',
      severity: 'error',
      from: { path: '^src/platform/' },
      to: { path: '^src/(?!platform/)' },
    },
    {
      name: 'core-stands-on-platform-only',
      comment:
        'core/ imports only platform/. Let the feature register with core, or move the code up.',
      severity: 'error',
      from: { path: '^src/core/' },
      to: { path: '^src/(?!core/|platform/)' },
    },
    {
      name: 'nobody-imports-the-app',
      comment:
        'app/ is the only place that knows everyone, so nobody imports it. What a feature needs of the shell lives in core/ or ui/.',
      severity: 'error',
      from: { pathNot: '^src/app/' },
      to: { path: '^src/app/' },
    },
    {
      name: 'shared-ground-knows-no-screens',
      comment:
        'i18n/, api/ and ui/ are what features stand on; they may use analytics/ but no other feature.',
      severity: 'error',
      from: { path: '^src/(i18n|api|ui)/' },
      to: { path: `^src/(${features.replace('|analytics', '')})/` },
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
