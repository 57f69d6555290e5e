/*
 * Brings a player news on demand, either as entries for the social list or as a push. Each of the
 * two routes has a table of kinds, and its keys serve both as the schema's allowed values and as
 * the type of the body. News entries are fixed texts handed to tell. Pushes are functions, some of
 * which first change the world, with a match or gems, so that the push speaks of something that is
 * there.
 */
import type { FastifyRequest } from 'fastify';

import { aboutCharacter, finalizedPush } from '../http/characterPush';
import type { Endpoints } from '../http/endpoints';
import { Problem } from '../http/problems';
import type { Character } from '../world/characters';
import { addMessage, text } from '../world/chat/messages';
import { book } from '../world/ledger';
import { matchesOf, matchWith, newMatch } from '../world/matches';
import { LIKE, tell, type News } from '../world/notifications';
import { rewriteProfile } from '../world/personality';
import type { Player } from '../world/players';
import type { Push } from '../world/PushService';

import { namedPlayer, type OfPlayer } from './players';

const GIFT_GEMS = 25;

/**
 * Starts from LIKE and replaces four fields; whatever else LIKE holds is shared by all the news
 * made here.
 */
const social = (type: string, icon: string, title: string, body: string): News => ({
  ...LIKE,
  type,
  icon,
  title,
  body,
});

const announcement = (title: string, body: string, action: News['action']): News => ({
  type: 'admin_announcement',
  icon: 'bell',
  title,
  body,
  category: 'announcements',
  action,
});

/**
 * Checked with satisfies and not given a type, so the exact keys survive and keyof typeof NEWS
 * names just these kinds.
 */
const NEWS = {
  like: LIKE,
  super_like: social('super_like', 'star', 'You got a Super Like!', 'Swipe to find out who.'),
  profile_view: social('profile_view', 'eye', 'You had a visitor', 'They might be interested!'),
  favorite: social('favorite', 'bookmark', 'Someone saved your profile!', 'They mean to return.'),
  daily_gems: {
    type: 'daily_gem_claim',
    icon: 'gem',
    title: 'Daily gem reward available',
    body: 'Tap to claim your reward',
    category: 'rewards',
    action: { target: 'store' },
  },
  profile_updated: {
    type: 'profile_updated',
    icon: 'star',
    title: 'Profile Updated',
    body: 'Your conversations have told us more about you.',
    category: 'achievements',
    action: { target: 'profile' },
  },
  announcement: announcement(
    'A short break on Sunday',
    'Between two and three at night everybody sleeps, the servers too.\n\nYour chats, your dates and your gems will be where you left them.',
    null,
  ),
  promotion: announcement(
    'Gem Week has begun',
    'There is something waiting for you in the store every day this week. Come by and collect it.',
    { target: 'store' },
  ),
} satisfies Record<string, News>;

const plain = (title: string, body: string, data: Push['data']): Push => ({
  notification: { title, body },
  data,
});

/**
 * Builds the route's schema from a table's keys, so a new entry is accepted without a second list
 * to keep in step. Fields beyond kind must be passed in more, since additionalProperties is false.
 */
const choice = (kinds: object, more?: object) => ({
  schema: {
    body: {
      type: 'object',
      required: ['kind'],
      additionalProperties: false,
      properties: { kind: { enum: Object.keys(kinds) }, ...more },
    },
  },
});

/** News that nothing in the sandbox's world brings by itself: in the social list, or by push. */
export const news: Endpoints = (app, world) => {
  const { cast, clock } = world;

  /** The greeting is there at once, so that no second push follows the one that was asked for. */
  function meet(player: Player, character: Character): void {
    // Makes a repeat harmless: a second push about the same character adds neither another match
    // nor another greeting.
    if (matchWith(player, character.id)) return;
    const match = newMatch(character, clock);
    // New matches go to the front of the player's list.
    matchesOf(player).unshift(match);
    addMessage({ player, match, clock }, 'character', text(character.greeting), clock.now());
  }

  // Each function returns the push to send. Those that change the world do so before returning,
  // and those that find nothing to tell of throw a 409.
  const PUSHES = {
    match(player: Player, request: FastifyRequest) {
      // Takes the first character in the cast's order whom the player has not matched, so repeated
      // requests work through the cast until nobody is left.
      const character = cast.all().find(({ id }) => !matchWith(player, id));
      if (!character) throw new Problem(409, 'They have matched with everybody.');
      meet(player, character);
      return plain('You have a new match', `${character.name} likes you too.`, {
        type: 'fake_match',
        ...aboutCharacter(world, request, character),
      });
    },
    character(player: Player, request: FastifyRequest) {
      // An empty list leaves newest undefined, which is refused below. If this character is a
      // match already, the push is still made.
      const [newest] = cast.madeBy(player);
      if (!newest) throw new Problem(409, 'They have not created a character yet.');
      meet(player, newest.character);
      return finalizedPush(world, request, newest.character);
    },
    like: () => plain('You have an admirer', 'Swipe to find out who.', { type: 'like' }),
    daily_gems: () => plain('Your gems are ready', 'Come and get them.', { type: 'daily_gems' }),
    gift(player: Player) {
      // The gems are booked before the push is built, so the balance has already changed when the
      // player opens it.
      book(player, GIFT_GEMS, 'gift');
      return plain('A gift for you', `${GIFT_GEMS} gems, just so.`, { type: 'gem_disbursement' });
    },
    announcement: () =>
      plain('New faces', 'Some people have just moved to town. Say hello!', {
        type: 'admin_announcement',
        action_target: 'swipe',
      }),
  };

  app.post<OfPlayer & { Body: { kind: keyof typeof NEWS; count?: number } }>(
    '/sandbox/players/:email/news',
    choice(NEWS, { count: { type: 'integer', minimum: 1 } }),
    (request) => {
      const player = namedPlayer(world, request);
      const { kind, count } = request.body;
      // This kind alone also changes the player, because its text says that the profile has been
      // updated.
      if (kind === 'profile_updated') rewriteProfile(player);
      // The count is optional and is passed on as undefined when the body has none.
      return tell(player, NEWS[kind], clock.iso(), count);
    },
  );

  app.post<OfPlayer & { Body: { kind: keyof typeof PUSHES } }>(
    '/sandbox/players/:email/push',
    choice(PUSHES),
    (request) => {
      const player = namedPlayer(world, request);
      // The function for the kind runs before send is called, so when it throws, nothing is sent.
      return world.push.send(player, PUSHES[request.body.kind](player, request));
    },
  );
};
