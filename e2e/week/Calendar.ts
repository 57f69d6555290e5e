import type { Page } from '@playwright/test';

import type { Sandbox } from '../Sandbox';

import { Device } from './Device';

const HOUR_MS = 3600 * 1000;
const DAY_MS = 24 * HOUR_MS;

/** One time for the server and for every device. */
export class Calendar {
  private aheadMs = 0;
  readonly devices: Device[] = [];

  constructor(private readonly sandbox: Sandbox) {}

  get now(): number {
    return Date.now() + this.aheadMs;
  }

  /** Whenever the journey is run, no midnight falls into one of its days. */
  async beginInTheMorning(): Promise<void> {
    await this.letPass(Math.ceil((DAY_MS - (Date.now() % DAY_MS) + 8 * HOUR_MS) / 1000));
  }

  async switchOn(page: Page): Promise<Device> {
    const device = await Device.switchOn(page, this.now);
    this.devices.push(device);
    return device;
  }

  /** With the app put away. */
  async letPass(seconds: number, meanwhile?: () => Promise<unknown>): Promise<void> {
    const devices = this.devices.filter(({ page }) => !page.isClosed());
    for (const device of devices) await device.putDown();
    await meanwhile?.();
    await this.sandbox.moveClock(seconds);
    this.aheadMs += seconds * 1000;
    for (const device of devices) await device.pickUp(this.now);
  }

  sleep(): Promise<void> {
    return this.letPass(DAY_MS / 1000);
  }
}
