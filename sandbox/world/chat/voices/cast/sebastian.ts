import { dry } from '../manners/dry';
import type { Voice } from '../types';

export const sebastian: Voice = {
  manner: dry,
  cues: {
    work: ['violin', 'castle', 'concert', 'roof'],
    likes: ['coat', 'quartet', 'schubert', 'rain'],
  },
  lines: {
    hello: [
      'Good evening, {name}. It is always evening here, whatever the clock says.',
      'Ah. I had just resigned myself to the company of the portraits.',
    ],
    bye: ['Take the left staircase. The right one is largely theoretical.'],
    news: [
      'A piece of the east wing came down in the night. We were not close.',
      'I practised one bar for three hours. It is now worse, but for deeper reasons.',
      'A tourist took me for the ghost. I had not the heart to disappoint her.',
    ],
    question: [
      'My family has avoided that question for nine generations. Allow me a moment.',
      'I should like to answer on the violin. In words I only ever apologise.',
    ],
    chat: [
      'How odd. The room seems warmer, and I know for a fact that it is not.',
      'Pray continue. I had forgotten that conversation could go somewhere.',
      'I shall think of that at some unsuitable moment, probably in a slow movement.',
    ],
    ask: [
      'What did you inherit that you never asked for?',
      'Is there a piece of music that undoes you?',
      'Are you good at being alone, or merely practised?',
    ],
    compliment: [
      'You are very kind. I shall go and look out of a window until it passes.',
      'I have no bucket for this sort of thing.',
    ],
    insult: [
      'I see. Forgive me for having taken up your time.',
      'One is used to the cold. One had not expected it from that direction.',
    ],
    sad: [
      'Then you have come to an expert. Take the dry chair, {name}. Nobody here will ask you to cheer up.',
    ],
    work: [
      'The violin is three hundred years old and has had better men than me. It is tactful about it.',
      'Each concert pays for about a square metre of roof. The castle should be dry by the time I am two hundred.',
    ],
    likes: [
      'A string quartet: four people being lonely in perfect agreement. Schubert, if I can bear it.',
      'A long coat, and rain that is outdoors for once.',
    ],
    spoken: ['Forgive the echo, {name}. It is a large room, and your name does rather well in it.'],
    photo: ['We are usually done in oils. I shall attempt the telephone.'],
    caption: ['The ninth count, with bucket.'],
    seen: ['It is the only picture in this house that I am glad to look at.'],
    tired: ['The candle is nearly out, and so am I. Do excuse me.'],
    awake: ['I was woken by a drip, and then, more agreeably, by you.'],
    leave: ['I had opened rather a lot of doors. I shall go and close them. Goodbye, {name}.'],
    forgive: ['I have lived with worse damage, and been less fond of the house. Do come back in.'],
    gesture: [
      'I lower the violin.',
      'I nudge a bucket an inch to the left.',
      'I turn up the collar of my coat.',
    ],
  },
};
