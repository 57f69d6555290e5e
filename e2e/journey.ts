import { expect, test as base, type BrowserContext, type Page } from '@playwright/test';

import { Sandbox } from './Sandbox';

/** What the browsers of a journey complain about. */
export class Complaints {
  private readonly heard: string[] = [];
  // The server says "no draft" with a 404, and a browser complains of every one.
  private readonly expected: RegExp[] = [/status of 404.*\/drafts\/active/];
  private readonly excuses: RegExp[] = [];

  listenTo(context: BrowserContext): void {
    context.on('weberror', (error) => this.heard.push(String(error.error())));
    context.on('console', (message) => {
      if (message.type() !== 'error') return;
      this.heard.push(`${message.text()} (${message.location().url})`);
    });
  }

  expect(...patterns: RegExp[]): void {
    this.expected.push(...patterns);
  }

  /** Each of these is good for one complaint only. */
  excuse(...patterns: RegExp[]): void {
    this.excuses.push(...patterns);
  }

  unexpected(): string[] {
    const excuses = [...this.excuses];
    return this.heard.filter((text) => {
      if (this.expected.some((pattern) => pattern.test(text))) return false;
      const excuse = excuses.findIndex((pattern) => pattern.test(text));
      if (excuse >= 0) excuses.splice(excuse, 1);
      return excuse < 0;
    });
  }
}

interface Fixtures {
  sandbox: Sandbox;
  /** Any that the journey doesn't expect fails it. */
  complaints: Complaints;
}

export const test = base.extend<Fixtures & { photos: boolean }>({
  photos: [false, { option: true }],
  sandbox: async ({ photos }, run) => {
    const sandbox = await Sandbox.start({ photos });
    await run(sandbox);
    await sandbox.stop();
  },
  // eslint-disable-next-line no-empty-pattern -- Playwright reads the pattern
  complaints: async ({}, run) => {
    const complaints = new Complaints();
    await run(complaints);
    expect(complaints.unexpected()).toEqual([]);
  },
  baseURL: ({ sandbox }, run) => run(sandbox.origin),
  context: async ({ context, complaints }, run) => {
    complaints.listenTo(context);
    await run(context);
  },
});

export { expect };

/**
 * The invitation to notifications and the hint at the web app would come over the tabs at a moment
 * that no journey can foresee, and swallow a tap. So, unless `invited` or `nudged`, the player has
 * put them off for good: only a level-up or a date still brings the invitation.
 */
export async function signIn(
  page: Page,
  email: string,
  { invited = false, nudged = false } = {},
): Promise<void> {
  // A sign-in that fails has nobody to remember it for.
  rememberForPlayer(page, (userId) => ({
    ...(!invited && { [`push_primer:v2:${userId}:dismiss_count`]: 3 }),
    ...(!nudged && { [`@tamberlyne/web_nudge:${userId}`]: { dismissed_at: new Date() } }),
  })).catch(() => {});
  await page.getByRole('button', { name: 'Continue with Google' }).click();
  await page.getByRole('button', { name: email }).click();
}

async function rememberForPlayer(page: Page, valuesOf: (userId: string) => object): Promise<void> {
  const reply = await page.waitForResponse('**/api/auth/google/*', { timeout: 0 });
  const { user } = (await reply.json()) as { user: { user_id: string } };
  await page.evaluate(
    (values) => values.forEach(([key, value]) => localStorage.setItem(key, JSON.stringify(value))),
    Object.entries(valuesOf(user.user_id)),
  );
}

/** From any of the tabs, in any language. */
export async function openSettings(page: Page, tab: 'profile' | 'settings'): Promise<void> {
  await page.getByTestId(/^(sidebar-)?tab-profile$/).click();
  await page.getByTestId('profile-settings-button').click();
  await page.getByTestId(`settings-tab-${tab}`).click();
}

/** The app has no sign-out: short of deleting the account, only the server ends a session. */
export async function loseSession(
  { page, sandbox, complaints }: Fixtures & { page: Page },
  email: string,
): Promise<void> {
  complaints.expect(/status(:| of) 401/, /token refresh failed/i);
  await sandbox.revokeSessions(email);
  await lookAway(page);
  await expect(page.getByRole('button', { name: 'Continue with Google' })).toBeVisible();
}

/** The notice that comes once on every device, in any language. */
export async function acceptFiction(page: Page): Promise<void> {
  await page.getByTestId('fiction-notice-accept-button').click();
}

export async function expectTabs(page: Page): Promise<void> {
  await expect(page.getByRole('tab')).toHaveCount(5);
}

export async function openTab(page: Page, name: string): Promise<void> {
  await page.getByRole('tab', { name }).click();
}

/** Puts the app behind another, or brings it back. */
export async function setVisibility(page: Page, ...states: DocumentVisibilityState[]) {
  await page.evaluate((values) => {
    for (const value of values) {
      Object.defineProperty(document, 'visibilityState', { value, configurable: true });
      document.dispatchEvent(new Event('visibilitychange', { bubbles: true }));
    }
  }, states);
}

/** Looks at another app for a moment. On the return the app asks the server for news. */
export const lookAway = (page: Page) => setVisibility(page, 'hidden', 'visible');

/** The button pulses, and Playwright would wait for ever for it to stand still. */
export async function claimLevel(page: Page, gems?: number): Promise<void> {
  const button = page.getByTestId('level-up-claim-button');
  await expect(button).toBeEnabled();
  if (gems) await expect(button).toHaveAccessibleName(`Claim ${gems} gems`);
  await button.press('Enter');
}
