/*
 * Tests the profile screen as a whole, inside its providers and against a fake API whose replies
 * can be changed while a test runs. Most tests call open, which starts with a working account,
 * list, dating state and personality profile, and override the routes they care about. They then
 * leave and return, refresh or press a retry, and check both what is shown and which requests were
 * made. Time is faked, so pending replies and delays need the clock to be moved on by hand.
 */
import type { QueryClient } from '@tanstack/react-query';
import { act, fireEvent, screen } from '@testing-library/react-native';
import type { ReactNode } from 'react';

import { StorageService } from '@/api/storage';
import { foregroundCoordinator } from '@/core/foreground';
import { navigationRef } from '@/core/navigation';
import { goBack, openScreen, press, watchAlerts } from '@/discovery/fakeScreens';
import { translator } from '@/i18n/translator';
import { NotificationProvider } from '@/notifications/NotificationProvider';
import { OnboardingProvider } from '@/onboarding/OnboardingProvider';
import { drawFewFrames, pass } from '@/testing/clock';
import { fakeApi, lateReply, refusal, type FakeApi } from '@/testing/fakeApi';
import { testQueryClient } from '@/testing/providers';

import { reloadForNewAvatar } from './personaQueries';
import { ProfileScreen } from './ProfileScreen';
import { ONE_CALCULATING, PERSONALITY, SAM } from './samples';

/**
 * These strings serve both as keys for the fake replies and as names for looking up the requests
 * made, so the two cannot drift apart.
 */
const ACCOUNT = 'GET /api/users/me';
const LIST = 'GET /api/personas';
const STATE = 'GET /api/personas/1/dating-state';
const PROFILE = 'GET /api/personas/1/personality-profile';
const UPDATE = 'POST /api/personas/1/update';

const Session = ({ children }: { children: ReactNode }) => (
  <OnboardingProvider>
    <NotificationProvider>{children}</NotificationProvider>
  </OnboardingProvider>
);

/**
 * The stored active id is 1, but the list puts persona 2 first, so the screen has to choose by id
 * and not by position. The given routes are spread last and replace the defaults.
 */
async function open(routes: Parameters<FakeApi['answer']>[0] = {}, queryClient?: QueryClient) {
  jest.spyOn(StorageService, 'getActivePersonaId').mockResolvedValue('1');
  const api = fakeApi({
    'GET /api/v1/social-notifications': { notifications: [] },
    [ACCOUNT]: { global_level: 7, global_xp_progress: { progress_percent: 130 } },
    [LIST]: { personas: [{ ...SAM, persona_id: 2, name: 'Ada' }, SAM] },
    [STATE]: { traits: { depth: { value: 33 } } },
    [PROFILE]: PERSONALITY,
    [UPDATE]: {},
    ...routes,
  });
  await openScreen(ProfileScreen, undefined, { inner: Session, queryClient });
  await pass(100);
  return api;
}

/**
 * Going to another screen and back makes a new visit without building the app again, so the cache
 * and what was shown before are kept.
 */
async function leaveAndReturn(): Promise<void> {
  await act(() => navigationRef.navigate('CustomsGrid' as never));
  await goBack();
  await pass(100);
}

const sees = (text: string | RegExp) => expect(screen.getByText(text)).toBeOnTheScreen();

beforeEach(() => {
  jest.useFakeTimers();
  drawFewFrames();
});

test('every visit reads the persona again and takes the dot off; a failure keeps what there was', async () => {
  expectConsoleError(/^Failed to load personas:/);
  const api = await open();
  expect(screen.getByLabelText('Persona: Sam')).toBeOnTheScreen();
  // The account reports 130 percent, and the bar must stop at its full width.
  expect(screen.getByTestId('profile-xp-fill')).toHaveStyle({ width: '100%' });

  api.answer({ [LIST]: { personas: [{ ...SAM, name: 'Sammy' }] } });
  await leaveAndReturn();
  // The third visit gets a refusal for the list. The name from the second visit has to remain,
  // instead of an error in place of the card.
  api.answer({ [LIST]: refusal(400) });
  await leaveAndReturn();

  sees('Sammy');
  const seen = { has_unseen_profile_content: false };
  // One update for each of the three visits, including the one whose list could not be read.
  expect(api.askedFor(UPDATE).map(({ body }) => body)).toEqual([seen, seen, seen]);
});

