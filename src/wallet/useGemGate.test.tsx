/*
 * Tests the gate that lets a purchase through or shows a modal about missing gems. `Bubble` stands
 * for a component with something to sell: a tap asks the gate, and `buy` runs only if it admits
 * the price. The tests change the balance through a `TestWallet` and move fake time on, because
 * modals take turns and need time to come and go.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { Profiler } from 'react';

import { navigationService } from '@/core/navigation';
import { pass } from '@/testing/clock';
import { providers } from '@/testing/providers';
import { TestWallet } from '@/testing/TestWallet';
import { Text } from '@/ui/Text';

import { InsufficientGemsModal } from './InsufficientGemsModal';
import { useGemGate } from './useGemGate';

const buy = jest.fn();

/**
 * The default price is above every balance with which the tests open a modal, so a tap is refused
 * unless a test names a lower price or adds gems.
 */
function Bubble({ name = 'note', price = 15_000 }) {
  const gate = useGemGate();
  return (
    <>
      <Text onPress={() => gate.admits(price) && buy()}>{name}</Text>
      <InsufficientGemsModal {...gate.modal} actionLabel={`unlock this ${name}`} />
    </>
  );
}

const tap = (name: string) => fireEvent.press(screen.getByText(name));
const modal = () => screen.queryByTestId('insufficient-gems-modal');
/**
 * Returns the wallet, so that a test can change the balance while the bubbles are on screen.
 */
const show = async (gemBalance: number, bubbles = <Bubble />, hasLoaded = true) => {
  const wallet = new TestWallet({ gemBalance, hasLoaded });
  await render(bubbles, providers({ wallet }));
  return wallet;
};

beforeEach(() => {
  jest.useFakeTimers();
  buy.mockClear();
});
afterEach(async () => {
  // The coordinator outlives a test: let it finish with this one's modal.
  await pass(2000);
  // Gives `navigateToTab` back its own code after the test that spies on it.
  jest.restoreAllMocks();
});

// The price itself is enough, and a price of 0 needs no gems. The last row has 0 gems too, but the
// balance hasn't loaded: the gate must not refuse on a number it doesn't know yet.
test.each([
  { gems: 49, hasLoaded: true, price: 50, buys: false },
  { gems: 50, hasLoaded: true, price: 50, buys: true },
  { gems: 0, hasLoaded: true, price: 0, buys: true },
  { gems: 0, hasLoaded: false, price: 50, buys: true },
])('$gems gems (loaded: $hasLoaded) for a price of $price buy: $buys', async (purchase) => {
  await show(purchase.gems, <Bubble price={purchase.price} />, purchase.hasLoaded);
  await tap('note');
  expect(buy).toHaveBeenCalledTimes(purchase.buys ? 1 : 0);
  expect(modal() === null).toBe(purchase.buys);
});

test('a bubble is not drawn again for a new balance, yet goes by the latest', async () => {
  const drawn = jest.fn();
  const wallet = await show(
    0,
    <Profiler id="bubble" onRender={drawn}>
      <Bubble price={50} />
    </Profiler>,
  );
  // Forgets the first drawing, so that only those caused by the new balances count.
  drawn.mockClear();
  await wallet.become({ gemBalance: 20 });
  // Enough for the price of 50, unlike the 0 at the first drawing and the 20 after it: the
  // purchase proves that the tap read the latest balance.
  await wallet.become({ gemBalance: 60 });
  await tap('note');
  expect(drawn).not.toHaveBeenCalled();
  expect(buy).toHaveBeenCalled();
});

test('the modal tells the true balance, and goes for good when the gems have come', async () => {
  const wallet = await show(100);
  await tap('note');
  await wallet.become({ gemBalance: 12_000 });
  // Shows 12000 and not the 100 from the moment of the tap: an open modal follows the wallet.
  expect(screen.getByText('You need 15000 gems to unlock this note. You have 12000.')).toBeTruthy();

  await wallet.become({ gemBalance: 15_000 });
  // Too poor again at once: the modal that has gone must not return without a new tap.
  await wallet.become({ gemBalance: 0 });
  await pass(1000);
  expect(modal()).toBeNull();
  expect(buy).not.toHaveBeenCalled();
});

test('Back and Cancel only close it; the other button leads to the store', async () => {
  const goTo = jest.spyOn(navigationService, 'navigateToTab');
  await show(0);
  const answers = [
    () => fireEvent(modal()!, 'requestClose'),
    () => tap('Cancel'),
    () => tap('Go to Store'),
  ];
  for (const answer of answers) {
    // Checked before each answer, so it covers the answers given so far. The button for the store
    // therefore has to come last.
    expect(goTo).not.toHaveBeenCalled();
    await tap('note');
    await answer();
    await pass(1000);
    expect(modal()).toBeNull();
  }
  expect(goTo.mock.calls).toEqual([['Store']]);
});

test('a bubble that goes takes no other bubble’s modal along, shown or waiting', async () => {
  const bubbles = (...names: string[]) => (
    <>
      {names.map((name) => (
        <Bubble key={name} name={name} />
      ))}
    </>
  );
  await show(0, bubbles('note', 'photo', 'selfie'));
  await tap('note');
  // Reports the modal as visible, so the one for "photo" has to wait behind it.
  await fireEvent(modal()!, 'show');
  await tap('photo');

  // "selfie" goes without ever having asked, which must leave the shown modal alone even after 3
  // seconds.
  await screen.rerender(bubbles('note', 'photo'));
  await pass(3000);
  expect(modal()).toHaveTextContent(/unlock this note/);

  // Now the owner of the shown modal goes, and the waiting one takes its place.
  await screen.rerender(bubbles('photo'));
  await pass(1200);
  expect(modal()).toHaveTextContent(/unlock this photo/);
});

// No `show` event is fired here, unlike in the test above. After 10 seconds the request has to be
// over, or the second tap would find the first one still pending.
test('a modal that never appears counts as cancelled, so that the next tap asks anew', async () => {
  await show(0);
  await tap('note');
  await pass(10_000);
  expect(modal()).toBeNull();
  await tap('note');
  expect(modal()).not.toBeNull();
});
