import { NavigationContainer } from '@react-navigation/native';
import type { QueryClient } from '@tanstack/react-query';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Image } from 'expo-image';
import i18next from 'i18next';
import type { ReactNode } from 'react';
import { Alert, AppState } from 'react-native';

import { LanguageProvider } from '@/account/LanguageProvider';
import { hydrateLaunchedLanguages } from '@/account/launchedLanguages';
import { AuthEventEmitter } from '@/api/authEvents';
import { StorageService } from '@/api/storage';
import { foregroundCoordinator } from '@/core/foreground';
import { DiscoveryFeedbackEventEmitter } from '@/discovery/discoveryFeedbackEvents';
import { OnboardingProvider } from '@/onboarding/OnboardingProvider';
import { keyValueStore } from '@/platform/keyValueStore';
import { links } from '@/platform/links';
import { localNotifications } from '@/platform/localNotifications';
import { settings } from '@/platform/settings';
import { updates } from '@/platform/updates';
import { drawFewFrames, pass } from '@/testing/clock';
import { fakeApi, lateReply, refusal, type FakeApi } from '@/testing/fakeApi';
import { havePhoto } from '@/testing/photos';
import { Player } from '@/testing/Player';
import { providers, testQueryClient } from '@/testing/providers';
import { TestWallet } from '@/testing/TestWallet';
import { toastHost } from '@/ui/toastHost';
import { toastManager } from '@/ui/toastManager';

import { DeveloperSettingsProvider } from './DeveloperSettingsProvider';
import { personaKeys } from './keys';
import { PersonaEventEmitter } from './personaEvents';
import { personasQuery } from './personaQueries';
import { SettingsScreen } from './SettingsScreen';
import type { Persona } from './types';

const LIST = 'GET /api/personas';
const UPDATE = 'POST /api/personas/7/update';
const AVATAR = 'POST /api/personas/7/avatar';
const DELETE = 'DELETE /api/users/me';

let api: FakeApi;
let persona: Persona;
let alert: jest.SpyInstance;

const Session = ({ children }: { children: ReactNode }) => (
  <LanguageProvider>
    <DeveloperSettingsProvider>
      <OnboardingProvider>
        <NavigationContainer>{children}</NavigationContainer>
      </OnboardingProvider>
    </DeveloperSettingsProvider>
  </LanguageProvider>
);

async function open(initialTab?: 'profile', around: Parameters<typeof providers>[0] = {}) {
  await render(
    <SettingsScreen route={{ params: { initialTab } }} />,
    providers({ ...around, inner: Session }),
  );
  await pass(100);
}

async function press(label: string | RegExp, thenWait = 400) {
  await fireEvent.press(screen.getByLabelText(label));
  await pass(thenWait);
}

/** As at the return to the app, or after a new picture. */
async function readAgain(queryClient: QueryClient) {
  await act(() => void queryClient.prefetchQuery(personasQuery));
  await pass(50);
}

const type = (field: string, text: string) =>
  fireEvent.changeText(screen.getByLabelText(field), text);
const saveButton = () => screen.queryByTestId('settings-save-button');
const picture = () => screen.queryByTestId('profile-edit-avatar')?.props.source[0].uri;
const saved = () => api.askedFor(UPDATE).map(({ body }) => body);
const toast = () => toastHost.get().toast?.text1;
const alerts = () => alert.mock.calls.map(([title, message]) => `${title}: ${message}`);

beforeEach(async () => {
  jest.useFakeTimers({ now: new Date(2026, 5, 15, 12) });
  drawFewFrames();
  await keyValueStore.removeMany(await keyValueStore.allKeys());
  persona = {
    persona_id: 7,
    name: 'Anna',
    bio: 'Hello',
    interested_genders: ['male'],
    birthday_edited_at: null,
  };
  api = fakeApi({
    'GET /api/users/me': {
      email: 'anna@example.com',
      created_at: new Date(2026, 5, 3).toISOString(),
      last_login: new Date(2026, 5, 3, 21, 5).toISOString(),
      is_active: true,
    },
    [LIST]: () => ({ personas: [persona] }),
    [UPDATE]: ({ body }) => Object.assign(persona, body),
  });
  jest.spyOn(StorageService, 'getActivePersonaId').mockResolvedValue(7);
  alert = jest
    .spyOn(Alert, 'alert')
    .mockImplementation((_, __, buttons) => buttons?.[0]?.onPress?.());
});

