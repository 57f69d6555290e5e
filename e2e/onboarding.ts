import { expect, type Page } from '@playwright/test';

interface Step {
  name: string;
  /** The test id of its way on. */
  screen: string;
  answer(page: Page): Promise<void>;
  /** The screen shows the answer, now or after a new start. */
  expectAnswer(page: Page): Promise<void>;
  goOn(page: Page): Promise<void>;
}

const press = (testId: string) => (page: Page) => page.getByTestId(testId).click();

const preferences: Step = {
  name: 'preferences',
  screen: 'preferences-continue-button',
  answer: (page) => page.getByRole('radio', { name: 'Women' }).click(),
  expectAnswer: (page) => expect(page.getByRole('radio', { name: 'Women' })).toBeChecked(),
  goOn: press('preferences-continue-button'),
};

const reel: Step = {
  name: 'reel',
  screen: 'sizzle-dot-2',
  answer: async () => {},
  expectAnswer: async () => {},
  async goOn(page) {
    await page.getByTestId('sizzle-dot-2').click();
    await page.mouse.move(300, 400);
    await page.mouse.down();
    await page.mouse.move(60, 400, { steps: 5 });
    await page.mouse.up();
    await page.getByTestId('sizzle-cta-button').click();
  },
};

const name: Step = {
  name: 'name',
  screen: 'onboarding-name-continue-button',
  answer: (page) => page.getByLabel('Name input').fill('Zoë-Marie'),
  expectAnswer: (page) => expect(page.getByLabel('Name input')).toHaveValue('Zoë-Marie'),
  goOn: press('onboarding-name-continue-button'),
};

const gender: Step = {
  name: 'gender',
  screen: 'onboarding-gender-continue-button',
  answer: (page) => page.getByRole('radio', { name: 'Non-binary' }).click(),
  expectAnswer: (page) => expect(page.getByRole('radio', { name: 'Non-binary' })).toBeChecked(),
  goOn: press('onboarding-gender-continue-button'),
};

const birthday: Step = {
  name: 'birthday',
  screen: 'onboarding-birthday-continue-button',
  async answer(page) {
    // Before the screen has arrived, a click would turn the wheels in search of a way to its value.
    await page.getByTestId('onboarding-birthday-zodiac').hover();
    await page.getByRole('button', { name: 'May' }).click();
    await page.getByRole('button', { name: 'Day 16' }).click();
    // As a screen reader does to read on. It chooses nothing.
    await page.getByRole('button', { name: '1960' }).scrollIntoViewIfNeeded();
  },
  expectAnswer: (page) => expect(page.getByText("You're a Taurus")).toBeVisible(),
  goOn: press('onboarding-birthday-continue-button'),
};

const profile: Step = {
  name: 'profile',
  screen: 'onboarding-profile-bio-input',
  async answer(page) {
    const chooser = page.waitForEvent('filechooser');
    await page.getByRole('button', { name: 'Add profile photo' }).click();
    await (await chooser).setFiles(`${__dirname}/photo.jpg`);
    await page.getByLabel('Bio text field').fill('Bakes at night, reads by day.');
  },
  async expectAnswer(page) {
    await expect(page.getByRole('img', { name: 'Profile photo preview' })).toBeVisible();
    await expect(page.getByLabel('Bio text field')).toHaveValue('Bakes at night, reads by day.');
  },
  goOn: press('onboarding-profile-continue-button'),
};

/** The screens of the onboarding in their order, with what a newcomer says there. */
export const steps = [preferences, reel, name, gender, birthday, profile];

export const claimGift = (page: Page) =>
  page.getByRole('button', { name: 'Claim My Gems' }).click();

/** What the server should know in the end. */
export const answers = {
  gems: 150,
  has_photo: true,
  onboarding: {
    is_complete: true,
    data: {
      interested_genders: ['female', 'non-binary'],
      name: 'Zoë-Marie',
      gender: 'non-binary',
      date_of_birth: expect.stringMatching(/^20.*-05-16$/),
      zodiac_sign: 'taurus',
      bio: 'Bakes at night, reads by day.',
    },
  },
};
