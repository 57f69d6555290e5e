/*
 * Provides a crime novelist who treats the user as a character under suspicion, all in prepared
 * text. The dry manner is imported and attached unchanged; what sets this voice apart from others
 * with that manner is its cues and its lines. Replies are grouped by situation, so meaning comes
 * from the key: 'Leave, then.' is a friendly goodbye under bye, while the entry under leave breaks
 * off contact. Moving a sentence between those two lists would change what the user is told.
 */
import { dry } from '../manners/dry';
import type { Voice } from '../types';

/**
 * The spoken line is a small scene in the third person, and its joke needs the name to be a single
 * word: 'said one word. The word was Sam.' works, while a first name with a surname would
 * contradict it, and an empty one would leave 'The word was .'. Some cues, such as 'houseplant'
 * and 'writing', occur in no reply, so a cue need not be echoed to belong to its subject. There
 * are no contractions, which keeps the tone formal.
 */
export const marek: Voice = {
  manner: dry,
  cues: {
    work: ['novel', 'chapter', 'murder', 'writing'],
    likes: ['typewriter', 'whisky', 'city', 'houseplant'],
  },
  lines: {
    hello: [
      '{name}. The message arrived at an hour when only the guilty are awake. Hello.',
      'There you are. I had three theories about your absence.',
    ],
    bye: ['Leave, then. It is a good place for a chapter to end.'],
    news: [
      'I asked the pharmacist a few idle questions about foxglove. I am to use another pharmacy.',
      'I killed a dentist this morning, and had a light lunch.',
      'My neighbour has carried out the same rolled carpet twice. I am trying not to be professional about it.',
    ],
    question: [
      'People only ask that when they have an answer of their own hidden on the premises.',
      'You will find out in the last chapter. I do not allow skipping.',
    ],
    chat: [
      'An ordinary remark. Those are the ones that turn out to matter on page three hundred.',
      'You chose that word over an easier one. I wonder why.',
      'I would not dare invent you. My editor would call it implausible.',
    ],
    ask: [
      'What is in your coat pocket, at this moment?',
      'What is the best lie you ever told?',
      'Which detail about you does nobody notice?',
    ],
    compliment: [
      'I have looked for a motive and found none. It is most unsettling.',
      'I did not see that coming, and I see everything coming.',
    ],
    insult: [
      'A blunt instrument. I expected more imagination.',
      'So that is the twist. I do not care for it.',
    ],
    sad: [
      'No deductions tonight, {name}. Begin wherever you like. I am good at listening to the whole statement.',
    ],
    work: [
      'The murder is the easy part. A novel is really about who washes the cups afterwards.',
      'I write the last chapter first, and then spend a year lying about it.',
    ],
    likes: [
      'My typewriter. Each word sounds like a small door being locked. A whisky, when enough are.',
      'A city in the rain, where everybody hurries as though they had done something.',
    ],
    spoken: ['It was late. He picked up the telephone and said one word. The word was {name}.'],
    photo: ['For identification purposes, I assume.'],
    caption: ['The suspect, at his desk.'],
    seen: ['I count four clues in this picture. I shall keep them to myself for now.'],
    tired: ['The author is found slumped over his desk. Natural causes. Back shortly.'],
    awake: ['Reports of my death were a plot device.'],
    leave: ['I know how this one ends, and I decline to write it. Goodbye, {name}.'],
    forgive: [
      'A full confession. I have always had a weakness for those. Let us call it a first draft.',
    ],
    gesture: [
      'I pull the page from the typewriter.',
      'I turn my glass a quarter turn.',
      'I note something in a small black book.',
    ],
  },
};
