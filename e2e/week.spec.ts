/*
 * Plays one player's whole week in the app twice, once on a good network and once on a failing
 * one, and looks for lost or doubled deeds, leaks and reloads. The deeds drive a device and share
 * one diary with the week, which every evening compares screens, server records and diary. The
 * calendar moves the server's clock and those of all open devices together, so a day passes in
 * moments. Days build on each other: the chats, the date, the theme and the language of earlier
 * ones are relied on later, so their order matters.
 */
import type { ServerState } from '../sandbox/world/ServerState';

import { expect, test } from './journey';
import { answers } from './onboarding';
import { expectChats, expectGems, expectRecords, expectStore, expectTalk } from './week/audit';
import { Calendar } from './week/Calendar';
import { arrive, deedsOn } from './week/deeds';
import { Diary } from './week/Diary';
import { Week } from './week/Week';

const ZOE = 'robin@example.com';
const SAM = 'sam@example.com';

/**
 * Laid over the sandbox's state in the bad run only. Without FAIL_SEED in the environment the seed
 * is 0.
 */
const BAD_NETWORK: Partial<ServerState> = {
  first_delay_ms: 1000,
  fail_every: 10,
  access_token_seconds: 60,
  // With another number, other calls fail.
  fail_seed: Number(process.env.FAIL_SEED ?? 0),
};

/** Enough for the level at which a date can be asked for. */
const GETTING_TO_KNOW = [
  'How was your day?',
  'What do you do for a living?',
  'What do you like most about it?',
  'You are so funny.',
  'And what do you do for fun?',
];

// A trace is recorded inside the page, and would count as its memory. So would every shape of the
// sandbox's drawn portraits, where the real server sends photos.
test.use({ trace: 'off', photos: true, deviceScaleFactor: 1, timezoneId: 'UTC' });

