/*
 * Fills the world with two players who already have a history, while the third account on offer is
 * left for the sign-in to begin. Each is created, taken through onboarding by the same functions
 * that record its steps, and then given matches rebuilt from the short stories below. All times
 * count back from the clock, so the conversations are equally old whenever the world starts.
 */
import type { Cast } from './Cast';
import { addOldMessage, text } from './chat/messages';
import type { Match } from './chat/types';
import type { Clock } from './Clock';
import { matchesOf, newMatch } from './matches';
import { LIKE, tell } from './notifications';
import { completeOnboarding, reportStep } from './onboarding';
import type { Persona, Player, Players } from './players';
import { rested } from './stamina';

/** What the sign-in offers. Robin starts from nothing; Sam and Kim have played for a while. */
export const ACCOUNTS = [
  { email: 'robin@example.com', name: 'Robin Newcomer' },
  { email: 'sam@example.com', name: 'Sam Rivera' },
  { email: 'kim@example.com', name: 'Kim Larsen' },
];

interface Story extends Partial<Pick<Match, 'xp' | 'badXp'>> {
  with: string;
  minutesAgo: number;
  unread?: number;
  tired?: boolean;
  /** Lines in turn, beginning with the character's. */
  lines: string[];
}

/**
 * Newest first, an order that the player's matches keep. Each name in with must be an id in the
 * cast, as relive doesn't check for a missing character.
 */
const SAM: Story[] = [
  {
    with: 'theo',
    minutesAgo: 12,
    unread: 1,
    xp: 70,
    lines: [
      'I have flour in my hair and a new opening line. This is not it. Hi!',
      'Hi! I will take the flour over the line.',
      'Wise. The flour has better timing. *slides a warm roll across the counter* What are you doing on Thursday?',
    ],
  },
  {
    with: 'mara',
    minutesAgo: 95,
    xp: 260,
    lines: [
      'The lamp room is finally quiet. *I wipe the soot off my hands.* So, who swipes right on a woman with a wrench?',
      'Somebody with a lamp that has flickered since March.',
      'A confession already. Loose contact or bad character?',
      'Both, probably. Does the wrench help with character?',
      'It helps with honesty. *I hold it up to the light.* Bring the lamp. And tell me your favourite word for fog.',
      'Haar. It sounds like the sea clearing its throat.',
    ],
  },
  {
    with: 'elias',
    minutesAgo: 400,
    xp: 120,
    tired: true,
    lines: [
      'Twelve hours, two coffees, everyone is fine. How was your day? The honest version.',
      'Long. Better now. Go to sleep!',
      'Doctor’s orders? *yawns* Fine. Breakfast is on me tomorrow.',
    ],
  },
  {
    with: 'vivienne',
    minutesAgo: 2900,
    xp: 30,
    badXp: 12,
    lines: [
      'Lot number one: your first impression. I will open the bidding rather low.',
      'I do not bid on people.',
      'Then learn to say it with charm. *The gavel stays where it is.* For now.',
    ],
  },
];

const KIM: Story[] = [
  {
    with: 'idris',
    minutesAgo: 30,
    lines: [
      'Last set is over and my hands still want to play. Give me three words and I will make them swing.',
      'Umbrella. Tuesday. Almost.',
    ],
  },
];

const MINUTE = 60 * 1000;

/**
 * Builds a fresh match, adds the lines with times in the past, and only then overwrites the
 * match's own fields, because createdAt is taken from the first message.
 */
function relive(player: Player, story: Story, cast: Cast, clock: Clock): Match {
  const { lines, minutesAgo, unread = 0, tired } = story;
  const character = cast.withId(story.with)!;
  const match = newMatch(character, clock);
  lines.forEach((line, index) => {
    // The last line was said minutesAgo and each one before it three minutes earlier. Three lines
    // with minutesAgo 12 are thus 18, 15 and 12 minutes old.
    const at = clock.now() - (minutesAgo + 3 * (lines.length - 1 - index)) * MINUTE;
    addOldMessage({ player, match, clock }, index % 2 === 0 ? 'character' : 'user', text(line), at);
  });
  // readUpTo counts messages from the start: three lines with one unread give 2. A tired character
  // has a single point left and is resting from this moment.
  return Object.assign(match, {
    createdAt: match.messages[0]?.timestamp,
    xp: story.xp ?? 0,
    badXp: story.badXp ?? 0,
    readUpTo: lines.length - unread,
    stamina: tired ? { points: 1, at: clock.now(), resting: true } : rested(clock),
  });
}

/**
 * Answers that are left out are reported as undefined and not as skipped, as with Kim's bio.
 */
function onboard(player: Player, clock: Clock, answers: Partial<Persona>): void {
  const { interested_genders, name, gender, date_of_birth, zodiac_sign, bio } = answers;
  const steps = {
    preferences: { interested_genders },
    sizzle_reel: {},
    name: { name },
    gender: { gender },
    birthday: { date_of_birth, zodiac_sign },
    profile: { bio },
  };
  // Object.entries keeps the order in which the steps are written above, so that is the order they
  // are reported in. Completion follows once all of them are in.
  for (const [step, data] of Object.entries(steps)) {
    reportStep(player, clock, step, { data, skipped: false, platform: 'android' });
  }
  completeOnboarding(player, {});
}

export function addSeasonedPlayers(players: Players, cast: Cast, clock: Clock): void {
  const sam = players.create('sam@example.com', 'Sam Rivera');
  onboard(sam, clock, {
    interested_genders: ['male', 'female', 'non-binary'],
    name: 'Sam',
    gender: 'non-binary',
    date_of_birth: '1994-08-17',
    zodiac_sign: 'leo',
    bio: 'Fixes bicycles, breaks bread. Looking for somebody who laughs at the wrong moment.',
  });
  // Set after onboarding, so that these values stand whatever it did to them. Forty days is well
  // before the oldest conversation, which lies about two days back.
  Object.assign(sam, { gems: 420, xp: 640, createdAt: clock.iso(-40 * 24 * 60 * MINUTE) });
  // Pushed into the list that matchesOf keeps for this player, and not assigned, since the list is
  // looked up by the player object.
  matchesOf(sam).push(...SAM.map((story) => relive(sam, story, cast, clock)));
  tell(sam, LIKE, clock.iso(-2 * 60 * MINUTE), 3);

  const kim = players.create('kim@example.com', 'Kim Larsen');
  onboard(kim, clock, {
    interested_genders: ['male'],
    name: 'Kim',
    gender: 'female',
    date_of_birth: '1989-02-03',
    zodiac_sign: 'aquarius',
  });
  matchesOf(kim).push(...KIM.map((story) => relive(kim, story, cast, clock)));
}
