/*
 * Checks which complaint a name draws, where /^$/ stands for none. The 𠮷 rows show that length is
 * counted in characters, not UTF-16 units.
 */
import { validateName } from './validateName';

test.each([
  ['', /^$/],
  ['  Jo  ', /^$/],
  ['JO', /^$/],
  ["Anne-Marie d'Arc 2", /^$/],
  ['Zoe\u0308', /^$/],
  ['さくら', /^$/],
  ['𠮷'.repeat(20), /^$/],
  ['𠮷', /at least 2/],
  ['a'.repeat(21), /20 characters or less/],
  ['2Pac', /must start with a letter/],
  ['Mia 🌸', /must start with a letter/],
  ['d’Arc', /must start with a letter/],
  ['ÉVA', /all uppercase/],
])('the name "%s"', (name, complaint) => {
  expect(validateName(name) ?? '').toMatch(complaint);
});
