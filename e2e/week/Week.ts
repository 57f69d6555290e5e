import { expect, test, type Browser } from '@playwright/test';

import { acceptFiction, type Complaints } from '../journey';
import { answers } from '../onboarding';
import type { Sandbox } from '../Sandbox';

import { expectCelebrations, expectChats, expectGems, expectRecords, expectStore } from './audit';
import type { Calendar } from './Calendar';
import { arrive } from './deeds';
import type { Device } from './Device';
import type { Diary } from './Diary';
import { excusesFor } from './excuses';
import { measureMemory } from './memory';

interface World {
  browser: Browser;
  sandbox: Sandbox;
  complaints: Complaints;
  calendar: Calendar;
}

/** The days of one player with one phone, and the reckoning on every evening. */
export class Week {
  private hasBegun = false;
  private excused = 0;

  constructor(
    private readonly world: World,
    private readonly phone: Device,
    private readonly diary: Diary,
  ) {}

  readonly records = () => this.world.sandbox.records(this.diary.email);

  day(title: string, play: () => Promise<void>): Promise<void> {
    return test.step(title, async () => {
      if (this.hasBegun) await this.world.calendar.sleep();
      this.hasBegun = true;
      // Also a day that ends early has its excuses: they would bury what went wrong.
      await play()
        .then(() => this.reckon())
        .finally(this.complaints);
    });
  }

  async onTablet(email: string, play: (tablet: Device) => Promise<void>): Promise<void> {
    const { browser, complaints, calendar } = this.world;
    const page = await browser.newPage({ viewport: { width: 820, height: 1180 } });
    complaints.listenTo(page.context());
    const tablet = await calendar.switchOn(page);
    await arrive(tablet, email);
    await acceptFiction(page);
    await play(tablet);
    await page.close();
  }

  /** What is cached for some minutes would flatter the first day, which fills more caches. */
  async memoryAtRest() {
    await this.world.calendar.letPass(10 * 60);
    await this.phone.putDown();
    const memory = await measureMemory(this.phone.page);
    await this.phone.pickUp(this.world.calendar.now);
    return memory;
  }

  /** Whatever the console holds that no failure of the network accounts for. */
  readonly complaints = async (): Promise<string[]> => {
    const { sandbox, complaints } = this.world;
    const failures = (await sandbox.failures()).slice(this.excused);
    this.excused += failures.length;
    complaints.excuse(...failures.flatMap(excusesFor));
    return complaints.unexpected();
  };

  /** The tabs against the server, and the server against the diary. */
  private async reckon(): Promise<void> {
    const { phone, diary, records } = this;
    await phone.open('explore');
    await phone.part('explore-segment-tropes').click();
    await expect(phone.part('explore-category-list')).toBeVisible();
    // Whoever left it early finds the answer to a super like here.
    await phone.open('swipe');
    await expectCelebrations(this.world.calendar.devices, await records(), diary);
    await phone.open('matches');
    await expectChats(phone, await records());
    await phone.open('store');
    await expectStore(phone, await records());
    await phone.open('profile');
    await expect(phone.part('profile-persona-card')).toContainText(answers.onboarding.data.name);
    await expectGems(phone, await records());
    expectRecords(await records(), diary);
    await expect.poll(this.complaints).toEqual([]);
  }
}
