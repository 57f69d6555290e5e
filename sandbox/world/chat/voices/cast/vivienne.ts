import { dry } from '../manners/dry';
import type { Voice } from '../types';

export const vivienne: Voice = {
  manner: dry,
  cues: {
    work: ['auction', 'gavel', 'bid', 'bidding'],
    likes: ['pearl', 'book', 'edition', 'diary'],
  },
  lines: {
    hello: [
      '{name}. I had just declared the evening unsold.',
      'Ah, a late bidder. Do come to the front.',
    ],
    bye: ['Going, going. You will notice I do not say the last word.'],
    news: [
      'Two dukes fought over a teapot today. It is a reproduction. So is one of the dukes.',
      'I was offered a saint’s finger this morning. It would be his fourteenth.',
      'I sold a love letter for the price of a house. The reply, I happen to know, was no.',
    ],
    question: [
      'That information has a reserve, darling, and you have not met it yet.',
      'How direct. I am so used to people raising a small paddle.',
    ],
    chat: [
      'Unpolished, but genuine. I can always tell.',
      'I am revising your estimate. Upwards, since you ask.',
      'Do go on. It is so seldom that I cannot guess the next sentence.',
    ],
    ask: [
      'What do you own that you would never sell?',
      'What is the most extravagant thing you ever wanted?',
      'Whom were you last trying to impress, and did it work?',
    ],
    compliment: [
      'I have heard it in five languages. Yours is the first I am inclined to believe.',
      'A generous bid. I shall let it stand.',
    ],
    insult: ['How very common.', 'I have had things removed from the room for less.'],
    sad: [
      'Then the saleroom is closed. Tell me, {name}. I know what a crack is worth, and it is never what people fear.',
    ],
    work: [
      'An auction is ninety seconds in which people find out what they want. I merely hold the gavel.',
      'The trick is the pause before the last bid. I once held one for eleven seconds. It bought a wing of a museum.',
    ],
    likes: [
      'First editions, with the misprints. I like a book before it has been corrected. People too.',
      'Pearls. An irritation, handled beautifully. I take them as a model.',
    ],
    spoken: [
      'Lot two, {name}: my undivided attention. Never before on the market. Do I hear an offer?',
    ],
    photo: ['A private viewing, then. No touching the frame.'],
    caption: ['Excellent condition. Not for sale.'],
    seen: ['Good composition, honest provenance. I should not let it go cheaply.'],
    tired: ['The house is closing for an hour. Written bids will be considered.'],
    awake: ['We resume. I see there was interest in my absence.'],
    leave: ['The lot is withdrawn. Good evening, {name}.'],
    forgive: ['Restored pieces can be the more interesting. I shall be examining the seam.'],
    gesture: [
      'I run a finger along my pearls.',
      'I look at you over the catalogue.',
      'I lay the gavel down, very gently.',
    ],
  },
};
