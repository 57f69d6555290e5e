/*
 * Checks the comparison form of addresses, row by row.
 */
import { normalizeEmailForOdm } from './normalizeEmailForOdm';

// In the first row "bill.01" loses its dot, i and 1 become l, and 0 becomes o: "blllol". The
// fourth splits at the last @.
test.each([
  [' Bill.01 @Gmail.com', 'blllol@gmail.com'],
  ['John.Doe25@googlemail.com', 'johndoezs@gmail.com'],
  ['Bill.01@Example.com', 'bill.01@example.com'],
  ['a.i@b@gmail.com', 'al@b@gmail.com'],
  ['nobody', null],
  ['@gmail.com', null],
  ['bill@', null],
])('"%s" is compared as %s', (email, normal) => {
  expect(normalizeEmailForOdm(email)).toBe(normal);
});