afterEach(() => {
  AuthEventEmitter.emitAuthCleared();
  toastManager.clear();
  jest.restoreAllMocks();
  jest.useRealTimers();
});

describe('the profile', () => {
  test('is saved once, and the save ends cleanly although its reload takes the form away', async () => {
    const deckReload = jest.fn();
    const unsubscribe = PersonaEventEmitter.onPreferencesChanged(deckReload);
    const queryClient = testQueryClient();
    const heldByExplore = personaKeys.persona('7');
    queryClient.setQueryData(heldByExplore, persona);
    await open('profile', { queryClient });
    await press('Interested in male');
    await type('Name', ' ');
    await press('Save changes');
    expect(alerts()).toEqual(['Validation Error: Please enter a name']);
    await type('Name', 'Anna');
    expect(saveButton()).toBeNull();

    await type('Name', 'Annie ');
    await type('Bio', '');
    await press('Interested in female');
    const reload = lateReply();
    api.answer({
      [UPDATE]({ body }) {
        api.answer({ [LIST]: reload.reply });
        return Object.assign(persona, body);
      },
    });
    await press('Save changes');
    await press('Save changes');
    expect(screen.queryByLabelText('Name')).toBeNull();
    reload.send({ personas: [persona] });
    await pass(100);
    for (let taps = 0; taps < 4; taps++) {
      const field = screen.getByLabelText('Interested in non-binary');
      await fireEvent(field, 'startShouldSetResponderCapture');
      await fireEvent.press(field);
      await pass(300);
    }

    expect(saved()).toEqual([{ name: 'Annie', interested_genders: ['male', 'female'] }]);
    expect(toast()).toBe('Profile saved successfully');
    expect(saveButton()).toBeNull();
    expect(screen.getByLabelText('Bio')).toHaveDisplayValue('Hello');
    expect(deckReload).toHaveBeenCalledTimes(1);
    expect(queryClient.getQueryState(heldByExplore)).toMatchObject({ isInvalidated: true });
    unsubscribe();
  });

  test('is saved on top of what another device has changed since it was opened', async () => {
    await open('profile');
    await type('Name', 'Annie');
    await press('Set your birthday');
    await press('Confirm birthday');
    const news = { bio: 'From the tablet', date_of_birth: '2000-06-15', zodiac_sign: 'gemini' };
    Object.assign(persona, news, { birthday_edited_at: '2026-06-15T10:00:00Z' });
    await press('Save changes');
    expect(saved()).toEqual([{ name: 'Annie', interested_genders: ['male'], ...news }]);
  });

  test('takes no words while a save goes on that began before another tab was open', async () => {
    await open('profile');
    const late = lateReply();
    api.answer({ [UPDATE]: late.reply });
    await type('Name', 'Annie');
    await press('Save changes');
    await press('Settings tab');
    await press('Profile tab');
    expect(screen.getByLabelText('Bio').props.editable).toBe(false);
    late.send({});
    await pass(1000);
    expect(screen.getByLabelText('Bio').props.editable).toBe(true);
  });

  test('is saved without waiting long for those changes, and nothing old comes after it', async () => {
    await open('profile');
    const late = lateReply();
    const old = { ...persona };
    api.answer({
      [LIST]: late.reply,
      [UPDATE]({ body }) {
        api.answer({ [LIST]: () => ({ personas: [Object.assign(persona, body)] }) });
        return refusal(504);
      },
    });
    await type('Name', 'Annie');
    await press('Save changes', 3500);
    late.send({ personas: [old] });
    await pass(100);
    expect(toast()).toBe('Profile saved successfully');
    expect(screen.getByLabelText('Name')).toHaveDisplayValue('Annie');
  });

  test('forgets an edit that the server has, though nobody told, before another device changes it', async () => {
    const queryClient = testQueryClient();
    await open('profile', { queryClient });
    api.answer({
      [UPDATE]({ body }) {
        persona = { ...persona, ...body };
        api.answer({ [LIST]: refusal(504) });
        return refusal(504);
      },
    });
    await type('Name', 'Annie ');
    await press('Save changes');
    expect(alerts()).toHaveLength(1);

    await type('Bio', 'Half a thou');
    api.answer({ [LIST]: () => ({ personas: [persona] }) });
    await readAgain(queryClient);
    persona = { ...persona, name: 'Bea' };
    await readAgain(queryClient);
    expect(screen.getByLabelText('Name')).toHaveDisplayValue('Bea');
    expect(screen.getByLabelText('Bio')).toHaveDisplayValue('Half a thou');
  });

  test('makes no edit of a text that nobody has touched when a save fails', async () => {
    const queryClient = testQueryClient();
    persona.bio = 'Hello ';
    await open('profile', { queryClient });
    api.answer({ [UPDATE]: refusal(500) });
    await type('Name', 'Annie');
    await press('Save changes');
    persona = { ...persona, bio: 'From the tablet' };
    await readAgain(queryClient);
    expect(screen.getByLabelText('Bio')).toHaveDisplayValue('From the tablet');
  });

  test('tells the server of UTC once somebody has picked it', async () => {
    await open('profile');
    await press('Select location, currently UTC');
    await press('Select UTC');
    await press('Save changes');
    expect(saved()).toMatchObject([{ timezone: 'UTC' }]);
  });

  test('stays open through the second half of a double tap on the button that leads to it', async () => {
    await open('profile');
    await press('Settings tab');
    expect(screen.getByLabelText('Name')).toBeOnTheScreen();
    await press('Settings tab');
    expect(screen.queryByLabelText('Name')).toBeNull();
  });

  test('takes an 18th birthday today but not tomorrow, and only one change of it', async () => {
    Object.assign(persona, { date_of_birth: '2000-08-31', zodiac_sign: 'virgo' });
    await open('profile');
    await press('Birthday: August 31, 2000, virgo');
    for (const entry of ['2008', 'Day 31', 'June']) await press(entry);
    expect(screen.getByLabelText('Day 30')).toBeSelected();
    await press('Day 16');
    expect(screen.getByText(/must be 18 or older/)).toBeOnTheScreen();
    expect(screen.getByLabelText('Confirm birthday')).toBeDisabled();
    await press('Day 15');
    await press('Confirm birthday');
    await press('Save changes');

    await press('Birthday: June 15, 2008, gemini');
    expect(alerts()).toEqual([expect.stringMatching(/^Birthday Locked/)]);
    await type('Name', 'Annie');
    await press('Save changes');
    const [first, second] = saved();
    expect(first).toMatchObject({ zodiac_sign: 'gemini', birthday_edited_at: expect.any(String) });
    expect(second).toMatchObject({ date_of_birth: '2008-06-15' });
    expect(second).not.toHaveProperty('birthday_edited_at');
  });

  test.each([
    ['was carried out', true, 'Profile saved successfully', 0],
    ['was not', false, undefined, 1],
  ])('a save without a reply that %s is told as such', async (_, isCarriedOut, text, errors) => {
    await open('profile');
    api.answer({
      [UPDATE]: ({ body }) => {
        if (isCarriedOut) Object.assign(persona, body);
        return refusal(504);
      },
    });
    await press('Set your birthday');
    await press('Confirm birthday');
    await press('Save changes');
    expect(toast()).toBe(text);
    expect(alerts()).toHaveLength(errors);
    expect(saveButton() === null).toBe(isCarriedOut);
  });

  test('names the sign in the words of the language', async () => {
    const rename = (name: string) =>
      i18next.addResource('en', 'translation', 'onboarding.zodiacCapricorn', name);
    rename('Steinbock');
    await open('profile');
    await press('Set your birthday');
    expect(screen.getByText("You're a Steinbock")).toBeOnTheScreen();
    rename('Capricorn');
  });

  test.each([
    [
      'brings the picture',
      () => ({ personas: [{ ...persona, avatar_url: 'https://a.test/me' }] }),
      'https://a.test/me',
    ],
    ['fails', () => refusal(500), 'file:///photo.jpg'],
  ])(
    'keeps what is typed when the reload after an upload %s, and shows the picked picture till then',
    async (_, list, last) => {
      havePhoto();
      await open('profile');
      api.answer({ [AVATAR]: {}, [LIST]: list });
      await press('Change avatar photo');
      expect(api.askedFor(AVATAR)[0]?.headers.get('Authorization')).toBe('Bearer token');
      expect(alerts()).toEqual(['Success: Avatar uploaded successfully']);
      expect(picture()).toBe('file:///photo.jpg');
      await type('Name', 'Annie');
      await pass(12_000);
      expect(api.askedFor(LIST)).toHaveLength(2);
      expect(screen.getByLabelText('Name')).toHaveDisplayValue('Annie');
      expect(picture()).toBe(last);
    },
  );

  test('shows the picture that was picked last, though one before it comes meanwhile', async () => {
    havePhoto();
    api.answer({ [AVATAR]: {} });
    await open('profile');
    await press('Change avatar photo');
    await pass(6000);
    await press('Change avatar photo');
    persona = { ...persona, avatar_url: 'https://a.test/first' };
    await pass(6000);
    expect(picture()).toBe('file:///photo.jpg');
    persona = { ...persona, avatar_url: 'https://a.test/last' };
    await pass(6000);
    expect(picture()).toBe('https://a.test/last');
  });

  test.each([
    [refusal(422, { detail: 'No face found' }), 'No face found'],
    [refusal(422, { detail: [{ loc: 'file' }] }), 'Upload failed'],
    [new Response('<html>', { status: 413 }), 'Upload failed'],
  ])('tells why a picture was refused (%#)', async (reply, reason) => {
    expectConsoleError(/Failed to upload avatar/);
    havePhoto();
    api.answer({ [AVATAR]: reply });
    await open('profile');
    await press('Change avatar photo');
    expect(alerts()).toEqual([`Upload Failed: ${reason}`]);
  });

  test('says why there is none, until another try finds it', async () => {
    expectConsoleError(/Failed to load persona/);
    api.answer({ [LIST]: refusal(500) });
    await open('profile');
    expect(screen.getByText('Failed to load profile')).toBeOnTheScreen();
    api.answer({ [LIST]: { personas: [persona] } });
    for (const [activeId, text] of [
      [null, 'No active persona found'],
      [8, 'Active persona not found'],
      [7, 'Change Avatar'],
    ] as const) {
      jest.spyOn(StorageService, 'getActivePersonaId').mockResolvedValue(activeId);
      await press('Try again');
      expect(screen.getByText(text)).toBeOnTheScreen();
    }
  });

  test('comes by itself once the server is back, and is not read again under the player’s hands', async () => {
    expectConsoleError(/Failed to load persona/);
    const refresh = async () => {
      await act(() => foregroundCoordinator.triggerRefresh());
      await pass(100);
    };
    api.answer({ [LIST]: refusal(500) });
    await open('profile');
    api.answer({ [LIST]: { personas: [persona] } });
    await refresh();
    await type('Name', 'Annie');
    await refresh();
    expect(screen.getByLabelText('Name')).toHaveDisplayValue('Annie');
    expect(api.askedFor(LIST)).toHaveLength(2);
  });
});

