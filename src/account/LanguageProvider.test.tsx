/*
 * Runs LanguageProvider inside a fake app and checks which language wins among the stored choice,
 * the account, the device and the system, and who is told of it. The start helper writes the
 * stored records, signs in a player, renders and lets fake time pass; the tests then read the
 * shown language, the requests sent and the records left behind. Storage, the fake API and the
 * system's language list outlive an unmount within a test, so quitting and starting again imitates
 * a restart. beforeEach resets them between tests.
 */
import { act, fireEvent, render, screen, userEvent } from '@testing-library/react-native';
import { AppState, I18nManager } from 'react-native';

import { StorageService } from '@/api/storage';
import { foregroundCoordinator } from '@/core/foreground';
import { modalCoordinator } from '@/core/modalCoordinator';
import { markLaunchedLanguagesReady, setLaunchedLanguages } from '@/i18n/languages';
import { packLoaders } from '@/i18n/packLoaders';
import { translator } from '@/i18n/translator';
import { device as installedApp } from '@/platform/device';
import { deviceLocales } from '@/platform/deviceLocales';
import { keyValueStore } from '@/platform/keyValueStore';
import { updates } from '@/platform/updates';
import { finish, pass } from '@/testing/clock';
import { fakeApi, lateReply, type FakeApi } from '@/testing/fakeApi';
import { unreachable } from '@/testing/fakeNetwork';
import { Player } from '@/testing/Player';
import { providers } from '@/testing/providers';
import { Text } from '@/ui/Text';

import { loadAccountRecords, type AccountRecord } from './language/accountRecords';
import { RECORDS } from './language/records';
import { LanguageProvider, useLanguage } from './LanguageProvider';

const TELL = 'PATCH /api/users/me';

let api: FakeApi;

/**
 * Swallows the rejection of setLanguage, which is expected when the choice can't be stored;
 * unhandled, it could fail the test for the wrong reason.
 */
function Settings() {
  const { language, supported, setLanguage } = useLanguage();
  return (
    <>
      <Text testID="language">{language}</Text>
      {supported.map(({ code }) => (
        <Text key={code} testID={code} onPress={() => void setLanguage(code).catch(() => {})} />
      ))}
    </>
  );
}

jest.replaceProperty(installedApp, 'nativeAppVersion', '1.1.7');
const reload = jest.spyOn(updates, 'reload');
const preferred = jest.spyOn(deviceLocales, 'getPreferred');
/**
 * The user events wait on timers, and under fake timers those fire only when the clock is advanced
 * for them.
 */
const user = userEvent.setup({ advanceTimers: (ms) => jest.advanceTimersByTimeAsync(ms) });

/**
 * Ten seconds of fake time, longer than the slowest delay set up here, the 3000 ms of the Korean
 * texts.
 */
const settle = () => pass(10_000);
const shown = () => screen.getByTestId('language').props.children;
/**
 * Lists the languages in the order in which they were sent. The list goes on across a quit and a
 * second start in the same test, so later expectations include the earlier requests.
 */
const sent = () => api.askedFor(TELL).map(({ body }) => body?.language);
/**
 * Builds the stored form of the records for anna, the player that start signs in by default.
 */
const annas = (record: Partial<AccountRecord>) => ({ accounts: JSON.stringify({ anna: record }) });

/** Starts the app as the device, the server and the stored records have it. */
async function start(
  records: Partial<Record<keyof typeof RECORDS, string>> = {},
  { account = 'en', device = 'en-US', wait = 10_000 } = {},
) {
  // Only the named records are written and none is removed, so a second start without records
  // meets what the first one left.
  for (const [name, value] of Object.entries(records)) {
    await keyValueStore.set(RECORDS[name as keyof typeof RECORDS], value);
  }
  const player = new Player({ language: account });
  // The short code is the first two letters of the tag: pt-BR gives pt.
  preferred.mockReturnValue([{ languageTag: device, languageCode: device.slice(0, 2) }]);
  modalCoordinator.resume();
  const app = await render(<Settings />, providers({ player, inner: LanguageProvider }));
  // With wait 0 a test sees the state before slower work, such as a write to the system, has
  // finished.
  await pass(wait);
  return {
    quit: app.unmount,
    signOut: () => player.signOut(),
    async signIn(user_id: string, language: string) {
      await player.become({ user_id, language });
      await settle();
    },
  };
}

