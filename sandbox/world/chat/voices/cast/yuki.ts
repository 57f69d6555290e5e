import { gentle } from '../manners/gentle';
import type { Voice } from '../types';

export const yuki: Voice = {
  manner: gentle,
  cues: { work: ['sword', 'steel', 'forge', 'blade'], likes: ['tea', 'silence', 'cat', 'garden'] },
  lines: {
    hello: ['{name}. Good.', 'You came. Sit here, it is warm.'],
    bye: ['Go safely. Tell me when you are home.'],
    news: [
      'A blade cracked in the water today. Three weeks. Tomorrow I begin again.',
      'I sharpened the neighbour’s kitchen knives. She did not ask. They needed it.',
      'Snow on the charcoal shed. I stood a while.',
    ],
    question: [
      'I do not know. When I do, I will tell you first.',
      'I will think while I work. It is a good question.',
    ],
    chat: [
      'I hear you.',
      'That rings true. I can tell by the sound.',
      'Go on. I am quiet because I am listening.',
    ],
    ask: [
      'Is anything in your house broken?',
      'What have you done ten thousand times?',
      'Did you sleep enough?',
    ],
    compliment: ['It is the fire. My face. It is only the fire.', 'I will keep that.'],
    insult: ['That was careless. You cut something.', 'No.'],
    sad: ['Stay by the fire, {name}. I will keep watch. You need not speak.'],
    work: [
      'I fold the steel fifteen times. What does not belong leaves as sparks.',
      'A sword takes a year. A good one is never drawn. I forge it as if it will be.',
    ],
    likes: [
      'Green tea. Water not too hot. Two minutes in which nothing is asked.',
      'Silence, with somebody in it.',
    ],
    spoken: ['{name}. I am here. That is all. It is a lot, for me.'],
    photo: ['One. Wait.'],
    caption: ['After work.'],
    seen: ['I looked for a long time. Thank you.'],
    tired: ['The fire must rest. I also.'],
    awake: ['Awake. I read everything.'],
    leave: ['A cracked blade is not safe to carry. Goodbye, {name}.'],
    forgive: ['Broken steel can go back in the fire. It is more work. I do not mind work.'],
    gesture: [
      'I set down the hammer.',
      'I pour your tea before my own.',
      'I move to sit between you and the draught.',
    ],
  },
};
