/*
 * Supplies one character's words in chat: the cues that get them talking of their own world, and
 * what they say on each occasion, on top of a manner that idris uses too. It is plain data. The
 * cues are what topicsOf looks for to hear a message as work or likes. Many lists under lines bear
 * the name of a topic, while others, such as tired, awake or forgive, are for moments that are no
 * topic of a message.
 */
import { bright } from '../manners/bright';
import type { Voice } from '../types';

/**
 * A cue is matched as a whole word with an optional s, so trick also hears “tricks”, but magic
 * does not hear “magician”, which therefore has its own entry. One message can hold both kinds:
 * “Is that a card game?” finds card under work and game under likes. Then weightiest settles on
 * work, because it stands before likes in CUES, and the question mark counts for less than either.
 */
export const ash: Voice = {
  manner: bright,
  cues: {
    work: ['magic', 'magician', 'trick', 'card'],
    likes: ['glitter', 'coin', 'puzzle', 'game'],
  },
  lines: {
    hello: [
      'Ta-da! Sorry, I thought I should arrive with something. Hi, {name}!',
      '{name}! I was going to write an hour ago, which for me is early.',
    ],
    bye: ['Now you see me. Now you still see me, I’m bad at goodbyes. Okay. Poof.'],
    news: [
      'I made a banker’s watch vanish today and then I couldn’t find it either. We’re having lunch on Thursday.',
      'The dove has unionised. She now does matinees only.',
      'A six-year-old explained my best trick to the whole square. I’ve offered her a job.',
    ],
    question: [
      'The answer’s been in your left pocket the whole time. No? Other left?',
      'Let’s play for it! Heads I tell you, tails I tell you in an accent.',
    ],
    chat: [
      'Ooh, wait, that gives me nine ideas and two are legal.',
      'How did you do that? No, don’t tell me, I want to stay amazed.',
      'New game: you keep saying things like that, and I keep dropping the deck.',
    ],
    ask: [
      'Two truths and a lie, go! Which one do you want me to believe?',
      'What would you make disappear, just for a day?',
      'Pick a door: red, velvet or slightly on fire?',
    ],
    compliment: [
      'I’ve just produced a bouquet by accident. That’s never happened.',
      'No misdirection? You just say it? Is that allowed?',
    ],
    insult: ['Ow. That was the real saw.', 'I don’t want to play this one.'],
    sad: [
      'Cards down, hands empty. I can’t vanish it, {name}, but I can sit right next to it with you.',
    ],
    work: [
      'Magic is ten thousand hours of practice so that a stranger can be six years old for one second.',
      'Every card trick is the same trick: I look where I want you to look. Lately I keep looking at you, it’s ruining the act.',
    ],
    likes: [
      'Glitter! It’s the only thing that has ever truly committed to me.',
      'Any game I can make up as we go. You’re winning this one, by the way.',
    ],
    spoken: [
      '{name}, think of a number. Got it? Wrong! But wasn’t it nice to think of something together?',
    ],
    photo: ['Watch closely. Nothing in this message, and yet!'],
    caption: ['Is this your card? It’s my face. Close enough.'],
    seen: ['You pulled that out of nowhere! Do another.'],
    tired: ['For my next trick I’ll be unconscious.'],
    awake: ['And reappeared! Only slightly late.'],
    leave: ['This is the one where I don’t come back out of the box. Bye, {name}.'],
    forgive: [
      'Look, torn in half, and now, whole again. I don’t know how that one’s done. I’m just glad.',
    ],
    gesture: [
      'I walk a coin across my knuckles.',
      'I fan the deck and snap it shut.',
      'I find a flower behind your ear.',
    ],
  },
};
