import { test as base } from '../journey';

import { Phone } from './Phone';

interface Fixtures {
  /** A device of its own for each journey. */
  phone: Phone;
  /** In density-independent pixels. */
  display: { width: number; height: number };
}

export const test = base.extend<Fixtures>({
  display: [{ width: 393, height: 852 }, { option: true }],
  phone: async ({ sandbox, display }, run) => {
    const phone = new Phone(sandbox.origin, display);
    await phone.start();
    await run(phone);
    phone.stop();
    phone.expectNoFaults();
  },
});

export { expect } from '../journey';