beforeEach(async () => {
  jest.useFakeTimers();
  AppState.currentState = 'active';
  // Tests that watch writes to the system put an array here first; an empty one then shows that
  // nothing has been written.
  sandboxDevice.osLanguages = undefined;
  reload.mockReset().mockResolvedValue();
  api = fakeApi({ [TELL]: {} });
  await keyValueStore.removeMany(Object.values(RECORDS));
  await translator.changeLanguage('en');
  markLaunchedLanguagesReady();
  // Languages such as ja, fr and ar can be shown although only en is listed here, while pt-BR and
  // es-ES have to be in the list first.
  setLaunchedLanguages(['en'], { authoritative: true });
});
afterEach(() => jest.useRealTimers());

describe('the language at the start', () => {
  // Each row holds a name, the stored records, the places (account and device) and the expected
  // language. In the third row the account says ja, but ja is in autoSynced, so it doesn't count
  // as a choice and fr-FR on the device gives fr.
  it.each([
    ['the stored choice', { preference: 'ja' }, { account: 'fr' }, 'ja'],
    ['the choice on the account', {}, { account: 'ja', device: 'fr-FR' }, 'ja'],
    [
      'the device, before what the app itself wrote to the account',
      annas({ autoSynced: ['ja'] }),
      { account: 'ja', device: 'fr-FR' },
      'fr',
    ],
    [
      'the device, for who wants that',
      { preference: 'system' },
      { account: 'ja', device: 'fr-FR' },
      'fr',
    ],
    [
      'the device, for a stored choice that means nothing',
      { preference: 'klingon' },
      { device: 'fr-FR' },
      'fr',
    ],
  ])('is %s', async (_name, records, places, language) => {
    await start(records, places);
    expect(shown()).toBe(language);
    // Checked beside the screen because the store and the translator change separately; one could
    // be right while the other lags.
    expect(translator.language).toBe(language);
  });

  it('follows the account when the stored choice cannot be read', async () => {
    // Reads fail during the start only. The preference then counts as not set, and the next
    // source, the account, decides.
    const get = jest.spyOn(keyValueStore, 'get').mockRejectedValue(new Error('disk'));
    await start({}, { account: 'ja' });
    get.mockRestore();
    expect(shown()).toBe('ja');
  });

  it('does not wait for a write to the system', async () => {
    sandboxDevice.osLanguages = [];
    await start({ preference: 'ja', pendingOsWrite: 'ja' }, { wait: 0 });
    expect([translator.language, sandboxDevice.osLanguages]).toEqual(['ja', []]);
    // Lets the pending write finish, so that it doesn't run on into the next test.
    await settle();
  });

  it('gets its texts at the next return when they could not be loaded', async () => {
    packLoaders.de = () => Promise.reject(new Error('offline'));
    await start({ preference: 'de' });
    // English text stands in while the German pack is missing, so the user sees words and not
    // keys.
    expect(translator.t('common.cancel')).toBe('Cancel');
    packLoaders.de = async () => ({ default: { common: { cancel: 'Abbrechen' } } });
    // The return to the foreground runs loadMissingTexts, which asks the translator again because
    // the language still has no texts.
    foregroundCoordinator.triggerForeground();
    await settle();
    expect(translator.t('common.cancel')).toBe('Abbrechen');
  });
});

