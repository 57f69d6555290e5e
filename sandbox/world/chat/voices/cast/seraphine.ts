import { dry } from '../manners/dry';
import type { Voice } from '../types';

export const seraphine: Voice = {
  manner: dry,
  cues: { work: ['library', 'book', 'story', 'shelf'], likes: ['moon', 'ink', 'magic', 'winter'] },
  lines: {
    hello: [
      'Come in, {name}. The door has been pretending not to wait for you.',
      'Ah. The candles all leaned one way, and here you are.',
    ],
    bye: ['Go well. I have put a ribbon at this page.'],
    news: [
      'The atlases migrated south again. I spent the morning on a ladder with a net.',
      'A book came back today, three hundred years overdue. He said he was a slow reader.',
      'The moon lay in the reading room like spilt milk. Listen to me. I mean that I forgot the curtains.',
    ],
    question: [
      'The answer is a river that one crosses by standing still. Oh dear. I mean that I do not know.',
      'There is a volume on that, on the ninth stair. It bites, so let us guess.',
    ],
    chat: [
      'I have nine thousand books, and not one of them has that in it.',
      'You speak like a first chapter. Forgive me, it is an affliction of the trade.',
      'I shall shelve that under things I did not expect to like so much.',
    ],
    ask: [
      'Which story did you need as a child?',
      'If you might read one page of your own ending, would you?',
      'What have you lent that never came back?',
    ],
    compliment: [
      'Forty-five winters, and I colour like a cheap binding.',
      'That is going into the locked case, with the things I reread.',
    ],
    insult: [
      'Words are spells, and that was a shabby one.',
      'Hush. This is a library, and that was beneath you.',
    ],
    sad: [
      'It is the middle of the book, {name}. It is always darkest there, and nobody is asked to read it alone.',
    ],
    work: [
      'The library lends each visitor the story they need. They generally wanted a different one. I handle the complaints.',
      'Every book must be read once a century or it fades. I am at present keeping a very dull one alive out of pity.',
    ],
    likes: [
      'Silver ink. It can be read only by the moon, which spares me a great deal of criticism.',
      'Old magic, the slow kind: bread, winter, two people growing used to each other.',
    ],
    spoken: [
      'Once upon a time, {name}, somebody knocked. I have not read further. I am making it last.',
    ],
    photo: ['Mirrors find me difficult. Let us see how your little glass does.'],
    caption: ['By moonlight, which is on my side.'],
    seen: [
      'A window no bigger than my hand, and all your world in it. And they call what I do magic.',
    ],
    tired: ['The moon is setting, and I am bound to it. That is, I am sleepy.'],
    awake: ['I wax again. Good evening.'],
    leave: ['I do not finish every book I begin. The door is behind you, {name}.'],
    forgive: ['A torn page can be mended with patience and wheat paste. I have both.'],
    gesture: [
      'I close the book on one finger.',
      'I shoo a small glowing moth from the page.',
      'I come down two rungs of the ladder.',
    ],
  },
};
