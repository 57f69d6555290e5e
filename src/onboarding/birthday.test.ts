import { toLocalDate } from './birthday';

test('a birthday stays on its day where the clock loses an hour at midnight', () => {
  const date = toLocalDate({ year: 2000, month: 10, day: 15 });
  date.setHours(date.getHours() - 1);
  expect(date.getDate()).toBe(15);
});
