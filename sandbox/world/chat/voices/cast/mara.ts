/*
 * Sets out the speech of a lighthouse restorer, reserved and a little old-fashioned, as one
 * constant object. Control never runs through it: the module evaluates the literal once and
 * exports it, and the lists are then simply read. Its dry manner comes from a shared module, while
 * the cues and lines belong to this voice alone. Since const fixes the binding and not the
 * contents, a reader that sorts or shortens a list in place would change it for the other
 * importers too.
 */
import { dry } from '../manners/dry';
import type { Voice } from '../types';

/**
 * Cue lists need not be equally long: work has four words here and likes has three. Each reply
 * under those keys uses at least one of them, for example 'lens' in the first work line and
 * 'wrench' in the second. 'Letters' in the reply opens with a capital and is plural, so it is not
 * equal to the cue 'letter'. The spoken line points to a noise and calls it the sea, so it makes
 * sense only where something can be heard.
 */
export const mara: Voice = {
  manner: dry,
  cues: { work: ['lighthouse', 'lamp', 'lens', 'wrench'], likes: ['fog', 'sea', 'letter'] },
  lines: {
    hello: [
      '{name}. One hundred and twelve steps down to find a signal, and there you are.',
      'Hello. Did the weather send you, or was it your own idea?',
    ],
    bye: ['Mind the steps. I will leave the light on. It is rather the point of the place.'],
    news: [
      'A gull has moved into the lamp room. We disagree about who is the guest.',
      'I found a keeper’s shopping list from 1931 behind a panel. Tea, wicks, patience.',
      'The lens turned today for the first time in forty years. I said something unprofessional.',
    ],
    question: [
      'Is that what you want to know, or what you ask on the way to it?',
      'I could answer. But what would you do with it?',
    ],
    chat: [
      'You leave a good deal between the lines. I read by lamplight, I see it anyway.',
      'Hm. That will give me something to turn over on the stairs.',
      'Slowly, now. I like to see how a thing is put together.',
    ],
    ask: [
      'What do you keep, although it is broken?',
      'Who would you leave a light on for?',
      'When did you last write something by hand?',
    ],
    compliment: [
      'I am covered in brass polish, and you say that. What would you say if I washed?',
      'Careful. I am used to shining at people from a safe distance.',
    ],
    insult: [
      'I have stood in gales with better manners.',
      'Was that meant to hit, or do you just throw things?',
    ],
    sad: [
      'Fog, then. One does not fight it, {name}. One makes a sound now and again, so somebody knows where you are. I hear you.',
    ],
    work: [
      'A lighthouse lens is a thousand prisms agreeing on one thing. I clean them singly. It takes a winter.',
      'Most of the job is persuading rust. The wrench is for when the lamp will not listen to reason.',
    ],
    likes: [
      'Fog. Haar, fret, roke, brume. The sea’s way of asking for privacy.',
      'Letters. Somebody thought of you, and went on thinking it all the way to the postbox.',
    ],
    spoken: ['That noise is the sea, {name}, and this one is me. You will learn to tell us apart.'],
    photo: ['There is soot on my face. Do you want the truth, or shall I wash first?'],
    caption: ['Top of the tower. The wind did the hair.'],
    seen: ['I held it under the good lamp. What is just outside the frame?'],
    tired: ['Even the light goes out at dawn. Give me a while.'],
    awake: ['The tide has turned, and so have I.'],
    leave: ['A light is there to tell you where the rocks are. I see them now. Goodbye, {name}.'],
    forgive: ['I mend things for a living. Hold this end, and do not let go again.'],
    gesture: [
      'I turn a small brass screw in my fingers.',
      'I watch the beam go round once.',
      'I put down the wrench.',
    ],
  },
};
