import { pass } from '@/testing/clock';

import { Poll } from './Poll';

/** As a date in preparation is watched: without end, and more patiently while the server fails. */
const watching = (failures: number) =>
  failures === 0 ? 1500 : Math.min(2000 * 2 ** (failures - 1), 30_000);

test('failures stretch the waits, a returning network cuts them short, an answer ends them', async () => {
  jest.useFakeTimers({ now: 0 });
  const times: number[] = [];
  let isDown = false;
  let isReady = false;
  const poll = new Poll(
    async () => {
      times.push(Date.now());
      if (isDown) throw new Error('Offline');
    },
    (failures) => (isReady ? null : watching(failures)),
  );
  poll.open();
  poll.soon(0);
  await pass(1500);
  isDown = true;
  await pass(16_000);
  expect(times).toEqual([0, 1500, 3000, 5000, 9000, 17_000]);
  isDown = false;
  poll.soon(0);
  await pass(1500);
  isReady = true;
  await pass(60_000);
  expect(times.slice(6)).toEqual([17_500, 19_000, 20_500]);

  poll.soon(0);
  poll.close();
  await pass(60_000);
  expect(times).toHaveLength(9);
});
