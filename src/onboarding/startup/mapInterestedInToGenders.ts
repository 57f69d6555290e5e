import type { Gender, InterestedIn } from '../types';

/** Whom the completion asks for: people of the chosen gender, and non-binary people for their own. */
export function mapInterestedInToGenders(
  interestedIn: InterestedIn | null,
  ownGender: Gender | null,
): Gender[] {
  if (interestedIn === 'everyone') return ['male', 'female', 'non-binary'];
  if (!interestedIn) return [];
  const chosen: Gender = interestedIn === 'men' ? 'male' : 'female';
  return ownGender === chosen || ownGender === 'non-binary' ? [chosen, 'non-binary'] : [chosen];
}