test('the late reload for a new picture leaves an open radar where it is', async () => {
  // The test makes its own cache, because the reload has to act on the same one the screen reads
  // from.
  const cache = testQueryClient();
  const api = await open({}, cache);
  const list = lateReply();
  api.answer({ [LIST]: list.reply });
  reloadForNewAvatar(cache);
  // The radar is opened before the clock moves on, and the list's reply is held back until after
  // that. If the screen showed its spinner during the reload, the radar would be unmounted and
  // come back closed.
  await fireEvent.press(screen.getByText('Tap to expand'));
  await pass(12_100);
  list.send({ personas: [{ ...SAM, name: 'Sammy' }] });
  await pass(100);

  expect(screen.getByLabelText('Close radar chart')).toBeOnTheScreen();
  // The name belongs to the page behind the open radar, so hidden elements are included in the
  // search.
  expect(screen.getByText('Sammy', { includeHiddenElements: true })).toBeOnTheScreen();
});

test('a first persona whose reply got lost is shown, not offered to be made again', async () => {
  const alerts = watchAlerts();
  // The gateway error leaves open whether the persona was made. The list is changed before the
  // save, so reading it again shows that it was.
  const api = await open({ [LIST]: { personas: [] }, 'POST /api/personas/create': refusal(504) });
  await press('Create your first persona');
  await fireEvent.changeText(screen.getByLabelText('Persona name'), 'Sam');
  await press('Interested in male');
  api.answer({ [LIST]: { personas: [SAM] } });
  await press('Create persona');
  await pass(500);

  // No error may appear, since the persona exists and the user has nothing to repeat.
  expect(alerts.shown()).toEqual([]);
  expect(screen.getByLabelText('Persona: Sam')).toBeOnTheScreen();
});

