import { expect, type Locator, type Page, type Request } from '@playwright/test';

import { claimLevel, lookAway, setVisibility } from '../journey';

const RETRY = /^(Retry|Try again|Wiederholen|Erneut versuchen)$/i;
const FAILURE_ALERT = /failed|fehlgeschlagen|nicht gesendet/i;
const FAILURE_TOAST =
  /^(Network error|Server error|Something went wrong|Date Request Failed|Failed to (Enter Date|upload photo.*))$/;
const FAILURE_NOTE = /-(submit|send|generate|commit|modal|make-public)-error$/;

/** A clock can be stopped only in its future. */
const STOPS_AFTER_MS = 2000;

type Tab = 'explore' | 'swipe' | 'matches' | 'profile' | 'store';

/**
 * A phone in a person's hands. They wave away what comes unasked, press the retry that the app shows,
 * and do a thing again only when the app has told them that it failed.
 */
export class Device {
  /** What came up, in order. */
  readonly seen = { reveals: [] as string[], levels: 0, failures: new Set<string>() };
  private readonly calls = new Set<Request>();
  private isRenewalOwed = false;
  private mayListBeOld = false;
  private awaitsOutcome = false;

  private constructor(readonly page: Page) {}

  static async switchOn(page: Page, now: number): Promise<Device> {
    const device = new Device(page);
    device.watchCalls();
    await device.heedInterruptions();
    await page.clock.install({ time: now });
    await page.goto('/');
    return device;
  }

  /** Screens that lie beneath the one in front stay in the page. */
  readonly part = (testId: string | RegExp): Locator =>
    this.page.getByTestId(testId).filter({ visible: true });

  readonly button = (name: string | RegExp): Locator =>
    this.page.getByRole('button', { name, exact: true });

  /** In any language. */
  async open(tab: Tab): Promise<void> {
    await this.page.getByTestId(`tab-${tab}`).click();
  }

  async goBack(): Promise<void> {
    await this.button('Go back').last().click();
  }

  /** The app's word that what the player has just done has failed. */
  get failure(): Locator {
    const { refusal, toast, note } = this.signs;
    return refusal.or(toast).or(note).first();
  }

  /** Does it until its outcomes show, one after the other, without word of a failure. */
  async insist(deed: () => Promise<unknown>, ...outcomes: Locator[]): Promise<void> {
    const { failure, signs } = this;
    for (;;) {
      // An old word must not pass for this deed's. Waiting for an alert to go presses its OK.
      await expect(signs.alert.or(signs.toast)).toHaveCount(0);
      this.awaitsOutcome = true;
      await deed();
      for (const outcome of outcomes) await expect(outcome.or(failure).first()).toBeVisible();
      this.awaitsOutcome = false;
      const [words] = await failure.allInnerTexts();
      if (words === undefined) return;
      this.seen.failures.add(words);
    }
  }

  /** For a button that is simply there again after a failure. */
  async pressUntil(button: Locator, outcome: Locator): Promise<void> {
    for (;;) {
      await button.click();
      await expect(outcome.or(button.and(this.page.locator(':enabled'))).first()).toBeVisible();
      if (await outcome.isVisible()) return;
      this.seen.failures.add('a button that came back');
    }
  }

  /** A list of chats whose read has failed keeps its rows, until the player comes back to it. */
  async expectInList(rows: Locator, count: number): Promise<void> {
    await expect(async () => {
      if (this.mayListBeOld && (await rows.count()) !== count) {
        this.mayListBeOld = false;
        await lookAway(this.page);
      }
      await expect(rows).toHaveCount(count, { timeout: 1000 });
    }).toPass({ intervals: [0], timeout: 30_000 });
  }

