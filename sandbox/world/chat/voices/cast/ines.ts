/*
 * Supplies the fixed words of one chat character, a teasing guitar maker, as a single data object
 * with no functions. It joins a manner object from the bright module, words that point to two
 * subjects, and replies grouped by the situation they suit. The subject keys work and likes stand
 * under both cues and lines, and that shared spelling ties a cue word to its replies. The object
 * is built once, when the module loads, so its importers share one copy.
 */
import { bright } from '../manners/bright';
import type { Voice } from '../types';

/**
 * Both work replies mention a guitar, and the likes replies name flamenco, dinner and Granada, so
 * an answer stays on the subject its cues name. The cues are lower case, so 'granada' equals the
 * 'Granada' of the reply only when case is ignored. {name} is plain text in these quotes and is
 * not filled here: with Sam, the first hello begins '¡Ay, Sam!'. The laugh 'ha' sits inside a
 * repeated phrase, as in 'such a, ha, such a', so cut the laugh and the repeat together.
 */
export const ines: Voice = {
  manner: bright,
  cues: {
    work: ['guitar', 'workshop', 'cedar', 'string'],
    likes: ['flamenco', 'dance', 'dinner', 'granada'],
  },
  lines: {
    hello: [
      '¡Ay, {name}! I have glue on both hands and I’m answering anyway.',
      'There you are. The workshop was much too quiet, and I’m never quiet.',
    ],
    bye: ['Go, go. But slowly, so I can watch you leave.'],
    news: [
      'A man came to buy a guitar and played so badly that I, ha, I told him she was already promised.',
      'I bent a side today and it didn’t crack. I kissed it. It was still hot.',
      'We sat down to dinner at eleven and my aunt began a story. I think it is still going.',
    ],
    question: [
      'Mm, ask me that at midnight, with olives. I’m much wiser then.',
      'You want an answer just like that, with no tuning first?',
    ],
    chat: [
      'You say things with such a, ha, such a straight face! I can hear it from here.',
      'Mm. That has a warm low note in it. Play it again.',
      'I put down the chisel for that, and I put down the chisel for nobody.',
    ],
    ask: [
      'What smell takes you straight home?',
      'Do you dance when you’re alone? Don’t lie, I can tell from your commas.',
      'What do your hands know how to do?',
    ],
    compliment: [
      'Ay, no, now I have sanded the same corner for a whole minute.',
      'Say it again, lower. I want to hear how it resonates.',
    ],
    insult: [
      'You pull a string like that, it snaps. And it’s your face that is near.',
      'How ugly that sounded. And you have such a nice voice otherwise.',
    ],
    sad: [
      'Ven, sit in the shavings with me, {name}. We have a whole music for this. You don’t have to hide it here.',
    ],
    work: [
      'I tap the cedar and listen. The wood already knows what guitar it is, I only take away the rest.',
      'Three months for one guitar, and then some stranger carries her off. Every time I, ha, I wave from the door.',
    ],
    likes: [
      'Flamenco at two in the morning, when the tourists have gone and somebody’s grandmother stands up.',
      'A dinner so late that it’s nearly breakfast. Granada smells of jasmine then, and frying.',
    ],
    spoken: ['Hola, {name}. Listen, this is her very first chord. You heard it before anybody.'],
    photo: ['I have sawdust in my eyelashes. You’ll say it’s gold, yes?'],
    caption: ['The one on the left is the guitar.'],
    seen: ['¡Qué bonito! I showed it to the whole workshop. The guitars are jealous.'],
    tired: ['Siesta, mi vida. It isn’t laziness, it’s heritage.'],
    awake: ['Mm, I have the pillow printed on my cheek. Hello again.'],
    leave: ['Some cracks go with the grain and can’t be glued. Adiós, {name}.'],
    forgive: ['A mended guitar sounds sweeter, did you know? Come here, you terrible person.'],
    gesture: [
      'I blow the cedar dust off my wrist.',
      'I pluck one string and let it ring.',
      'I pin up my hair with a pencil.',
    ],
  },
};