describe('a change in the settings', () => {
  // Half a second is enough for a normal change, yet leaves slow texts still on their way.
  const choose = async (code: string) => {
    await user.press(screen.getByTestId(code));
    await pass(500);
  };

  it('offers the way back in the language that the user could read', async () => {
    await start();
    // Choosing the language already shown returns early in setLanguage, so there is nothing to go
    // back to.
    await choose('en');
    expect(screen.queryByTestId('language-revert-keep')).toBeNull();

    await choose('ja');
    expect(shown()).toBe('ja');
    expect(screen.getByText('App language changed to 日本語')).toBeOnTheScreen();
    expect(screen.getByText('Keep 日本語')).toBeOnTheScreen();
    await fireEvent(screen.getByTestId('language-revert'), 'show');
    await settle();

    await user.press(screen.getByText('Switch back to English'));
    await settle();
    expect(shown()).toBe('en');
    expect(screen.queryByTestId('language-revert-keep')).toBeNull();
    // Going back is a change like the first: it is sent to the account and stored as a choice of
    // its own, so the preference ends as en and not as empty.
    expect(sent()).toEqual(['ja', 'en']);
    expect(await keyValueStore.get(RECORDS.preference)).toBe('en');
  });

  it('aligns the offer as that language runs, whichever way the layout does', async () => {
    await start();
    // The offer is written in the former language. After en to ar it is English and aligned left;
    // after ar to fr it is Arabic and aligned right.
    await choose('ar');
    expect(screen.getByRole('header')).toHaveStyle({ textAlign: 'left' });
    await choose('fr');
    expect(screen.getByRole('header')).toHaveStyle({ textAlign: 'right' });
    await user.press(screen.getByTestId('language-revert-keep'));
    await settle();
  });

  it('reaches the system and the other direction once the user keeps it', async () => {
    sandboxDevice.osLanguages = [];
    await start(annas({ autoSynced: ['fr'], syncOwed: true }));
    await choose('ar');
    // Until the user keeps the language, neither the system nor the layout is touched, so
    // switching back needs no second reload.
    expect(sandboxDevice.osLanguages).toEqual([]);
    expect(reload).not.toHaveBeenCalled();

    await user.press(screen.getByTestId('language-revert-keep'));
    await settle();
    expect(sandboxDevice.osLanguages).toEqual(['ar']);
    expect(reload).toHaveBeenCalledTimes(1);
    expect(sent().at(-1)).toBe('ar');
    // A choice by the user settles the record: the languages that the app wrote itself are
    // forgotten, and nothing is owed any more.
    expect(await loadAccountRecords()).toEqual({ anna: { autoSynced: [], syncOwed: false } });
  });

  it('is the last one, however slowly the texts of another arrive', async () => {
    // Korean is chosen first but its texts need 3000 ms, and French follows after about 500. When
    // the Korean texts arrive, the shown language is fr, so that change stops before it is stored
    // or sent.
    packLoaders.ko = () =>
      new Promise((resolve) => setTimeout(resolve, 3000, { default: { common: { ok: '확인' } } }));
    await start();
    await choose('ko');
    await choose('fr');
    await settle();
    expect([shown(), translator.language, sent()]).toEqual(['fr', 'fr', ['fr']]);
    expect(await keyValueStore.get(RECORDS.preference)).toBe('fr');
  });

  it('holds until the app is closed when it cannot be stored', async () => {
    await start();
    // The new language is put into the store before the write, so it shows all the same. The
    // failed write ends the change before the account is told.
    const set = jest.spyOn(keyValueStore, 'set').mockRejectedValue(new Error('full'));
    await choose('ja');
    set.mockRestore();
    expect(shown()).toBe('ja');
    expect(sent()).toEqual([]);
  });
});

describe('the direction', () => {
  it('is worth one reload until it has matched', async () => {
    const restart = async () => {
      // mockClear forgets the calls but keeps the resolved result, which mockReset would remove.
      reload.mockClear();
      const app = await start({ preference: 'ar' });
      await app.quit();
      return reload.mock.calls.length;
    };
    // Arabic asks for right to left while the layout stays left to right. The first start spends
    // the one reload, the second doesn't try again. A start with a matching layout makes the
    // attempt available once more, so the last one reloads again.
    expect(await restart()).toBe(1);
    expect(await restart()).toBe(0);
    const direction = jest.replaceProperty(I18nManager, 'isRTL', true);
    expect(await restart()).toBe(0);
    direction.restore();
    expect(await restart()).toBe(1);
  });

  it('waits for the next start when the language changes by itself', async () => {
    const app = await start();
    // The keeper allows a reload only at its first settled language, and English has used that up
    // by now.
    await app.signIn('ben', 'ar');
    expect(shown()).toBe('ar');
    expect(reload).not.toHaveBeenCalled();
  });
});

