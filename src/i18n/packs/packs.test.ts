/*
 * Compares each supported language's texts with the English ones. Both sides are flattened into
 * maps from dotted key to text and compared key by key: missing or unknown keys, empty texts,
 * insertions and tags, line breaks, outer blanks, leftover English. The plural forms are gathered
 * on the way and checked per base key at the end. The first test expects no fault at all; the
 * second spoils one Arabic text at a time and expects that one fault, so it also needs an Arabic
 * pack without other faults.
 */
import { SUPPORTED_LANGUAGE_CODES, type LanguageCode } from '../languages';
import { packLoaders } from '../packLoaders';
import { pluralCategory } from '../pluralCategory';

import en from './en';

/**
 * Whole texts are compared, case included, so 'Match' and 'MATCH' each need an entry.
 */
const SAME_IN_SPANISH = [
  'No',
  'Error',
  'Match',
  'MATCH',
  'Matches',
  'Avatar',
  'Look',
  'Neutral',
  'K-Drama',
  'Aries',
  'Leo',
  'Virgo',
  'Libra',
  '+{{amount}} XP',
  '{{count}} XP',
];

const SAME_IN_PORTUGUESE = [
  'OK',
  'MATCH',
  'Matches',
  'Online',
  'Offline',
  'Bio',
  'Avatar',
  'K-Drama',
  '+{{amount}} XP',
  '{{count}} XP',
];

/** Texts that a language leaves as they are. Those without a word of their own may always stay. */
const SAME_AS_ENGLISH: Partial<Record<LanguageCode, string[]>> = {
  fr: [
    'OK',
    'Swipe',
    'Version',
    'Auto',
    'Notifications',
    'Notification',
    'Vibrations',
    'Super Like',
    'Genres',
    'Flirt',
    'K-Drama',
    'Photo',
    'Photos',
    'Narration',
    'Public',
    'Match',
    'Bio',
    'Avatar',
    'Cancer',
    'Look',
    'Max',
    'Bug',
    'Suggestion',
    '+{{amount}} XP',
    '{{count}} XP',
  ],
  de: [
    'OK',
    'Matches',
    'Version',
    'Online',
    'Offline',
    'Community',
    'Genres',
    'Flirt',
    'Fantasy',
    'K-Drama',
    'High Society',
    'Bad Boy',
    'Bad Girl',
    'Bad Boy/Girl',
    'CHAT',
    'MATCH',
    'Chat',
    'Match',
    'Name',
    'Name *',
    'Bio',
    'Avatar',
    'Look',
    'April',
    'August',
    'September',
    'November',
    'Neutral',
    'Emotional',
    'Max',
    'Lv',
    'Lv {{level}}',
    'Lvl {{level}}',
    'Level {{level}}',
    '{{count}} Gems',
    '+{{amount}} XP',
    '{{count}} XP',
  ],
  ja: ['OK', 'yourhandle', 'Lv', 'Lv {{level}}', '+{{amount}} XP', '{{count}} XP'],
  'zh-Hans': ['OK', 'yourhandle'],
  'zh-Hant': ['OK', 'yourhandle'],
  ko: ['OK', 'yourhandle', 'Lv', 'Lv {{level}}', '+{{amount}} XP', '{{count}} XP'],
  ar: ['OK', '+{{amount}} XP', '{{count}} XP'],
  'es-ES': SAME_IN_SPANISH,
  'es-419': SAME_IN_SPANISH,
  'pt-PT': SAME_IN_PORTUGUESE,
  'pt-BR': [...SAME_IN_PORTUGUESE, 'Libra'],
};

/** Fragments that join their neighbour with a comma, a particle or a wide colon, not with a blank. */
const JOINED_OTHERWISE: Partial<Record<LanguageCode, string[]>> = {
  de: ['characterCreation.voiceRetryBannerSuffix'],
  ko: ['characterCreation.voiceRetryBannerSuffix'],
  'zh-Hans': ['matches.youPrefix'],
  'zh-Hant': ['matches.youPrefix'],
};

type Value = string | readonly string[];

/**
 * Joins the names on the way down with dots: { common: { cancel: 'Cancel' } } gives
 * 'common.cancel' with 'Cancel'. A list stays one value under one key, so that its length can be
 * compared.
 */
function valuesOf(tree: object, path = ''): Map<string, Value> {
  return new Map(
    Object.entries(tree).flatMap(([name, value]: [string, Value | object]) =>
      typeof value === 'string' || Array.isArray(value)
        ? [[path + name, value as Value] as const]
        : [...valuesOf(value, `${path}${name}.`)],
    ),
  );
}

const english = valuesOf(en);
const pluralForm = /_(zero|one|two|few|many|other)$/;
/**
 * A base counts as plural only if English has its "_other" form: 'notifications.hoursAgo_other'
 * gives 'notifications.hoursAgo'.
 */
const pluralKeys = [...english.keys()]
  .filter((key) => key.endsWith('_other'))
  .map((key) => key.replace(pluralForm, ''));

/** The insertions and tags that a text must keep, in any order. */
function marksOf(value: Value, isPlural: boolean): string {
  // The set drops repeats and the sorting drops the order, so a text may use an insertion twice or
  // move it. A list is joined into one string first, so its marks are compared as a whole, not
  // entry by entry.
  const marks = [...new Set(String(value).match(/\{\{.*?\}\}|<\/?\w+>/g))].sort();
  // A form can say its number in words: "Someone liked you".
  return marks.filter((mark) => !(isPlural && mark === '{{count}}')).join(' ');
}

const outerBlanksOf = (text: string) => `${/^\s*/.exec(text)?.[0]}|${/\s*$/.exec(text)?.[0]}`;
/**
 * Each run of breaks counts with its length: 'a\n\nb\nc' gives '\n\n' and '\n'. A text without
 * breaks gives undefined, which equals that of another such text.
 */
