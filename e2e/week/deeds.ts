/*
 * Plays one person's week in the app through Playwright: arrive signs in, and deedsOn returns the
 * deeds, from onboarding to publishing a character. A deed drives the screen through Device, which
 * repeats a step that fails, and then writes the outcome to the Diary: gems booked, swipes,
 * matches, lines said. The diary is shared state that later deeds read, such as the number of
 * check-ins and likes. Calendar moves time on where the server needs a moment. Several deeds start
 * from the screen an earlier one left, so their order counts.
 */
import { expect } from '@playwright/test';

import { ad, watchToItsEnd } from '../ads';
import { chatOn } from '../chat';
import { openWizard, partOn } from '../creation';
import { dateOn } from '../dates';
import { acceptFiction, openSettings, signIn } from '../journey';
import { claimGift, steps } from '../onboarding';

import type { Calendar } from './Calendar';
import type { Device } from './Device';
import type { Diary } from './Diary';

/** The sandbox returns the first like, and every third after it. */
const RETURNED_EVERY = 3;
/** Longer than a greeting, a date's plan or a step of a creation takes the server. */
const A_MOMENT_S = 10;

/**
 * One entry per check-in, in order: checkIn takes the one at diary.checkIns.length, so the first
 * is 10 gems and the third 25. The list holds seven, which is as many check-ins as one diary can
 * have. Only the gems entries, 45 in all, are booked.
 */
const CHECK_INS: Diary['checkIns'] = [
  { item_key: 'gems', quantity: 10 },
  { item_key: 'stamina_refill', quantity: 1 },
  { item_key: 'gems', quantity: 25 },
  { item_key: 'ai_photo', quantity: 2 },
  { item_key: 'free_date_couple_selfie', quantity: 2 },
  { item_key: 'gems', quantity: 10 },
  { item_key: 'ai_photo', quantity: 1 },
];

/**
 * Signs in and returns once the swipe tab or the preferences step shows, whichever of the two the
 * app opens on.
 */
export async function arrive(device: Device, email: string): Promise<void> {
  const inside = device.part(/^(tab-swipe|preferences-continue-button)$/);
  const entrance = device.button('Continue with Google');
  let isFirstTry = true;
  await device.insist(async () => {
    // Later, what failed may have been a read of the next screen.
    if (!isFirstTry) await expect(entrance.or(inside).first()).toBeVisible();
    // The first try signs in without looking. A later one does so only if the Google button is
    // showing, because the earlier sign-in may have gone through, and then there is no button to
    // press.
    if (isFirstTry || (await entrance.isVisible())) await signIn(device.page, email);
    isFirstTry = false;
  }, inside);
}