  /**
   * Stops its clock at a moment when nothing is on its way. A call that left between the move of the
   * server's clock and that of this one would carry yesterday's token.
   */
  async putDown(): Promise<void> {
    const { page } = this;
    // The app says so to the server, a moment later.
    await Promise.all([page.waitForRequest('**/api/app/close'), setVisibility(page, 'hidden')]);
    const underWay = () =>
      this.isRenewalOwed ? ['new tokens'] : [...this.calls].map((call) => call.url());
    await expect(async () => {
      await page.clock.resume();
      await expect.poll(underWay, { intervals: [50] }).toEqual([]);
      await page.clock.pauseAt((await this.now()) + STOPS_AFTER_MS);
      // By its reply, the calls of the last timers have been heard of.
      await page.evaluate(() => fetch('/favicon.ico').then(() => {}));
      expect(underWay()).toEqual([]);
    }).toPass({ intervals: [0], timeout: 60_000 });
  }

  async pickUp(time: number): Promise<void> {
    await this.page.clock.fastForward(Math.max(0, time - (await this.now())));
    await this.page.clock.resume();
    await setVisibility(this.page, 'visible');
  }

  private now(): Promise<number> {
    return this.page.evaluate(() => Date.now());
  }

  private get signs() {
    const { page, part } = this;
    return {
      alert: page.locator('dialog.system').filter({ has: page.getByText('OK', { exact: true }) }),
      /** Any other alert may be about a screen that was left long ago. */
      refusal: page.locator('dialog.system h2').filter({ hasText: FAILURE_ALERT }),
      toast: page.getByText(FAILURE_TOAST),
      note: part(FAILURE_NOTE),
      retry: page
        .locator('button:not([aria-hidden=true] *)')
        .filter({ hasText: RETRY, visible: true }),
      level: part('level-up-claim-button'),
      reveal: part('match-modal'),
      prompt: part(/(notification-primer-dismiss|rate-app-preprompt-dismiss|web-nudge-ok)-button$/),
    };
  }

  private async heedInterruptions(): Promise<void> {
    const { alert, refusal, retry, level, reveal, prompt } = this.signs;
    const { seen } = this;
    // One may cover another at any moment. What wasn't pressed is still there at the next look.
    const press = (target: Locator) =>
      target.click({ timeout: 2000 }).then(
        () => true,
        () => false,
      );

    const attend = async () => {
      if (await alert.first().isVisible()) {
        if (this.awaitsOutcome && (await refusal.count()) > 0) return;
        seen.failures.add(await alert.last().innerText());
        await alert.last().getByRole('button').click();
      } else if ((await retry.count()) > 0 && (await press(retry.last()))) {
        seen.failures.add('a retry');
      } else if (await level.isVisible()) {
        await claimLevel(this.page);
        seen.levels += 1;
        await expect(level).toBeHidden();
      } else if (await prompt.isVisible()) {
        await press(prompt);
      } else if (await reveal.isVisible()) {
        const words = (await reveal.textContent()) ?? '';
        if (!(await press(reveal.getByTestId('match-modal-keep-swiping-button')))) return;
        seen.reveals.push(words);
        await expect(reveal.filter({ hasText: words })).toBeHidden();
      }
    };
    const any = alert.or(retry).or(level).or(reveal).or(prompt).first();
    await this.page.addLocatorHandler(any, attend, { noWaitAfter: true });
  }

  private watchCalls(): void {
    const isRenewal = (call: Request) => call.url().endsWith('/auth/refresh');
    const isList = (call: Request) => call.url().endsWith('/api/matches');
    this.page.on('request', (call) => {
      if (call.url().includes('/api/')) this.calls.add(call);
      // The server takes an old refresh token for half a minute only.
      if (isRenewal(call)) this.isRenewalOwed = true;
    });
    this.page.on('response', (reply) => {
      if (isRenewal(reply.request()) && reply.ok()) this.isRenewalOwed = false;
      if (isList(reply.request()) && reply.status() >= 500) this.mayListBeOld = true;
    });
    this.page.on('requestfinished', (call) => this.calls.delete(call));
    this.page.on('requestfailed', (call) => {
      this.calls.delete(call);
      if (isList(call)) this.mayListBeOld = true;
    });
  }
}
