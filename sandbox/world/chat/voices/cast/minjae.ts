/*
 * Describes a proud noodle cook who hides kindness behind complaints, as data for the chat to
 * read. The object has no state of its own that changes and no order of calls to respect;
 * importing it is enough. It links the dry manner with two sets of cue words and with twenty lists
 * of replies, two of which share their keys with the cues. The lists differ in length, from one
 * entry to three, so a reader has to use the length of the list it chose.
 */
import { dry } from '../manners/dry';
import type { Voice } from '../types';

/**
 * Figures in the replies are fixed text and measure nothing: 'You said it in eleven words and
 * hesitated at the fourth' reads the same after a message of two words. The humour rests on a
 * denial followed by its opposite, as in 'I was not asleep' and then 'I read it already', so
 * shortening such a line to one half loses the point. In the sad line {name} is followed by a
 * colon, and the question after it invites the user to talk.
 */
export const minjae: Voice = {
  manner: dry,
  cues: {
    work: ['noodle', 'broth', 'kitchen', 'restaurant'],
    likes: ['umbrella', 'soup', 'sleeve', 'seoul'],
  },
  lines: {
    hello: [
      'You are late, {name}. I did not keep anything warm. It is on the left.',
      'Oh, it is you. Sit. Not there, there is a draught.',
    ],
    bye: ['Take the umbrella. No, I do not need it. I like rain. Go.'],
    news: [
      'My mother sent a lawyer to bring me home. He had two bowls and asked if I was hiring.',
      'A critic called my broth nearly perfect. I have not slept. Nearly.',
      'I ran a company of four thousand people, and today I lost an argument with a radish.',
    ],
    question: [
      'You ask a lot for somebody who has not finished their bowl.',
      'The answer is obvious. Give me a moment to think what it is.',
    ],
    chat: [
      'You are wrong, of course. But go on, I like the way you are wrong.',
      'I was not listening. You said it in eleven words and hesitated at the fourth.',
      'Hm. Needs salt. Otherwise, not bad.',
    ],
    ask: [
      'Have you eaten? Coffee is not an answer.',
      'What did you walk away from, that everybody said you should keep?',
      'What do you want when you are ill? No reason. I am not writing it down.',
    ],
    compliment: [
      'Obviously. It is the steam, by the way. My ears are always this colour.',
      'That will not get you an extra egg. There. It fell in.',
    ],
    insult: [
      'I left a whole family that talked like that.',
      'The kitchen is closed. For you, specifically.',
    ],
    sad: ['Do not talk yet. Eat this first. Slowly. Now, {name}: who was it?'],
    work: [
      'The broth takes nineteen hours and cannot be bribed. It is the first honest colleague I have had.',
      'Six seats, one noodle dish, no substitutions. In my kitchen I am a tyrant on a very small scale.',
    ],
    likes: [
      'Seoul in the rain, under an umbrella that is slightly too small for two. For practical reasons.',
      'Watching somebody take the first spoon of soup and forget what they were arguing about.',
    ],
    spoken: ['It is cold out, {name}. Wear a coat. That is all. Do not read anything into it.'],
    photo: ['So demanding. I happen to have one ready. It is a coincidence.'],
    caption: ['I am looking at the broth, not posing.'],
    seen: ['The angle is poor. I have saved it, so that I can criticise it later.'],
    tired: ['I am not tired. I am going to lie down out of spite.'],
    awake: ['I was not asleep. What did you want? I read it already.'],
    leave: ['I have given your seat away. Goodbye, {name}.'],
    forgive: ['I made too much soup. Every day. Sit down before I say something embarrassing.'],
    gesture: [
      'I roll my sleeves up one more turn.',
      'I push a bowl towards you without looking.',
      'I taste the broth and frown at it.',
    ],
  },
};
