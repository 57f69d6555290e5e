import { SUPPORTED_LANGUAGE_CODES, type LanguageCode } from '../languages';
import { packLoaders } from '../packLoaders';
import { pluralCategory } from '../pluralCategory';

import en from './en';

/** Texts that a translation may leave as they are. Those without a word of their own may always. */
const SAME_AS_ENGLISH = ['common.ok'];

type Value = string | readonly string[];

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
const pluralKeys = [...english.keys()]
  .filter((key) => key.endsWith('_other'))
  .map((key) => key.replace(pluralForm, ''));

/** The insertions and tags that a text must keep, in any order. */
function marksOf(value: Value, isPlural: boolean): string {
  const marks = [...new Set(String(value).match(/\{\{.*?\}\}|<\/?\w+>/g))].sort();
  // A form can say its number in words: "Someone liked you".
  return marks.filter((mark) => !(isPlural && mark === '{{count}}')).join(' ');
}

function faultOf(key: string, value: Value, isPlural: boolean): string | null {
  const original = english.get(isPlural ? key.replace(pluralForm, '_other') : key);
  if (original === undefined) return 'unknown';
  if (typeof value === 'string' ? !value.trim() : value.length !== original.length)
    return 'incomplete';
  if (marksOf(value, isPlural) !== marksOf(original, isPlural)) return 'other insertions or tags';
  return null;
}

function isStillEnglish(key: string, value: Value): boolean {
  const hasWords = /\p{L}/u.test(String(value).replace(/\{\{.*?\}\}/g, ''));
  return hasWords && String(value) === String(english.get(key)) && !SAME_AS_ENGLISH.includes(key);
}

/** Translators write "one" in every language; the other forms are those that the counts choose. */
function hasRightForms(code: LanguageCode, held: string[]): boolean {
  const chosen = [...Array(200).keys()].map((count) => pluralCategory(code, count));
  const wanted = new Set(['one', ...chosen]);
  return held.length === wanted.size && held.every((form) => wanted.has(form));
}

function faultsOf(code: LanguageCode, pack: object): string[] {
  const faults: string[] = [];
  const forms = new Map<string, string[]>();
  for (const [key, value] of valuesOf(pack)) {
    const [suffix, form] = pluralForm.exec(key) ?? [];
    const base = suffix ? key.slice(0, -suffix.length) : key;
    const isPlural = pluralKeys.includes(base);
    if (isPlural) forms.set(base, [...(forms.get(base) ?? []), form ?? 'none']);

    const fault = faultOf(key, value, isPlural);
    if (fault) faults.push(`${key}: ${fault}`);
    else if (code !== 'en' && isStillEnglish(key, value)) faults.push(`${key}: still English`);
  }
  for (const [key, held] of forms) {
    if (!hasRightForms(code, held)) faults.push(`${key}: has the plural forms ${held.join(', ')}`);
  }
  return faults;
}

const translated = SUPPORTED_LANGUAGE_CODES.filter((code) => code === 'en' || packLoaders[code]);

it.each(translated)('the texts in %s fit the places they are for', async (code) => {
  const pack = code === 'en' ? en : (await packLoaders[code]?.())?.default;
  expect(faultsOf(code, pack ?? {})).toEqual([]);
});

it.each([
  [{ common: { cancell: 'إلغاء' } }, 'common.cancell: unknown'],
  [{ language: { keep: 'إبقاء' } }, 'language.keep: other insertions or tags'],
  [
    { fictionNotice: { acknowledgment: '<terms>شروط' } },
    'fictionNotice.acknowledgment: other insertions or tags',
  ],
  [{ date: { generatingCaptions: ['لحظة'] } }, 'date.generatingCaptions: incomplete'],
  [{ common: { cancel: ' ' } }, 'common.cancel: incomplete'],
  [{ common: { cancel: 'Cancel' } }, 'common.cancel: still English'],
  [
    { levelUp: { daysKnown_one: 'يوم', daysKnown_other: 'أيام' } },
    'levelUp.daysKnown: has the plural forms one, other',
  ],
])('finds the fault in %j', (pack, fault) => {
  expect(faultsOf('ar', pack)).toEqual([fault]);
});
