import { test as base } from '../journey';

import { Phone } from './Phone';

/** A journey on a device of its own, as large as `viewport` says. */
export const test = base.extend<{ phone: Phone }>({
  phone: async ({ sandbox, viewport }, run) => {
    const phone = new Phone(sandbox.origin, viewport!);
    await phone.start();
    await run(phone);
    phone.stop();
    phone.expectNoFaults();
  },
});

export { expect } from '../journey';
