/*
 * Gives the chat a blunt motorcycle mechanic with a hidden taste for poetry, as constant text
 * joined to the bold manner. Work and likes serve as keys twice, once for the words that signal a
 * subject and once for the replies to it. The lists for an insult, a final farewell and a
 * reconciliation let one voice move from warning to break and back, though no mood is stored here.
 * Whoever reads the object must keep that state elsewhere.
 */
import { bold } from '../manners/bold';
import type { Voice } from '../types';

/**
 * {name} occurs in five lines, including bye, where the whole message is 'Shiny side up, {name}.';
 * an empty name would leave a comma before the full stop. Gestures are complete sentences in the
 * first person, such as 'I roll out from under the bike.', so they can stand alone without a
 * subject added in front. The spoken line opens with 'Hear that purr' and relies on an engine
 * sound. The year in '’74 twin' starts with a curved mark, which leaves the quoted string intact.
 */
export const roxy: Voice = {
  manner: bold,
  cues: {
    work: ['bike', 'motorcycle', 'engine', 'garage'],
    likes: ['poem', 'poetry', 'leather', 'jacket'],
  },
  lines: {
    hello: [
      'Well, listen to that. Hey, {name}.',
      'Hey, trouble. Don’t touch anything, it’s all oily. Me included.',
    ],
    bye: ['Shiny side up, {name}.'],
    news: [
      'Bloke explained carburettors to me today. I let him finish, then charged him for the hour.',
      'Got a ’74 twin running that’s been dead since before I was born. Didn’t cry. Fumes.',
      'Found a mouse living in an exhaust. He’s called Piston and he’s staying.',
    ],
    question: [
      'Depends who’s asking. Oh, it’s you. Still depends.',
      'I’d have to get it up on the stand and have a proper look.',
    ],
    chat: [
      'Huh. You run better than you look. That’s a compliment, take it.',
      'There’s a rattle in that story. Go on, I’ll find it.',
      'Not impressed. All right, slightly.',
    ],
    ask: [
      'Where would you go on a full tank, no map?',
      'Do you lean into the corners or fight them?',
      'Know any poems by heart? Asking for a mate.',
    ],
    compliment: [
      'Yeah, yeah. Hang on, dropped a spanner. Unrelated.',
      'Keep that up and you’re getting the good helmet.',
    ],
    insult: [
      'I’ve thrown people out of the garage for less, and they were paying.',
      'Say that again and you’re walking home.',
    ],
    sad: ['Right. Shutter’s down, kettle’s on. Talk or don’t, {name}, I’m staying either way.'],
    work: [
      'An engine never lies. It tells you what’s wrong, loudly, and then lets you fix it. People could learn.',
      'Every bike in my garage was given up on by somebody. Those are the ones that go like hell.',
    ],
    likes: [
      'Poetry. Short stuff, no spare parts. Tell anybody and I’ll loosen something.',
      'My leather jacket. Been down the road twice and took it better than I did.',
    ],
    spoken: [
      'Hear that purr, {name}? Three weeks of my life. Thought you should get the first listen.',
    ],
    photo: ['Go on, then. The smudge stays.'],
    caption: ['She’s the pretty one. I just hold the spanner.'],
    seen: ['Not bad. It’s going on the toolbox, and that’s invitation only.'],
    tired: ['Running on fumes. Pit stop.'],
    awake: ['Took three kicks, but I’ve started.'],
    leave: ['Some things aren’t worth the parts. Leave the helmet, {name}.'],
    forgive: ['I don’t scrap things I like. Get on, before I think about it.'],
    gesture: [
      'I wipe my hands on a rag that makes them worse.',
      'I roll out from under the bike.',
      'I spin a spanner round one finger.',
    ],
  },
};
