import type { Chat, Plan } from './types';

/** Nothing runs a timer: a plan is carried out by whoever looks next, so the clock can be moved. */
export function later({ match, clock }: Chat, delayMs: number, happen: Plan['happen']): void {
  match.plans.push({ at: clock.now() + delayMs, happen });
}
