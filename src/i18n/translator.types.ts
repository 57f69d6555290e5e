import type { LanguageCode } from './languages';
import type en from './packs/en';

type English = typeof en;

type PathsOf<Tree> = {
  [Name in keyof Tree & string]: Tree[Name] extends string | readonly string[]
    ? Name
    : `${Name}.${PathsOf<Tree[Name]>}`;
}[keyof Tree & string];

type ValueAt<Tree, Path> = Path extends keyof Tree
  ? Tree[Path]
  : Path extends `${infer Head}.${infer Rest}`
    ? Head extends keyof Tree
      ? ValueAt<Tree[Head], Rest>
      : never
    : never;

type BaseOf<Path> = Path extends `${infer Base}_other` ? Base : never;

type Path = PathsOf<English>;
type PluralKey = BaseOf<Path>;
type ListKey = 'date.generatingCaptions' | 'date.pendingDateCaptions';

/** The keys that code may name; a text with plural forms goes by its base key. */
export type TextKey = Exclude<Path, `${PluralKey}_${string}`> | PluralKey;

/** Keys that end in a value from the server, for which there may be no text. */
type OpenKey =
  `${'category' | 'date.mood' | 'date.outcomeShort' | 'date.outcomeTitle' | 'onboarding.zodiacTagline'}.${string}`;

type InsertionsOf<Text> = Text extends `${string}{{${infer Name}}}${infer Rest}`
  ? Name | InsertionsOf<Rest>
  : never;

type TagsIn<Text> = Text extends `${string}</${infer Tag}>${infer Rest}`
  ? Tag | TagsIn<Rest>
  : never;

export type TagsOf<Key> = TagsIn<ValueAt<English, Key>>;

type Insertions<Key> = Key extends PluralKey
  ? 'count' | InsertionsOf<ValueAt<English, `${Key}_other`>>
  : Exclude<InsertionsOf<ValueAt<English, Key>>, 'webAddress'>;

type Values<Key> = {
  [Name in Insertions<Key>]: Key extends PluralKey
    ? Name extends 'count'
      ? number
      : string | number
    : string | number;
};

type Options<Key> = Key extends TextKey
  ? Key extends ListKey
    ? [whole: { returnObjects: true }]
    : [Insertions<Key>] extends [never]
      ? []
      : [values: Values<Key>]
  : [fallback: { defaultValue: string }];

export type Translate = <const Key extends TextKey | OpenKey>(
  key: Key,
  ...options: Options<Key>
) => Key extends ListKey ? readonly string[] : string;

export interface Translator {
  readonly language: LanguageCode;
  t: Translate;
  /** Resolves when every text shows in the language. */
  changeLanguage(code: LanguageCode): Promise<unknown>;
  on(event: 'languageChanged', listener: (code: LanguageCode) => void): void;
  /** Looks up in this language, whatever the current one is. */
  getFixedT(code: LanguageCode): Translate;
}

type ExtraPluralForms = { [form: `${string}_${'zero' | 'two' | 'few' | 'many'}`]: string };

type Translated<Tree> = {
  [Name in keyof Tree]?: Tree[Name] extends string
    ? string
    : Tree[Name] extends readonly string[]
      ? readonly string[]
      : Translated<Tree[Name]>;
} & ExtraPluralForms;

/** The texts of another language. What it lacks shows in English. */
export type TranslationPack = { [Namespace in keyof English]?: Translated<English[Namespace]> };
