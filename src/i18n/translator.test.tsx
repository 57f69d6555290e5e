/*
 * Runs the real translator through its start in English, inserted names, a change of language, the
 * fallback to English, redrawing and tagged text. The tests share one translator and one table of
 * loaders: two loaders are replaced by small packs before any test changes the language, and
 * English is restored after each test. A pack stays loaded once a test has chosen its language.
 */
import { act, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';

import { packLoaders } from './packLoaders';
import { RichText } from './RichText';
import { translator, useTranslation } from './translator';

/**
 * Each text is the name of its own form, so the result tells which form was chosen:
 * 'minutesAgo_few' holds 'few'.
 */
const forms = (key: string) =>
  Object.fromEntries(
    ['zero', 'one', 'two', 'few', 'many', 'other'].map((form) => [`${key}_${form}`, form]),
  );

beforeAll(() => {
  // An empty pack loads without error, so each text has to come from English. The replacement
  // works because the translator looks up the loader only when it needs the pack.
  packLoaders['es-419'] = async () => ({ default: {} });
  packLoaders.ar = async () => ({
    default: {
      common: { cancel: 'إلغاء' },
      notifications: { ...forms('minutesAgo'), hoursAgo_other: 'other' },
    },
  });
});

// The promise is returned so that Jest waits for the change before the next test starts.
afterEach(() => translator.changeLanguage('en'));

it('speaks English from the first moment', () => {
  expect(translator.language).toBe('en');
  expect(translator.t('common.cancel')).toBe('Cancel');
  expect(translator.t('date.pendingDateCaptions', { returnObjects: true })).toHaveLength(8);
  expect(translator.t('date.mood.unheard_of', { defaultValue: 'Unheard Of' })).toBe('Unheard Of');
});

// These names would change if they were treated as a replacement pattern, an insertion, a nested
// key or HTML to escape.
it.each(['$&', '{{count}}', '{{name}}', '$t(common.ok)', `<b>"Tom" & 'Jo'</b>`])(
  'shows the name %s as it is',
  (name) => {
    expect(translator.t('toast.newMatchMessage', { name })).toContain(name);
  },
);

describe('in another language', () => {
  it('chooses among the six Arabic forms where the engine has no plural rules', async () => {
    // Throws like an engine without the constructor, so the forms can only come from our own
    // rules.
    const rules = jest.spyOn(Intl, 'PluralRules').mockImplementation(() => {
      throw new TypeError('not a constructor');
    });
    await translator.changeLanguage('ar');
    const chosen = [0, 1, 2, 5, 11, 100].map((count) =>
      translator.t('notifications.minutesAgo', { count }),
    );
    // Restored before the expectation, so that a failure there doesn't leave the mock in place for
    // later tests.
    rules.mockRestore();
    expect(chosen).toEqual(['zero', 'one', 'two', 'few', 'many', 'other']);
  });

  it('shows English, by the English rule, for what the pack lacks', async () => {
    await translator.changeLanguage('ar');
    expect(translator.t('common.ok')).toBe('OK');
    expect(translator.t('notifications.hoursAgo', { count: 100 })).toBe('other');
    // Five is 'few' in Arabic, a form this pack lacks for hoursAgo. The lookup moves on to
    // English, where five is 'other'; the Arabic "_other" text must not be used. For 100 both
    // rules say 'other', so the Arabic text wins above.
    expect(translator.t('notifications.hoursAgo', { count: 5 })).toBe('5 hours ago');
    expect(translator.t('notifications.hoursAgo', { count: 1 })).toBe('1 hour ago');

    await translator.changeLanguage('es-419');
    expect(translator.language).toBe('es-419');
    expect(translator.t('common.cancel')).toBe('Cancel');
    // Spanish is current here, yet the Arabic text is found, as its pack was loaded by the first
    // change in this test.
    expect(translator.getFixedT('ar')('common.cancel')).toBe('إلغاء');
  });

  it('draws components again', async () => {
    function Button() {
      const { t, i18n } = useTranslation();
      return <Text>{`${t('common.cancel')} ${i18n.language}`}</Text>;
    }
    await render(<Button />);
    expect(screen.getByText('Cancel en')).toBeOnTheScreen();
    // Inside act, the redraw that the change sets off is finished before the screen is searched.
    await act(() => translator.changeLanguage('ar'));
    expect(screen.getByText('إلغاء ar')).toBeOnTheScreen();
  });
});

it('draws the tagged parts of a text with the given elements', async () => {
  await render(
    <Text>
      <RichText textKey="feedback.exploreNudgeSubmitBody" tags={{ bold: <Text testID="bold" /> }} />
    </Text>,
  );
  // Only the words between the tags go into the given element; the rest of the sentence stays
  // around it.
  expect(screen.getByTestId('bold')).toHaveTextContent('Explore');
  expect(screen.getByText(/^Try the .* tab/)).toBeOnTheScreen();
});

/** Never runs: the compiler refuses an expectation that no longer holds. */
export function refusedByTheCompiler() {
  // @ts-expect-error An unknown key.
  translator.t('common.cancell');
  // @ts-expect-error A missing insertion.
  translator.t('language.keep');
  // @ts-expect-error An insertion that the text does not have.
  translator.t('language.keep', { name: 'Jo' });
  // @ts-expect-error A text with plural forms needs its count.
  translator.t('notifications.socialLikeTitle');
  // @ts-expect-error A value from the server needs a text to fall back to.
  translator.t(`category.${translator.language as string}`);
}