describe('the account', () => {
  it('hears of the choice, and so does the next one', async () => {
    const app = await start({ preference: 'ja' });
    await app.signIn('ben', 'fr');
    // Anna's account had en and ben's had fr. The stored choice outranks both, so each of them is
    // told ja.
    expect([shown(), sent()]).toEqual(['ja', ['ja', 'ja']]);
  });

  it('hears of a newly launched device language, which is no choice of the user', async () => {
    const app = await start({}, { device: 'pt-BR' });
    expect([shown(), sent()]).toEqual(['en', []]);
    // The device asked for pt-BR from the beginning; it can be shown only once the list includes
    // it.
    await act(() => setLaunchedLanguages(['en', 'pt-BR'], { authoritative: true }));
    await settle();
    expect([shown(), sent()]).toEqual(['pt-BR', ['pt-BR']]);
    await app.quit();

    // The account now holds pt-BR, but the app wrote it there itself. It therefore gives way to
    // the new device language, and the account is told fr.
    await start({}, { account: 'pt-BR', device: 'fr-FR' });
    expect([shown(), sent()]).toEqual(['fr', ['pt-BR', 'fr']]);
  });

  it('keeps the choice made there when another language is withdrawn', async () => {
    // The account's ja isn't among the app's own writes, so it counts as a choice and beats fr-FR.
    // The second start proves that sending ja back didn't turn it into a write of the app.
    const app = await start(annas({ autoSynced: ['pt-BR'] }), { account: 'ja', device: 'fr-FR' });
    expect([shown(), sent()]).toEqual(['ja', ['ja']]);
    await app.quit();
    await start({}, { account: 'ja', device: 'fr-FR' });
    expect([shown(), sent()]).toEqual(['ja', ['ja']]);
  });

  it('gives its choice to the system at the next start', async () => {
    sandboxDevice.osLanguages = [];
    const app = await start({}, { account: 'ja' });
    // Nothing reaches the system in the run that first learns of the account's choice.
    expect(sandboxDevice.osLanguages).toEqual([]);
    await app.quit();
    await start({}, { account: 'ja' });
    expect(sandboxDevice.osLanguages).toEqual(['ja']);
  });

  it('gives the system nothing once it has left', async () => {
    sandboxDevice.osLanguages = [];
    const app = await start({}, { account: 'ja' });
    // Ben's sign-in replaces anna before the next start, so her ja must not reach the system then.
    await app.signIn('ben', 'en');
    await app.quit();
    await start();
    expect(sandboxDevice.osLanguages).toEqual([]);
  });

  it('keeps its choice, whatever the app wrote to the last one', async () => {
    const app = await start(annas({ autoSynced: ['ja'], syncOwed: true }), { device: 'ja-JP' });
    preferred.mockReturnValue([{ languageTag: 'fr-FR', languageCode: 'fr' }]);
    // Forgets the requests made for anna, so that sent covers ben alone.
    api.asked.length = 0;
    await app.signIn('ben', 'ja');
    // Were the record shared between players, ja would pass for a write of the app and the
    // device's fr would win.
    expect([shown(), sent()]).toEqual(['ja', []]);
  });

  it("never has the app's own write taken for a choice", async () => {
    const app = await start(annas({ autoSynced: ['ja', 'fr'] }), {
      account: 'ja',
      device: 'ja-JP',
    });
    await app.quit();
    await start({}, { account: 'ja', device: 'fr-FR' });
    // In the first run ja comes from the device, not from the account. Once the device says fr,
    // nothing speaks for ja any more.
    expect([shown(), sent()]).toEqual(['fr', ['ja', 'fr']]);
  });

  it('has a write remembered whose reply came after the sign-out', async () => {
    setLaunchedLanguages(['en', 'pt-BR'], { authoritative: true });
    // Holds the reply back until the player has gone. The record must still be filed under anna,
    // or her next sign-in would take pt-BR for her own choice.
    const late = lateReply();
    api.answer({ [TELL]: late.reply });
    const app = await start({}, { device: 'pt-BR' });
    await app.signOut();
    late.send({});
    await settle();
    expect(await loadAccountRecords()).toMatchObject({ anna: { autoSynced: ['pt-BR'] } });
  });

  it('that is signed in gets the records that an earlier version kept for all', async () => {
    // The signed-in user is saved before the start, because the old record names nobody and has to
    // be assigned to someone.
    const tokens = { access_token: 'a', refresh_token: 'r', token_type: 'bearer', expires_at: '' };
    const anna = { user_id: 'anna', email: '', created_at: '' };
    await finish(StorageService.saveAuthToken({ ...tokens, expires_in: 3600, user: anna }));
    await start({ autoSynced: '["ja"]' }, { account: 'ja', device: 'fr-FR' });
    expect(shown()).toBe('fr');
    // The old record is removed once it has been taken over, so it can't be handed to another
    // player later.
    expect(await keyValueStore.get(RECORDS.autoSynced)).toBeNull();
  });
});

it('returns to the device when the server withdraws the chosen language, and owes the account a new one', async () => {
  sandboxDevice.osLanguages = ['es-ES'];
  // Without the authoritative mark the list can't withdraw a language. The same list without es-ES
  // takes it back only when it comes with that mark.
  setLaunchedLanguages(['en', 'es-ES']);
  api.answer({ [TELL]: unreachable });
  await start({ preference: 'es-ES', osLocale: 'es-ES' }, { account: 'es-ES', device: 'fr-FR' });
  expect(shown()).toBe('es-ES');

  await act(() => setLaunchedLanguages(['en'], { authoritative: true }));
  await settle();
  expect(shown()).toBe('fr');
  expect(sandboxDevice.osLanguages).toEqual([]);
  expect(await keyValueStore.get(RECORDS.preference)).toBe('system');
  // The account couldn't be reached, so the debt stays on record for a later attempt.
  expect(await loadAccountRecords()).toMatchObject({ anna: { syncOwed: true } });
});