describe('the list', () => {
  test('spells out the account, and leads to the system once notifications were refused', async () => {
    jest
      .spyOn(localNotifications, 'getPermission')
      .mockResolvedValue({ status: 'denied', canAskAgain: false });
    const openAppSettings = jest.spyOn(links, 'openAppSettings').mockResolvedValue();
    const next_grant_at = new Date(2026, 6, 1).toISOString();
    const featureCredits = [{ feature_type: 'character_creation', balance: 2, next_grant_at }];
    await open(undefined, { wallet: new TestWallet({ featureCredits }) });
    expect(screen.getByLabelText('Member Since: June 3, 2026')).toBeOnTheScreen();
    expect(screen.getByLabelText(/Last Login: Jun 3, 2026, 09:05\sPM/)).toBeOnTheScreen();
    expect(screen.getByText('2 · Next July 1, 2026')).toBeOnTheScreen();
    await press('Enable push notifications in device settings');
    expect(openAppSettings).toHaveBeenCalled();
  });

  test.each([
    ['a new bundle', async () => true, 'Update ready', 1],
    ['nothing new', async () => false, 'Already up to date', 0],
    ['a failure', () => Promise.reject(new Error('offline')), 'Update check failed', 0],
  ])('an update whose download ends in %s', async (_, download, text, restarts) => {
    AppState.currentState = 'active';
    const reload = jest.spyOn(updates, 'reload').mockResolvedValue();
    jest.spyOn(updates, 'check').mockResolvedValue(true);
    jest.spyOn(updates, 'download').mockImplementation(download);
    await open();
    await press('Check for updates');
    expect(toast()).toBe(text);
    expect(reload).toHaveBeenCalledTimes(restarts);
  });

  test('opens the developer’s rows to five quick taps of the staff', async () => {
    jest.replaceProperty(settings, 'staffEmailDomain', '@staff.example');
    const player = new Player();
    const tap = async (times: number) => {
      for (let count = 0; count < times; count++) await press(/^Email/, 1500);
    };
    await open(undefined, { player });
    await tap(5);
    expect(toast()).toBeUndefined();

    await player.become({ email: 'ada@staff.example' });
    await tap(4);
    await pass(500);
    await tap(3);
    await press(/^Email/);
    expect(toast()).toBe('1 more taps...');
    expect(screen.queryByText('Developer')).toBeNull();
    await tap(1);

    const heard = jest.fn();
    const unsubscribe = DiscoveryFeedbackEventEmitter.onReset(heard);
    await keyValueStore.set('discovery_feedback_shown', 'true');
    await press('Reset discovery feedback flags');
    expect(await keyValueStore.get('discovery_feedback_shown')).toBeNull();
    expect(heard).toHaveBeenCalled();
    unsubscribe();
  });
});

