import { existsSync, readdirSync, readFileSync } from 'node:fs';
import path from 'node:path';

/** What an Expo module declares: calling anything else fails on a phone. */
export interface Kotlin {
  declares(name: string): boolean;
  props: string[];
  events: string[];
}

function sourcesIn(folder: string): string[] {
  const sources = path.join(folder, 'android/src/main');
  if (!existsSync(sources)) return [];
  return readdirSync(sources, { recursive: true, encoding: 'utf8' })
    .filter((file) => file.endsWith('.kt'))
    .map((file) => readFileSync(path.join(sources, file), 'utf8'));
}

function nameIn(source: string): string | undefined {
  const [, text, constant] = /^ *Name\((?:"(\w+)"|(\w+))\)/m.exec(source) ?? [];
  return text ?? new RegExp(`${constant} = "(\\w+)"`).exec(source)?.[1];
}

const namesIn = (source: string, pattern: RegExp) =>
  [...source.matchAll(pattern)].map(([, name]) => name!);

/** The modules of the installed packages and our own, by their names in JavaScript. */
export function readKotlin(): Map<string, Kotlin> {
  const packages = readdirSync('node_modules').filter((name) => name.startsWith('expo'));
  const folders = [
    ...packages.map((name) => path.join('node_modules', name)),
    ...readdirSync('modules').map((name) => path.join('modules', name)),
  ];
  const modules = new Map<string, Kotlin>();
  for (const source of folders.flatMap(sourcesIn)) {
    const name = nameIn(source);
    if (!name) continue;
    modules.set(name, {
      // Where a module gives its constants as a whole, their names stand elsewhere.
      declares: (member) =>
        new RegExp(`"${member}"|\\(${member}::class|Constants \\{`).test(source),
      props: namesIn(source, /\bProp(?:<[^(]*>)?\("(\w+)"/g),
      events: namesIn(source, /"(on[A-Z]\w+)"/g),
    });
  }
  return modules;
}
