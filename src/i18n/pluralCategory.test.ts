import { SUPPORTED_LANGUAGE_CODES } from './languages';
import { pluralCategory } from './pluralCategory';

// The engine that runs the tests knows the CLDR rules, whatever the phone's does.
it.each(SUPPORTED_LANGUAGE_CODES)('chooses the plural forms of %s as CLDR does', (code) => {
  const cldr = new Intl.PluralRules(code);
  const counts = [...Array(320).keys(), 1_000, 999_999, 1_000_000, 1_000_001, 3_000_000];
  expect(counts.map((count) => [count, pluralCategory(code, count)])).toEqual(
    counts.map((count) => [count, cldr.select(count)]),
  );
});