for (const network of ['good', 'bad']) {
  test(`a player's week on a ${network} network`, async ({
    page,
    browser,
    sandbox,
    complaints,
  }) => {
    test.setTimeout(10 * 60_000);
    // On the good network the condition is false, and spreading false adds no keys.
    await sandbox.set({ date_pace: 'quick', ...(network === 'bad' && BAD_NETWORK) });
    // One week has all the movement, the other spends that time on waiting.
    if (network === 'bad') await page.emulateMedia({ reducedMotion: 'reduce' });
    // Counted from before the phone's first page.goto, so that opening the app is load 1. Any
    // reload during the week would make it 2 and fail the check at the end.
    let loads = 0;
    page.on('load', () => loads++);

    const calendar = new Calendar(sandbox);
    // Comes before any device is switched on, so only the server's clock and the calendar's offset
    // move. Begun at 15:00 UTC, it skips 9 + 8 = 17 hours, to 08:00 of the next day; the phone
    // then starts at that time.
    await calendar.beginInTheMorning();
    const phone = await calendar.switchOn(page);
    const diary = new Diary(ZOE);
    const week = new Week({ browser, sandbox, complaints, calendar }, phone, diary);
    const zoe = deedsOn(phone, diary, calendar);
    const { part, button } = phone;
    const { records } = week;
    // A function, because no reveal has been noted yet when this line runs. It may be called only
    // after the first one.
    const firstLove = () => diary.reveals[0]!;

    async function talk(name: string, ...lines: string[]) {
      await zoe.openChat(name);
      await zoe.say(name, ...lines);
      // Takes the function and not its result: the records are read anew on each try, until screen
      // and server agree.
      await expectTalk(phone, records, name);
      await phone.goBack();
    }

    // So that no code that loads late can pass for a leak.
    await week.day('Monday: every kind of screen', async () => {
      await zoe.onboard();
      await zoe.likeAndPass();
      await zoe.collectRewards();

      await zoe.openChat(firstLove());
      await zoe.say(firstLove(), ...GETTING_TO_KNOW, 'Send me a photo?');
      await zoe.buyPhoto();
      await zoe.goOnDate(firstLove(), 'Dinner, please');
      await part('date-result-card').click();
      await expect(part('date-replay-answer')).toBeVisible();
      await phone.goBack();
      await zoe.browseGallery(firstLove());
      await expectTalk(phone, records, firstLove());
      await phone.goBack();

      await zoe.create('Wren', ['A sarcastic baker', 'She has curly red hair']);
      await expectTalk(phone, records, 'Wren');
      await phone.goBack();
      await button('Back to Explore').click();
      await zoe.openOwnCharacter('Wren');

      await phone.open('explore');
      await part('explore-segment-tropes').click();
      await button('Playful category').click();
      await expect(button('Like')).toBeVisible();
      await part('notification-badge-status').last().click();
      await part('notifications-bottom-sheet').press('Escape');
      await phone.open('explore');
      await zoe.changeSettings(async () => {
        await zoe.chooseLanguage('de');
        await zoe.chooseLanguage('en');
        await part('settings-tab-profile').click();
      });
    });
    // The measure for Sunday. It is taken after the evening's reckoning and lets ten more minutes
    // pass on every open device.
    const monday = await week.memoryAtRest();

    // Every day but the first begins by moving all clocks 24 hours ahead, with the phone put away.
    await week.day('Tuesday: an ad and a super like', async () => {
      await zoe.collectRewards();
      await zoe.watchAd();
      await zoe.likeAndPass();
      await zoe.superLike();
      await talk('Wren', ...GETTING_TO_KNOW.slice(0, 3));
    });

    await week.day('Wednesday: the dark theme, and nobody finds a private character', async () => {
      await zoe.changeSettings(() => part('settings-theme-dark-radio').click());
      await zoe.collectRewards();
      await zoe.likeAndPass();
      // The last two of the five lines. With Tuesday's three they make up the whole list, before
      // Thursday's date needs the level.
      await talk('Wren', ...GETTING_TO_KNOW.slice(3));
      await week.onTablet(SAM, async (tablet) => {
        // He gets a diary of his own, since anything written into hers would be expected of her
        // records in the evening. His tablet stays among the calendar's devices even when closed,
        // so a reveal or level on it would still count in her celebrations.
        const sam = deedsOn(tablet, new Diary(SAM), calendar);
        expect(await sam.browseCommunity()).not.toContain('Wren');
      });
    });

    await week.day('Thursday: a date with her own character, who then goes public', async () => {
      await zoe.collectRewards();
      await zoe.likeAndPass();
      await zoe.openChat('Wren');
      await zoe.goOnDate('Wren', 'Dinner at your place');
      await phone.goBack();
      await zoe.openOwnCharacter('Wren');
      // That is how the server asks for a handle.
      complaints.excuse(/status of 422.*\/visibility\)/);
      await zoe.publish('nightbaker');
    });

    await week.day('Friday: in German', async () => {
      await zoe.changeSettings(() => zoe.chooseLanguage('de'));
      await zoe.collectRewards();
      await zoe.likeAndPass();
      await talk(firstLove(), 'Heute nur auf Deutsch.');
      await expect(part('tab-store')).toContainText('Shop');
    });

    await week.day('Saturday: on a second device', async () => {
      await week.onTablet(ZOE, async (tablet) => {
        // The same diary as the phone's: what she does here must also be in the evening's account.
        const there = deedsOn(tablet, diary, calendar);
        // A choice that didn't reach the server is told again only at the phone's next start.
        const { language } = (await sandbox.player(ZOE)) as { language: string };
        if (network === 'good') expect(language).toBe('de');
        // Measured by what the server holds and not by 'de', so that it also holds where saving
        // the choice failed.
        await expect(tablet.page.locator('html')).toHaveAttribute('lang', language);
        await expectGems(tablet, await records());
        await there.collectRewards();
        await expectStore(tablet, await records());
        await tablet.open('matches');
        await expectChats(tablet, await records());
        await there.openChat('Wren');
        await expectTalk(tablet, records, 'Wren');
        await expect(tablet.part('date-result-card')).toHaveCount(1);
        await tablet.goBack();
        await there.openChat(firstLove());
        await there.say(firstLove(), 'Writing from the sofa.');
        await expectTalk(tablet, records, firstLove());
      });
      await calendar.letPass(60);
      // The talk is compared as a whole, so the phone must also show the line written on the
      // tablet.
      await talk(firstLove(), 'And back on the phone.');
      await zoe.likeAndPass();
    });

    await week.day('Sunday: in English again', async () => {
      await zoe.changeSettings(() => zoe.chooseLanguage('en'));
      await zoe.collectRewards();
      await zoe.likeAndPass();
      await talk(diary.reveals.at(-1)!, 'Sunday at last.');
    });

    await test.step('what is left of the week', async () => {
      // The reckoning has left the phone on the profile tab. White letters mean that Wednesday's
      // dark theme still holds.
      await expect(part('profile-persona-name')).toHaveCSS('color', 'rgb(255, 255, 255)');
      const { onboarding, has_photo } = answers;
      expect(await sandbox.player(ZOE)).toMatchObject({ onboarding, has_photo });

      const sunday = await week.memoryAtRest();
      console.log(`Memory, ${network} network\n  Monday: ${monday.text}\n  Sunday: ${sunday.text}`);
      expect(loads).toBe(1);
      // A ratio, taken after the same rest on both days: a Monday of 50 allows a Sunday of up to
      // 60.
      expect(sunday.heap / monday.heap).toBeLessThanOrEqual(1.2);
      expect(sunday.listeners / monday.listeners).toBeLessThanOrEqual(1.2);

      const kinds = new Set((await sandbox.failures()).map(({ failure }) => failure));
      // Closed tablets are still in the list, so failures that they showed count too.
      const told = calendar.devices.flatMap(({ seen }) => [...seen.failures]);
      if (network === 'bad') expect(kinds.size).toBe(3);
      else expect(told).toEqual([]);
      // Each look excuses the failures noted since the one before, so a late one is settled by the
      // next.
      await expect.poll(week.complaints).toEqual([]);
    });

    await test.step('somebody else gets the phone', async () => {
      const his = () => sandbox.records(SAM);
      complaints.expect(/status(:| of) 401/);
      // Her sessions end while the phone is put away with its clock stopped; it learns of it only
      // when picked up again.
      await calendar.letPass(3600, () => sandbox.endSessions(ZOE));
      await arrive(phone, SAM);
      await phone.open('matches');
      await expectChats(phone, await his());
      await expectGems(phone, await his());
      // He knows her first love too.
      await button(`Chat with ${firstLove()}`).click();
      await expectTalk(phone, his, firstLove());
      // textContent also takes in screens that lie hidden in the page.
      const kept = await page.evaluate(
        () => document.body.textContent + JSON.stringify(localStorage),
      );
      for (const secret of [ZOE, 'Zoë', 'Wren', ...diary.with(firstLove()).said]) {
        expect(kept).not.toContain(secret);
      }
      await phone.goBack();

      expect(await deedsOn(phone, new Diary(SAM), calendar).browseCommunity()).toContain('Wren');
      await button('Your Characters tile').click();
      await expect(part('customs-grid-empty')).toBeVisible();
      // His visit on her phone must have left her records as her diary has them.
      expectRecords(await records(), diary);
    });

    // Or a late failure would reach the console without its excuse.
    await sandbox.set({ fail_every: 0 });
    // Called for the excuses it hands over; the list it returns is not looked at.
    await week.complaints();
  });
}
