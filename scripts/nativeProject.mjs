// Makes the native Android project, with every optional part on, and looks for what would stop Gradle
// or break the app on a phone. It compiles nothing.
import assert from 'node:assert/strict';
import {
  cpSync,
  existsSync,
  mkdtempSync,
  readdirSync,
  readFileSync,
  rmSync,
  symlinkSync,
  writeFileSync,
} from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';

import { main, root, run } from './lib/run.mjs';

/**
 * The project is made outside the repository, so a run leaves no android folder in it.
 */
const folder = mkdtempSync(join(tmpdir(), 'native-'));
// An exit handler runs after a failed check, too, but may only do synchronous work. Removing the
// folder removes the links in it, not the folders they point to.
process.on('exit', () => rmSync(folder, { recursive: true }));

async function makeProject() {
  // The small files are copied, so that a change prebuild makes to them stays in the temporary
  // folder. The large folders are only linked.
  for (const name of ['app.config.ts', 'package.json'])
    cpSync(join(root, name), join(folder, name));
  for (const name of ['node_modules', 'assets', 'modules'])
    symlinkSync(join(root, name), join(folder, name));
  writeFileSync(join(folder, 'firebase.json'), '{}');
  await run('expo', ['prebuild', folder, '--platform', 'android', '--no-install'], {
    quiet: true,
    env: {
      CI: '1',
      GOOGLE_SERVICES_FILE: './firebase.json',
      UPDATES_URL: 'https://updates.invalid',
    },
  });
}

function checkManifest() {
  const manifest = readFileSync(join(folder, 'android/app/src/main/AndroidManifest.xml'), 'utf8');
  // An element with tools:replace="android:label" must also hold android:label="…" itself, or
  // merging the manifests fails. The space in the search keeps a longer name that ends the same
  // way from counting.
  for (const [element, names] of manifest.matchAll(/<[^>]* tools:replace="([^"]*)"[^>]*>/g))
    for (const name of names.split(/, */))
      assert(element.includes(` ${name}=`), `The manifest replaces ${name} but gives no value`);

  // A manifest without the attribute gives an empty list, so the first check below fails with its
  // message instead of a TypeError.
  const handled = /android:configChanges="([^"]*)"/.exec(manifest)?.[1].split('|') ?? [];
  // Android recreates an activity for any configuration change that it doesn't declare here.
  for (const change of ['fontScale', 'density', 'fontWeightAdjustment', 'navigation'])
    assert(handled.includes(change), `A change of ${change} would make the activity anew`);
}

async function checkModules() {
  const options = ['--platform', 'android', '--json', '--project-root', folder];
  const linked = JSON.parse(
    await run('expo-modules-autolinking', ['resolve', ...options], { quiet: true }),
  );
  // A module's folder must bear the name of its package, for that is how it is found among the
  // linked ones.
  for (const name of readdirSync(join(root, 'modules'))) {
    const project = linked.modules.find(({ packageName }) => packageName === name)?.projects[0];
    assert(project, `modules/${name} isn't linked`);
    const build = readFileSync(join(project.sourceDir, 'build.gradle'), 'utf8');
    assert.match(
      build,
      /versionName/,
      `Expo's Gradle plugin needs a versionName in modules/${name}`,
    );
    for (const { classifier } of project.modules) {
      // The class a.b.CModule is looked for in src/main/java/a/b/CModule.kt, so a renamed class or
      // a moved file is noticed here.
      const file = `src/main/java/${classifier.replaceAll('.', '/')}.kt`;
      assert(existsSync(join(project.sourceDir, file)), `modules/${name} has no ${file}`);
    }
  }
}

// Both checks read the folder that makeProject fills, so it has to come first.
main(async () => {
  await makeProject();
  checkManifest();
  await checkModules();
});