const lineBreaksOf = (text: string) => text.match(/\n+/g)?.join('|');
/**
 * Insertions are taken out first, since their names are letters too. What then has no letter, such
 * as '+{{amount}}', may equal the English in any language.
 */
const hasWords = (text: string) => /\p{L}/u.test(text.replace(/\{\{.*?\}\}/g, ''));

/**
 * A single text is treated as a list of one. A text of blanks trims to an empty string and so
 * counts as absent.
 */
function isComplete(value: Value, original: Value): boolean {
  const texts = [value].flat();
  return texts.length === [original].flat().length && texts.every((text) => text.trim());
}

/**
 * Returns the first fault only. The order matters: the later comparisons need an English original,
 * and a list of the right length. A plural form is held against the English "_other", because
 * English has no "_few" or "_many" to compare with.
 */
function faultOf(code: LanguageCode, key: string, value: Value, isPlural: boolean): string | null {
  const original = english.get(isPlural ? key.replace(pluralForm, '_other') : key);
  if (original === undefined) return 'unknown';
  if (!isComplete(value, original)) return 'incomplete';
  if (marksOf(value, isPlural) !== marksOf(original, isPlural)) return 'other insertions or tags';

  const [text, englishText] = [String(value), String(original)];
  if (lineBreaksOf(text) !== lineBreaksOf(englishText)) return 'other line breaks';
  if (outerBlanksOf(text) !== outerBlanksOf(englishText) && !JOINED_OTHERWISE[code]?.includes(key))
    return 'other blanks at its ends';

  const mayStay = code === 'en' || !hasWords(text) || SAME_AS_ENGLISH[code]?.includes(text);
  // Here a plural form meets its own English form if there is one: "_one" is compared with the
  // English "_one", "_few" with "_other".
  return !mayStay && text === String(english.get(key) ?? original) ? 'still English' : null;
}

/** Translators write "one" in every language; the other forms are those that the counts choose. */
function hasRightForms(code: LanguageCode, held: string[]): boolean {
  // The counts 0 to 199 bring out all six Arabic forms. They don't reach a million, so the "many"
  // of French, Spanish and Portuguese isn't asked of those packs.
  const chosen = [...Array(200).keys()].map((count) => pluralCategory(code, count));
  const wanted = new Set(['one', ...chosen]);
  // The held forms come from the keys of a map and can't repeat, so equal size and membership mean
  // equal sets.
  return held.length === wanted.size && held.every((form) => wanted.has(form));
}

function faultsOf(code: LanguageCode, values: Map<string, Value>): string[] {
  const faults = [...english.keys()]
    .filter((key) => !values.has(key))
    .map((key) => `${key}: missing`);
  const forms = new Map<string, string[]>();
  for (const [key, value] of values) {
    // For 'levelUp.daysKnown_two' the suffix is '_two' and the form 'two'; a key without a suffix
    // leaves both undefined.
    const [suffix, form] = pluralForm.exec(key) ?? [];
    const base = suffix ? key.slice(0, -suffix.length) : key;
    const isPlural = pluralKeys.includes(base);
    // A plural text stored under its bare base key is noted as 'none', a form that no language
    // wants, so it is reported below.
    if (isPlural) forms.set(base, [...(forms.get(base) ?? []), form ?? 'none']);

    const fault = faultOf(code, key, value, isPlural);
    if (fault) faults.push(`${key}: ${fault}`);
  }
  // Only this step notices a lost "_two" or "_few": English has no such key, so the search for
  // missing keys passes over it.
  for (const [key, held] of forms) {
    if (!hasRightForms(code, held)) faults.push(`${key}: has the plural forms ${held.join(', ')}`);
  }
  return faults;
}

async function textsOf(code: LanguageCode): Promise<Map<string, Value>> {
  // A language without a loader gives an empty map, and then each English key is reported as
  // missing.
  return code === 'en' ? english : valuesOf((await packLoaders[code]?.())?.default ?? {});
}

it.each(SUPPORTED_LANGUAGE_CODES)(
  'the texts in %s are all there and fit their places',
  async (code) => {
    expect(faultsOf(code, await textsOf(code))).toEqual([]);
  },
);

it.each<[key: string, value: Value | undefined, fault: string]>([
  ['common.cancel', undefined, 'missing'],
  ['common.cancell', 'إلغاء', 'unknown'],
  ['language.keep', 'إبقاء', 'other insertions or tags'],
  ['fictionNotice.acknowledgment', '<terms>شروط', 'other insertions or tags'],
  ['date.generatingCaptions', ['لحظة'], 'incomplete'],
  ['common.cancel', ' ', 'incomplete'],
  ['matches.youPrefix', 'أنت:', 'other blanks at its ends'],
  ['notifications.gemBonusSuffix', '+ {{count}} جوهرة', 'other blanks at its ends'],
  ['webNudge.noMailMessage', 'الرابط:\n{{url}}', 'other line breaks'],
  ['tabs.matches', 'Matches', 'still English'],
  ['levelUp.daysKnown_two', undefined, 'has the plural forms zero, one, few, many, other'],
])('finds the fault when %s is %j', async (key, value, fault) => {
  // Except for 'en', which shares one map, each call builds a new map, so the change made for one
  // row doesn't reach the next.
  const values = await textsOf('ar');
  if (value === undefined) values.delete(key);
  else values.set(key, value);
  // Faults in plural forms are reported under the base key, hence the suffix is cut from the
  // expected one.
  expect(faultsOf('ar', values)).toEqual([`${key.replace(pluralForm, '')}: ${fault}`]);
});
