/*
 * Covers who may use a persona, when a new one becomes active, and how the personality profile
 * changes as the player gains experience. Both tests start from Sam's existing named persona and
 * use a mix of player routes and sandbox controls.
 */
import type { Persona, PersonalityProfile } from '@/personas/types';

import { asSam, call, chatWith, SAM, serveEachTest, signIn, type Session } from '../testing';

serveEachTest();

test('a second persona becomes the active one only when it is asked to, and only for its owner', async () => {
  const { access_token: token, refresh_token, active_persona_id: first } = await signIn(SAM);
  const ada = { name: 'Ada', avatar_description: 'Freckles', interested_genders: ['male'] };
  // Sam's first persona already has a name, so this one is added beside it instead of filling it
  // in.
  const { body: created } = await asSam<Persona>('POST', '/api/personas/create', ada);
  const path = `/api/personas/${created.persona_id}`;
  expect((await asSam('GET', '/api/personas')).body).toMatchObject({
    personas: [{ name: 'Sam' }, ada],
  });
  // A fresh sign-in still names the first persona: creating one does not activate it.
  expect((await signIn(SAM)).active_persona_id).toBe(first);

  const kim = await signIn('kim@example.com');
  // Another player's persona answers 404, as if it did not exist.
  expect((await call('GET', `${path}/insight`, { token: kim.access_token })).status).toBe(404);

  // Activation hands out new tokens that name the chosen persona, which is why it needs the
  // refresh token.
  const { body } = await call<Session>('POST', `${path}/activate`, {
    token,
    body: { refresh_token },
  });
  expect(body.active_persona_id).toBe(created.persona_id);
});

test('the personality follows whom the player grows close to, and a new section is news until seen', async () => {
  const path = `/api/personas/${(await signIn(SAM)).active_persona_id}`;
  const profile = async () =>
    (await asSam<PersonalityProfile>('GET', `${path}/personality-profile`)).body;
  const news = async () => (await asSam('GET', '/api/v1/social-notifications')).body;
  // Kept for comparison, since the archetype is expected to change with the chats.
  const before = await profile();
  expect(await news()).toMatchObject({ has_unseen_profile_content: false });
  expect(before.sections.evolution).toEqual({ unlocked: false, content: '' });

  await (await chatWith('theo')).set({ xp: 3000 });
  // This much experience unlocks the evolution section and leaves a single one locked, until level
  // 25.
  await call('PATCH', `/sandbox/players/${SAM}`, { body: { xp: 5000 } });
  const after = await profile();
  expect(after.archetype.name).not.toBe(before.archetype.name);
  expect(after.sections.evolution?.changes?.[0]).toMatchObject({ direction: 'up' });
  expect(after.locked_sections).toEqual([{ unlock_level: 25 }]);

  expect(await news()).toMatchObject({ has_unseen_profile_content: true });
  // The flag is cleared through the persona's update route, yet it shows up in the poll for
  // notifications.
  await asSam('POST', `${path}/update`, { has_unseen_profile_content: false });
  expect(await news()).toMatchObject({ has_unseen_profile_content: false });
});
