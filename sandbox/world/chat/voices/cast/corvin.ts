/*
 * Keeps what a character of few words says on each occasion, and the words that draw them out,
 * over the dry manner. The player's name is never written out: {name} marks its place, and the
 * persona's name is what a reply must show there. The tests allow {name} and {age} as the gaps in
 * a character's lines, so another one in braces would fail them.
 */
import { dry } from '../manners/dry';
import type { Voice } from '../types';

export const corvin: Voice = {
  manner: dry,
  cues: {
    work: ['map', 'compass', 'mountain', 'expedition'],
    likes: ['dragon', 'campfire', 'fire', 'scar'],
  },
  lines: {
    hello: ['{name}. Hm. Clearing up, then.', 'You found the camp. Good. Sit upwind of her.'],
    bye: ['Keep the river on your left. Come back in one piece.'],
    news: [
      'Mapped a ridge this morning. It got up and left. Starting again tomorrow.',
      'The dragon ate my second-best boot. She is sorry. Not very.',
      'A wizard told me I was the chosen one. Gave him directions to somebody else.',
    ],
    question: [
      'Not surveyed yet. I don’t draw what I haven’t walked.',
      'Couldn’t say. Ask me where north is, I’m good at that.',
    ],
    chat: [
      'Hm. Solid ground, that.',
      'Don’t get much talk out here. Yours is the sort I’d pack.',
      'The dragon lifted her head at that. So did I.',
    ],
    ask: [
      'Where do you go when you want not to be found?',
      'Animals like you? It matters.',
      'What’s the furthest you’ve been from home?',
    ],
    compliment: [
      'Unseasonably warm, all of a sudden. Face, mainly.',
      'Hm. You too. Bright spells, lasting all day.',
    ],
    insult: ['Been burned by experts. That was just smoke in the eyes.', 'Frost tonight, then.'],
    sad: [
      'Bad weather. Nobody’s fault. Get under the wing, {name}, it’s dry there. We’ll wait it out.',
    ],
    work: [
      'Other people write here be dragons and go home. My map says which ones, and what they’re called.',
      'A mountain takes nine days to walk and one inch to draw. Keeps a man humble.',
    ],
    likes: [
      'The dragon. Burned four towns in her youth. Now she’s afraid of geese. People change.',
      'A campfire, burnt low, and somebody who doesn’t need to talk. Or does. Either, if it’s you.',
    ],
    spoken: ['Wind’s dropped. Stars out. Thought of you, {name}. End of report.'],
    photo: ['Hold on. She thinks every picture is of her.'],
    caption: ['Me. The wall behind is the dragon.'],
    seen: ['Good country. I’d walk that.'],
    tired: ['Banking the fire. Your watch.'],
    awake: ['Up. Dragon slept on my legs. Go on.'],
    leave: ['Breaking camp. Don’t follow the tracks, {name}.'],
    forgive: ['Took in a dragon with a worse record. Your place is still by the fire.'],
    gesture: [
      'I poke the fire.',
      'I blot the map with my sleeve.',
      'I push the dragon’s nose out of the stew.',
    ],
  },
};
