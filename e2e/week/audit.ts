import { expect } from '@playwright/test';

import type { Records } from '../../sandbox/controls/records';
import { chatOn } from '../chat';

import type { Device } from './Device';
import type { Diary } from './Diary';

const isLevel = ({ reason }: { reason: string }) => reason === 'level';

/** The server has all that the player did, once, and nothing else. */
export function expectRecords(records: Records, diary: Diary): void {
  expect({
    ledger: records.ledger.filter((booking) => !isLevel(booking)),
    checkIns: records.check_ins,
    swipes: records.swipes,
    likes: records.likes_given,
    matches: records.matches.toReversed().map(({ with: name, texts, dates }) => ({
      name,
      said: texts.filter(({ from }) => from === 'user').map(({ text }) => text),
      dates,
    })),
    drafts: records.drafts,
  }).toEqual({
    ledger: diary.ledger,
    checkIns: diary.checkIns,
    swipes: diary.swipes,
    likes: diary.likes,
    matches: [...diary.matches].map(([name, { said, dates }]) => ({
      name,
      said,
      dates: dates.map((choices) => ({ stage: 'completed', choices })),
    })),
    drafts: diary.creations.map((creation) => ({ ...creation, status: 'finalized' })),
  });
  expect(records.gems).toBe(records.ledger.reduce((sum, { gems }) => sum + gems, 0));
}

/** Every match and every level has had its celebration, and only one, on whichever device. */
export async function expectCelebrations(devices: Device[], { ledger }: Records, diary: Diary) {
  const names = [...diary.matches.keys()];
  await expect(async () => {
    // Looking at the screen is what makes its player answer a celebration.
    await expect(devices[0]!.part('tab-swipe')).toBeVisible();
    const reveals = devices.flatMap(({ seen }) => seen.reveals);
    expect({
      reveals: reveals.map((words) => names.find((name) => words.includes(name))).sort(),
      levels: devices.reduce((sum, { seen }) => sum + seen.levels, 0),
    }).toEqual({ reveals: diary.reveals.toSorted(), levels: ledger.filter(isLevel).length });
  }).toPass({ intervals: [100], timeout: 30_000 });
}

/** On the tab of the store, when the day's rewards have been collected. */
export async function expectStore({ part }: Device, { check_ins, items }: Records) {
  await expect(part('check-in-streak')).toContainText(String(check_ins.length));
  await expect(part('check-in-countdown')).toBeVisible();
  await expect(part('daily-gems-card').getByRole('timer')).toBeVisible();
  for (const [item, count] of Object.entries(items)) {
    await expect(part(`my-items-${item}`)).toContainText(count > 0 ? [`×${count}`] : []);
  }
}

export async function expectGems({ part }: Device, { gems }: Records): Promise<void> {
  await expect(part('gem-balance-status').last()).toHaveAccessibleName(new RegExp(`^${gems} gems`));
}

/** On the tab of the matches. */
export async function expectChats(device: Device, { matches }: Records): Promise<void> {
  const { page } = device;
  const rows = page.getByTestId(/^matches-item-\d+$/);
  await device.expectInList(rows, matches.length);
  for (const { with: name } of matches) {
    await expect(rows.and(page.getByLabel(`Chat with ${name}`))).toBeVisible();
  }
}

/** Without the marks of narration, which are not drawn. */
const lettersOf = (text: string) => text.replace(/[^\p{L}\p{N}]/gu, '');

/** The open chat shows the whole talk, both sides of it, as the server has it. */
export async function expectTalk({ page }: Device, read: () => Promise<Records>, name: string) {
  const { rows } = chatOn(page);
  await expect(async () => {
    const { matches } = await read();
    const talk = matches.find((match) => match.with === name)!.texts.map(({ text }) => text);
    const longestFirst = talk.toSorted((a, b) => b.length - a.length);
    // Older messages come as the list is scrolled to them.
    await rows.last().scrollIntoViewIfNeeded({ timeout: 5000 });
    const shown = (await rows.allInnerTexts()).flatMap(
      (row) => longestFirst.find((text) => lettersOf(row).includes(lettersOf(text))) ?? [],
    );
    expect(shown.reverse()).toEqual(talk);
  }).toPass({ intervals: [100, 250], timeout: 30_000 });
}
