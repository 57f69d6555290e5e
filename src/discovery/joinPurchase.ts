import { perSession } from '@/account/perSession';

const purchases = perSession(() => ({ underWay: new Map<string, Promise<unknown>>(), close() {} }));

/** A purchase outlasts its screen. Who comes back and asks for the same again waits for the first. */
export function joinPurchase<Outcome>(what: string, buy: () => Promise<Outcome>): Promise<Outcome> {
  const { underWay } = purchases();
  if (!underWay.has(what))
    underWay.set(
      what,
      buy().finally(() => underWay.delete(what)),
    );
  return underWay.get(what) as Promise<Outcome>;
}