/** What a player does on a device. Each deed goes into their diary once, however many tries it took. */
export function deedsOn(device: Device, diary: Diary, calendar: Calendar) {
  const { page, part, button } = device;
  const chat = chatOn(page);
  const date = dateOn(page);
  const wizard = partOn(page);
  const press = (testId: string) => () => part(testId).click();

  // The card that can be swiped now: its like button is enabled, it is visible and nothing above
  // it in the tree is aria-hidden. The locator is evaluated afresh on each use, so after a swipe
  // it means the next card.
  const topCard = page
    .getByTestId(/^swipe-card-/)
    .filter({ has: page.locator('[data-testid=swipe-like-button]:enabled'), visible: true })
    .and(page.locator(':not([aria-hidden=true] *)'));

  const endOfDeck = button('Back to Explore');

  // Pins the top card by its test id, since topCard would move on to the next card after the
  // swipe. 'swipe-card-42' gives the id '42'.
  async function lookAtCard() {
    await expect(topCard).toBeVisible();
    const testId = (await topCard.getAttribute('data-testid'))!;
    const card = page.getByTestId(testId);
    const name = await card.getByRole('heading').innerText();
    return { card, id: testId.replace('swipe-card-', ''), name };
  }

  async function letServerWork(result: string) {
    await expect(wizard('progress')).toBeVisible();
    await calendar.letPass(A_MOMENT_S);
    await expect(wizard(result)).toBeVisible();
  }

  async function checkIn() {
    const reward = CHECK_INS[diary.checkIns.length]!;
    const today = part(/^check-in-day-\d$/).and(page.getByRole('button'));
    const collect = part('reveal-collect');
    const gift = part('reveal-tap-area');
    await device.open('store');
    await device.insist(async () => {
      await today.click();
      // The first tap opens the gift, and one after the server's answer skips the show.
      await expect(async () => {
        if (await gift.isVisible()) await page.touchscreen.tap(5, 5);
        // A reported failure ends this loop too, so insist can start afresh instead of waiting out
        // the 30 seconds.
        await expect(collect.or(device.failure).first()).toBeVisible({ timeout: 100 });
      }).toPass({ intervals: [100], timeout: 30_000 });
    }, collect);
    await collect.click();
    diary.checkIns.push(reward);
    if (reward.item_key === 'gems') diary.book(reward.quantity, 'check-in');
  }

  // Needs the store to be open, where checkIn leaves it. The timer on the card is the proof that
  // the claim went through.
  async function claimDailyGems() {
    await device.insist(press('claim-daily-gems'), part('daily-gems-card').getByRole('timer'));
    diary.book(15, 'daily gems');
  }

  /** A card stays when its swipe fails, and the last one comes back when no new deck does. */
  async function decide(action: 'left' | 'right') {
    // Read once, before the loop: a retry swipes the same card, and the caller still gets its id
    // and name after it has left the screen.
    const { card, id, name } = await lookAtCard();
    for (;;) {
      await card.getByTestId(`swipe-${action === 'left' ? 'pass' : 'like'}-button`).click();
      // Waits for a card or the deck's end first, because isVisible on the next line answers at
      // once.
      await expect(topCard.or(endOfDeck)).toBeVisible();
      if (!(await card.isVisible())) return { id, name };
      device.seen.failures.add(`${name} is still there`);
    }
  }

  async function swipe(action: 'left' | 'right') {
    const { id, name } = await decide(action);
    diary.swipes[id] = action;
    // The old count is tested, then raised: 0, 3 and 6 pass, so the 1st, 4th and 7th likes become
    // matches. A pass stops at the first condition and leaves the count alone.
    if (action === 'right' && diary.likes++ % RETURNED_EVERY === 0) {
      diary.match(name);
      diary.reveals.push(name);
      await calendar.letPass(A_MOMENT_S);
    }
  }

  return {
    async onboard() {
      await arrive(device, diary.email);
      for (const step of steps) {
        const photo = page.getByRole('img', { name: 'Profile photo preview' });
        // Only the profile step has a sign of success to wait for, the photo's preview; for the
        // others insist gets no locator.
        await device.insist(() => step.answer(page), ...(step.name === 'profile' ? [photo] : []));
        await step.goOn(page);
      }
      await claimGift(page);
      await acceptFiction(page);
      diary.book(150, 'welcome');
    },

    async collectRewards() {
      await checkIn();
      await claimDailyGems();
    },

    async likeAndPass() {
      await device.open('swipe');
      await swipe('right');
      await swipe('left');
    },

    async watchAd() {
      // Starts on the store screen, which it doesn't open itself.
      await device.pressUntil(part('store-gem-ad-card-watch-button'), ad(page));
      await watchToItsEnd(page);
      await expect(part('store-gem-ad-card-cooldown')).toBeVisible();
      diary.book(10, 'ad');
    },

    /** Passes on everybody in the community's deck, and tells who they were. */
    async browseCommunity(): Promise<string[]> {
      await device.open('explore');
      await part('explore-segment-customs').click();
      await part(/^explore-customs-tile-popular/).click();
      await expect(page.getByRole('heading', { name: 'Most Popular Community' })).toBeVisible();
      const names: string[] = [];
      // Uses decide and not swipe, so these passes don't enter diary.swipes. The body runs before
      // the check, so the deck must hold at least one card.
      do names.push((await decide('left')).name);
      while (!(await endOfDeck.isVisible()));
      await endOfDeck.click();
      return names;
    },

    async superLike() {
      const { card, id, name } = await lookAtCard();
      // Leaves out the swiped card by its id, as topCard alone would still match it and a failed
      // try would pass for a success.
      const next = topCard.and(page.locator(`:not([data-testid="swipe-card-${id}"])`));
      await device.insist(async () => {
        await card.getByTestId('swipe-super-like-button').click();
        await button('Confirm').click();
      }, next);
      // Written down as a match straight away, without raising diary.likes, so the rhythm of
      // returned likes in swipe doesn't shift.
      diary.swipes[id] = 'right';
      diary.match(name);
      diary.reveals.push(name);
      diary.book(-70, 'super like');
    },

    async openChat(name: string) {
      await device.open('matches');
      await device.expectInList(button(`Chat with ${name}`), 1);
      await chat.open(name);
      await expect(chat.rows.first()).toBeVisible();
    },

    /** In the open chat. */
    async say(name: string, ...lines: string[]) {
      const freeAgain = chat.field.and(page.locator(':read-write'));
      for (const line of lines) {
        // After a failure the words have to be there still.
        let words: string | undefined = line;
        // Once the send resolves, words is undefined, and a further try calls chat.send without a
        // text. If the send itself failed, the line is passed again.
        const send = () => chat.send(words).then(() => (words = undefined));
        await device.insist(send, chat.bubble(line), freeAgain);
        diary.with(name).said.push(line);
      }
    },

    /** The one that is offered in the open chat. */
    async buyPhoto() {
      // The photo may be there before the indicator is seen, so either one shows that the offer
      // was accepted.
      const onItsWay = page.getByText('sending a photo').or(button('Photo'));
      await device.pressUntil(button('Accept photo for 30 gems'), onItsWay);
      diary.book(-30, 'photo or voice');
      await calendar.letPass(A_MOMENT_S);
      await expect(button('Photo')).toBeVisible();
    },

    /** From the open chat, and back to it. */
    async goOnDate(name: string, wish: string) {
      const choices = ['a', 'a', 'b', 'a', 'a'];
      await device.insist(() => date.ask(wish), button('Enter date'));
      diary.book(-50, 'date');
      await device.insist(() => button('Enter date').click(), date.paragraph);
      for (const [turn, choice] of choices.entries()) {
        await date.choose(turn + 1, page.getByTestId(`date-choice-${choice}`));
      }
      await date.readOn();
      await button('Return to Chat').click();
      diary.with(name).dates.push(choices);
    },

    /** Private for now. Ends in the new chat. */
    async create(name: string, answers: string[]) {
      await openWizard(page, /Create New/);
      await wizard('hard-pickers-name-input').fill(name);
      await wizard('hard-pickers-gender-female').click();
      const click = (id: string) => () => wizard(id).click();
      await device.insist(click('hard-pickers-continue'), wizard('interview-title'));
      for (const [turn, answer] of answers.entries()) {
        await wizard('interview-input').fill(answer);
        const send = () => wizard('interview-input').press('Enter');
        // Message numbers rise by two with each answer: after the first it waits for message 2,
        // after the second for message 4.
        await device.insist(send, wizard(`interview-message-${2 * turn + 2}`));
      }
      await wizard('interview-show-summary').click();
      await device.insist(click('summary-generate'), wizard('progress'));
      await letServerWork('image-picker-tile-0');
      await wizard('image-picker-tile-0').click();
      await device.insist(click('image-picker-commit'), wizard('progress'));
      await letServerWork('voice-audition-select-1');
      await device.insist(async () => {
        await wizard('voice-audition-select-1').click();
        await wizard('voice-audition-confirm-modal-confirm').click();
      }, wizard('visibility-modal-keep-private'));
      await device.insist(click('visibility-modal-keep-private'), wizard('done-title'));
      await wizard('done-start-chatting').click();
      await calendar.letPass(A_MOMENT_S);
      diary.creations.push({ name, answers });
      diary.match(name);
    },

    /** From the open chat, and back to it. */
    async browseGallery(name: string) {
      const allPhotos = button(`View all photos of ${name}`);
      // A profile that could not be read has no retry: one goes back and opens it again.
      await expect(async () => {
        await part('chat-header-title').click();
        await expect(part(/^character-profile-(error|always-narrate-switch)$/)).toBeVisible();
        const isWhole = await allPhotos.isVisible();
        // Goes back before the check below throws, so that the next pass finds the chat's header
        // to click.
        if (!isWhole) await device.goBack();
        expect(isWhole).toBe(true);
      }).toPass({ timeout: 60_000 });
      await allPhotos.click();
      await expect(part('gallery-image-list')).toBeVisible();
      await part('gallery-back-button').click();
      await device.goBack();
    },

    async openOwnCharacter(name: string) {
      await device.open('explore');
      await part('explore-segment-customs').click();
      await button('Your Characters tile').click();
      await part('customs-grid-list').getByLabel(`${name}, private character`).click();
      await expect(part('my-character-detail-make-public')).toBeVisible();
    },

    /** The character whose page is open. */
    async publish(handle: string) {
      const detail = (id: string) => part(`my-character-detail-${id}`);
      const field = page.getByLabel('Creator handle', { exact: true });
      const isPublic = detail('visibility-pill-public');
      await device.insist(async () => {
        // A retry may find the handle field still open from the try before; then the way through
        // the modal is skipped.
        if (!(await field.isVisible())) {
          await detail('make-public').click();
          await detail('make-public-modal-confirm').click();
          await expect(field.or(isPublic).or(device.failure).first()).toBeVisible();
        }
        // Without the field, either the character is public already or the call has failed. Insist
        // tells the two apart by the public pill.
        if (!(await field.isVisible())) return;
        await field.fill(handle);
        await button('Save handle').click();
      }, isPublic);
    },

    // Opens the settings, runs the change there and leaves again. chooseLanguage is such a change:
    // it expects that screen to be open.
    async changeSettings(change: () => Promise<unknown>) {
      await openSettings(page, 'settings');
      await change();
      await part('settings-back-button').click();
    },

    async chooseLanguage(code: string) {
      await part(`settings-language-${code}`).click();
      await part('language-revert-keep').click();
      await expect(page.locator('html')).toHaveAttribute('lang', code);
    },
  };
}
