/*
 * Checks getZodiacSign at the edges of its ranges and on a leap day.
 */
import { getZodiacSign } from './zodiac';

test.each([
  ['2001-01-19', 'capricorn'],
  ['2001-01-20', 'aquarius'],
  ['2004-02-29', 'pisces'],
  ['2001-03-21', 'aries'],
  ['2001-12-21', 'sagittarius'],
  ['2001-12-22', 'capricorn'],
])('%s is %s', (date, sign) => {
  // Without a time the string would be read as UTC, which is the day before west of Greenwich.
  expect(getZodiacSign(new Date(`${date}T00:00`)).sign).toBe(sign);
});