describe('deleting the account', () => {
  test('forgets this player and nobody else', async () => {
    const accounts = '@tamberlyne/language_accounts';
    const others = ['push_primer:v2:annabel:denied', 'posthog_ben_first_match'];
    const own = ['push_primer:v2:anna:denied', 'posthog_anna_first_match', 'nudge:anna'];
    for (const key of [...own, ...others]) await keyValueStore.set(key, 'true');
    await keyValueStore.set(accounts, JSON.stringify({ anna: {}, ben: {} }));
    await hydrateLaunchedLanguages();
    const player = new Player('anna');
    const clearPictures = jest.spyOn(Image, 'clearDiskCache').mockResolvedValue(true);
    api.answer({ [DELETE]: {} });
    await open(undefined, { player, wallet: new TestWallet({ gemBalance: 1 }) });
    await press('Delete Account');
    expect(screen.getByText("You'll lose 1 gem")).toBeOnTheScreen();
    await press('Delete anyway');

    expect(player.get().logout).toHaveBeenCalledTimes(1);
    expect(clearPictures).toHaveBeenCalled();
    expect(await keyValueStore.getMany([...own, ...others])).toEqual([
      null,
      null,
      null,
      'true',
      'true',
    ]);
    expect(Object.keys(JSON.parse((await keyValueStore.get(accounts))!))).toEqual(['ben']);
  });

  test.each([
    [refusal(409, { detail: 'Cancel your plan first' }), /^Error: Cancel your plan first/],
    [refusal(503), /^Error: /],
  ])('leaves the player signed in while it is still there (%#)', async (reply, message) => {
    const player = new Player();
    api.answer({ [DELETE]: reply });
    await open(undefined, { player });
    await press('Delete Account');
    expect(screen.queryByTestId('delete-account-modal-gem-warning')).toBeNull();
    await press('Delete account');
    expect(alerts()).toEqual([expect.stringMatching(message)]);
    expect(player.get().logout).not.toHaveBeenCalled();
    expect(screen.queryByText('Delete Account?')).toBeNull();
  });
});
