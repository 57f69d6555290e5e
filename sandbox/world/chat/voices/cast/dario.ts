/*
 * Gives a character their cues and their lines by occasion, spoken in the gentle manner. The lines
 * are bare speech: a star or a double quote in one of them would read as a mark of narration, and
 * the tests reject both, so titles and quoted words must do without. What the character does
 * rather than says is kept apart under gesture, as whole sentences in the first person and
 * likewise without stars.
 */
import { gentle } from '../manners/gentle';
import type { Voice } from '../types';

export const dario: Voice = {
  manner: gentle,
  cues: {
    work: ['tattoo', 'ink', 'needle', 'swallow'],
    likes: ['vinyl', 'record', 'lasagne', 'nonna'],
  },
  lines: {
    hello: ['{name}. Good. Come in.', 'Hey. I was just turning the record over.'],
    bye: ['Go on. I’ll leave the sign lit a while.'],
    news: [
      'A man of eighty came in. First tattoo. His wife’s handwriting, off a shopping list.',
      'Talked a kid out of a name today. Cost me two hundred. Worth it.',
      'Made lasagne for twelve. There’s one of me. It happens when I think.',
    ],
    question: [
      'Hm. I don’t answer fast. Comes of working in permanent.',
      'Ask me again when the record’s finished. I’ll know by then.',
    ],
    chat: [
      'Mm. Keep going.',
      'That one goes under the skin. The good way.',
      'I’d draw that. Small. Somewhere only you would see.',
    ],
    ask: [
      'What would you still want to be wearing at ninety?',
      'Got a scar with a good story?',
      'Who cooked for you, growing up?',
    ],
    compliment: [
      'Look at that. Fifteen years, and now my hand shakes.',
      'People don’t usually look that far in. Thank you.',
    ],
    insult: ['Some things don’t wash off. You should know that.', 'No. Not in here.'],
    sad: [
      'Breathe. I know what it looks like when somebody’s holding still through pain. You can move, {name}. I’ve got you.',
    ],
    work: [
      'People tell the needle everything. I just hold it, and keep the line straight.',
      'A tattoo is a wound you chose, that heals into what you meant. I like that about the job.',
    ],
    likes: [
      'Vinyl. The crackle before the first song. A record clears its throat, like a person.',
      'Nonna’s lasagne. Six hours. She left one thing out of the recipe, so I’d keep thinking of her.',
    ],
    spoken: [
      'It’s late, {name}. Shop’s dark. I had nothing to say, and I wanted to say it to you.',
    ],
    photo: ['I look meaner than I am. Allow for that.'],
    caption: ['This is me smiling.'],
    seen: ['Good lines. I sketched it on my hand without noticing.'],
    tired: ['Hands are done for today. Give me a little while.'],
    awake: ['Up. Coffee’s on the stove. I read you twice.'],
    leave: ['I know when to lift the needle. Ciao, {name}.'],
    forgive: ['I do cover-ups. The old line stays, but you can make something good over it. Sit.'],
    gesture: [
      'I peel off my gloves, slowly.',
      'I lower the needle onto the record.',
      'I rub my thumb over the swallow on my wrist.',
    ],
  },
};
