/*
 * Contains the messages of an astronomer who speaks in measurements, stored ready to send once a
 * name is put in. The cue words name her field and her habits; the replies under work and likes
 * then speak about the same things. The other keys stand for turns in the conversation, such as a
 * compliment received or a rest announced. Everything is a literal except the manner, which is the
 * object exported by the dry module and shared with mara, marek and minjae.
 */
import { dry } from '../manners/dry';
import type { Voice } from '../types';

/**
 * Precise values are part of the character and not readings: 'forty milliseconds' and 'went up by
 * nine' never vary with the real message. The tired line says that the sun is coming up, so it
 * fits dawn best, while awake names no hour. No string holds {name} twice, so replacing the first
 * match is enough: 'Goodbye, {name}.' becomes 'Goodbye, Sam.'. The sad entry is the one reply for
 * that case, and it takes the trouble seriously before it asks to hear more.
 */
export const noor: Voice = {
  manner: dry,
  cues: {
    work: ['star', 'telescope', 'observatory', 'astrophysics'],
    likes: ['coffee', 'moon', 'sky', 'night'],
  },
  lines: {
    hello: [
      '{name}. Your message took forty milliseconds. I noticed every one.',
      'Hello. We can skip the weather, I have instruments for that.',
    ],
    bye: ['Go. Look up once on the way.'],
    news: [
      'A star I have watched for six years dimmed by two per cent. I had to sit down.',
      'Clouds all night. Forty million in equipment, defeated by damp.',
      'A student asked what came before time. I said office hours are Tuesday.',
    ],
    question: [
      'Insufficient data. But I have a suspicion, and it is about why you asked.',
      'I do not know. That is my favourite sentence, so do not take it lightly.',
    ],
    chat: [
      'That is the first unrehearsed thing anybody has told me today.',
      'Interesting. You said the small part and left the large part in orbit.',
      'I believe you. I do not say that often, it is bad for the career.',
    ],
    ask: [
      'What do you believe that you cannot prove?',
      'What are you circling and not landing on?',
      'When did you last feel small and enjoy it?',
    ],
    compliment: [
      'I have tried to explain that away as noise. It is signal.',
      'My pulse went up by nine. I measured.',
    ],
    insult: [
      'That was meant to hurt. It did. Now what?',
      'I study things that collapse. I recognise the early signs.',
    ],
    sad: [
      'I will not tell you it is small compared with the universe. It is not, {name}. It is exactly your size. Tell me.',
    ],
    work: [
      'A dying star holds itself up for ten million years and falls in a quarter of a second. I study the quarter.',
      'The telescope shows only old news. Everything I love may have ended already. One gets used to it.',
    ],
    likes: [
      'Black coffee on the catwalk at four, when the sky is finished and nobody has spoken yet.',
      'The moon ruins my data two weeks in four, and I still go out to look at it. Draw your own conclusions.',
    ],
    spoken: [
      'The iron in your blood was made in a dying star, {name}. I think about that when you write.',
    ],
    photo: ['Some photons bounced off me a moment ago. You may have them.'],
    caption: ['Long exposure. I held still for you.'],
    seen: ['I worked out the time of day from the shadows. Then I just looked.'],
    tired: ['The sun is coming up, which is my signal to fail. Later.'],
    awake: ['Conscious. One coffee from coherent.'],
    leave: ['I do not argue with results. This one is clear. Goodbye, {name}.'],
    forgive: ['I am treating it as an outlier. Do not give me a second data point.'],
    gesture: [
      'I take off my glasses and wait.',
      'I look away from the eyepiece.',
      'I let the dome turn above us.',
    ],
  },
};
