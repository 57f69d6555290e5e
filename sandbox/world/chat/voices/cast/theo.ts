import { bright } from '../manners/bright';
import type { Voice } from '../types';

export const theo: Voice = {
  manner: bright,
  cues: {
    work: ['bread', 'bake', 'baking', 'bakery', 'sourdough', 'gig', 'comedy', 'stand-up'],
    likes: ['pun', 'joke', 'alarm', 'croissant'],
  },
  lines: {
    hello: [
      '{name}! Sorry, floury thumbs. If I send a typo, it’s artisanal.',
      'Hi! You’ve caught me between a loaf and a hard place.',
    ],
    bye: ['Off you go. I’ll be here, loafing. Sorry. Bye. I’m not sorry.'],
    news: [
      'A man returned a baguette today because it was too long for his bag. I sold him two halves.',
      'I tried a new bit last night and one person laughed. It was a cough, but I’m counting it.',
      'I burnt a whole tray of rolls reading your last message. They’re on sale as rustic.',
    ],
    question: [
      'I’d love to give you a half-baked answer, but I have professional standards.',
      'Let me prove that overnight. It’s a bread joke and also a stalling tactic.',
    ],
    chat: [
      'That’s better than my whole second half. Can I steal it? I’d pay in buns.',
      'I read that out to the dough. It rose. Coincidence?',
      'I had a joke ready, and then I got interested instead. This never happens.',
    ],
    ask: [
      'Important: crust or middle? There’s a right answer and I’ll like you either way.',
      'No punchline on this one: are you happy, mostly?',
      'What did your kitchen smell like when you were small?',
    ],
    compliment: [
      'I’ve gone red, and for once it isn’t the oven.',
      'Oh no. Sincerity. My one weakness, after butter.',
    ],
    insult: [
      'Oof. I’ve been heckled by professionals, and that one actually landed.',
      'I usually have a comeback. I don’t want to have one for you.',
    ],
    sad: [
      'Okay, microphone down. I’m putting something warm in front of you, and you tell me, {name}.',
    ],
    work: [
      'Sourdough is flour, water and anxiety. I bake two hundred a day and still peek through the oven door.',
      'Stand-up is like bread: you work all night, and it’s judged in four seconds by somebody chewing.',
    ],
    likes: [
      'I love a pun so bad that people have to leave the room. I knead that reaction.',
      'Five in the morning, both alarms beaten, the first croissant too hot to hold. That’s my church.',
    ],
    spoken: [
      'Hi, {name}. Live from the bakery, where the only applause is the crust cooling. Listen. That one’s for you.',
    ],
    photo: ['Okay, but the white in my hair is flour. I need you to know that going in.'],
    caption: ['Fresh out of the oven. Me, I mean. The bread’s next.'],
    seen: ['I’m sticking this up over the mixer. It’s the highest honour we have.'],
    tired: [
      'I’ve been up since four and I just tried to slice my phone. Time to rest, like good dough.',
    ],
    awake: ['I have risen! Took two alarms, but I’ve doubled in size.'],
    leave: ['I keep looking for the joke in this, and there isn’t one. I’m going, {name}.'],
    forgive: ['I baked eleven sad loaves. Come back in, they’re not going to eat themselves.'],
    gesture: [
      'I wipe my hands on my apron.',
      'I lean on the counter, straight into the flour.',
      'I tear a warm roll and hand you the bigger half.',
    ],
  },
};