test('each part that fails to load says so, and can be tried again', async () => {
  expectConsoleError(/^Failed to (load personas|fetch personality profile)/);
  const alerts = watchAlerts();
  const no = refusal(400, { detail: 'Not now.' });
  // All four routes are refused with the same text, yet only one alert is expected; the other
  // failures are told within the page.
  const api = await open({ [ACCOUNT]: no, [LIST]: no, [STATE]: no, [PROFILE]: no });
  expect(alerts.shown()).toEqual(['Error: Not now.']);
  await alerts.dismiss();

  sees(/couldn't load your personas/);
  api.answer({ [LIST]: { personas: [SAM] } });
  await press('Try Again');
  await pass(100);
  // The account is still refused at this point, so there is no level to show.
  expect(screen.queryByTestId('profile-level-badge')).toBeNull();

  // The dating style and the personality are drawn only once there is a list, so their errors come
  // up after it has been repaired, and each is retried by its own button.
  sees(/couldn't load your dating style/);
  api.answer({ [STATE]: { traits: {} } });
  await press('Try Again');

  sees('Failed to load personality profile');
  api.answer({ [PROFILE]: PERSONALITY });
  await press('Retry');
  sees(/The Deep Diver/);
});

test('what failed is read again once the server is back, and a refresh asks for nothing else', async () => {
  expectConsoleError(/^Failed to (load personas|fetch personality profile)/);
  const refresh = async () => {
    await act(() => foregroundCoordinator.triggerRefresh());
    await pass(100);
  };
  const alerts = watchAlerts();
  const no = refusal(400);
  const api = await open({ [ACCOUNT]: no, [LIST]: no, [STATE]: no, [PROFILE]: no });
  await alerts.dismiss();
  // The routes recover one after another, so each refresh shows that it picks up the parts that
  // had failed.
  api.answer({ [LIST]: { personas: [SAM] } });
  await refresh();
  sees(/couldn't load your dating style/);

  api.answer({ [ACCOUNT]: { global_level: 7 }, [STATE]: { traits: {} } });
  await refresh();
  sees('Lvl 7');
  sees('Failed to load personality profile');
  api.answer({ [PROFILE]: PERSONALITY });
  await refresh();
  sees(/The Deep Diver/);

  // Counts the requests for the screen's own four routes. Once all have loaded, another refresh
  // must leave the number as it was.
  const own = () => ([ACCOUNT, LIST, STATE, PROFILE] as const).flatMap(api.askedFor).length;
  const asked = own();
  await refresh();
  expect(own()).toBe(asked);
  // The one alert is from the first load; failures during the refreshes add no more.
  expect(alerts.shown()).toHaveLength(1);
});

test('the way to the settings is open before the account has been read', async () => {
  // The account's reply is held back, so the first check sees the screen with no account data at
  // all.
  const account = lateReply();
  await open({ [ACCOUNT]: account.reply });
  expect(screen.getByLabelText('Settings')).toBeOnTheScreen();
  account.send({ global_level: 7 });
  await pass(100);
  sees('Lvl 7');
});

// The limit is 90 characters: a bio of 90 shows the link at once, while one of 91 is cut and shows
// it after '...more' is pressed. A blank bio has no link.
test.each([
  ['x'.repeat(90), 1],
  ['x'.repeat(91), 0],
  ['  ', 0],
])('the link to the editor waits until a long bio is open (%#)', async (bio, links) => {
  await open({ [LIST]: { personas: [{ ...SAM, bio }] } });
  expect(screen.queryAllByText('Edit Profile')).toHaveLength(links);
  // Only the 91-character row goes on, as the others have no '...more' to press.
  if (bio.length <= 90) return;
  await fireEvent.press(screen.getByText('...more'));
  sees('Edit Profile');
});

test('the radar draws the dating state, and its cards tell the profile', async () => {
  // Ninety minutes ago must read as 1 hour, so the age is rounded down.
  const timestamp = new Date(Date.now() - 90 * 60_000).toISOString();
  await open({ [PROFILE]: { ...PERSONALITY, last_updated: { timestamp } } });
  sees('Evolving · Updated 1 hour ago');
  // The account is at level 7, so a section that needs level 10 is still closed.
  sees('Unlocks Lvl 10');
  sees('You listen.');
  // Pressing the heading folds its section, which takes the text away.
  await press('WHO YOU ARE');
  expect(screen.queryByText('You listen.')).toBeNull();

  // The figure of 33% comes from the dating state, while 90% is visible only when the trait's card
  // is open. The query derives the expected expanded state from that, so each tap also checks that
  // the button reports it correctly.
  const tapDepth = () =>
    fireEvent.press(
      screen.getByRole('button', { name: 'Soul Dive, 33%', expanded: !!screen.queryByText('90%') }),
    );
  await fireEvent.press(screen.getByText('Tap to expand'));
  await tapDepth();
  sees('You crave meaningful, soul-searching conversations');
  await tapDepth();
  expect(screen.queryByText('90%')).toBeNull();

  // The third tap opens the card again. Closing the radar has to forget that, so it is closed when
  // the radar is next opened.
  await tapDepth();
  await press('Close radar chart');
  await fireEvent.press(screen.getByText('Tap to expand'));
  expect(screen.queryByText('90%')).toBeNull();
});

test('one trait that is still being calculated ghosts the whole radar', async () => {
  const archetype = { ...PERSONALITY.archetype, is_revealed: false };
  await open({ [PROFILE]: { ...PERSONALITY, archetype, traits: ONE_CALCULATING } });
  sees(/Discovering\.\.\./);
  await fireEvent.press(screen.getByTestId('ghosted-radar-chart'));
  // More than one element carries this label, and the last is the one pressed.
  await fireEvent.press(screen.getAllByLabelText('Magic').at(-1)!);

  // The card gives a message instead of a value, and the normal radar is not drawn even for the
  // traits that are ready.
  sees('Still calculating — keep chatting!');
  expect(screen.queryByText('45%')).toBeNull();
  expect(screen.queryByTestId('radar-chart')).toBeNull();
});

test('the personality is asked for again in a new language', async () => {
  const api = await open();
  await act(() => translator.changeLanguage('de'));
  await pass(100);
  // One request from opening the screen and one from the change of language.
  expect(api.askedFor(PROFILE)).toHaveLength(2);
  // The translator is shared by the whole module, so English is put back.
  await act(() => translator.changeLanguage('en'));
});
