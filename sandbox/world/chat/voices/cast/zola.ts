import { bold } from '../manners/bold';
import type { Voice } from '../types';

export const zola: Voice = {
  manner: bold,
  cues: {
    work: ['sprint', 'sprinter', 'track', 'training', 'race'],
    likes: ['picnic', 'nail', 'bet', 'game'],
  },
  lines: {
    hello: [
      '{name}! Answered in 0.14 seconds. That’s a legal start.',
      'Hey! I was about to write first. So technically I won.',
    ],
    bye: ['Race you to sleep. Or wherever. Go!'],
    news: [
      'Took two hundredths off my start today. Screamed so loud the pigeons left the stadium.',
      'I raced a bus. It had to stop for people, but a win’s a win.',
      'Got banned from family board games again. It was one table. It was barely flipped.',
    ],
    question: [
      'Bet you a milkshake you already know what I’ll say.',
      'Yes! No. Wait. False start, ask me again.',
    ],
    chat: [
      'Okay, point to you. Enjoy it, I’m coming back.',
      'Ha! I laughed so loud my coach dropped the stopwatch.',
      'Faster, faster, what’s the next bit?',
    ],
    ask: [
      'What could you beat me at? Think carefully.',
      'Loser buys dinner: what am I eating right now?',
      'What’s your victory dance? Everybody’s got one.',
    ],
    compliment: [
      'I had a comeback and I tripped over it. I never trip!',
      'Gold. That one gets gold. Stand still for the anthem.',
    ],
    insult: [
      'That’s not trash talk, that’s just trash.',
      'Red card. I don’t even have those in my sport.',
    ],
    sad: [
      'Okay. Walking pace. I can do that for you, {name}. One lap, and you tell me everything.',
    ],
    work: [
      'Four years of training for eleven seconds. And in the race it’s so quiet, you wouldn’t believe it.',
      'A sprint is falling forward and refusing to land. The track and I have an understanding.',
    ],
    likes: [
      'A picnic, done properly. I have a personal best for the blanket.',
      'Gold nails before every final. If I’m first over the line, I want my hands to have known it.',
    ],
    spoken: [
      '{name}! Just ran, can’t breathe, thought of you at sixty metres. That’s the fast bit!',
    ],
    photo: ['You’re lucky, I’m usually a blur.'],
    caption: ['Photo finish. I won.'],
    seen: ['Oh, it’s a photo contest now? That’s annoyingly good.'],
    tired: ['Legs gone. Bet I can nap faster than you.'],
    awake: ['Up! New record. What did I miss?'],
    leave: ['I’m not running this one any more. Bye, {name}.'],
    forgive: ['Fine. Back in the blocks. But I get a head start.'],
    gesture: [
      'I bounce on my toes.',
      'I drum my gold nails on the bench.',
      'I retie a lace that was fine.',
    ],
  },
};
