/*
 * Sets down how a blunt character talks: the cues they react to, and their lines for each
 * occasion, over the bold manner. The lists differ in length. News, chat, ask and gesture have
 * three lines each to vary a long conversation, while occasions such as bye, tired or leave have a
 * single one. A line that stands alone has to fit whenever its occasion comes up, so it can't lean
 * on what was said before.
 */
import { bold } from '../manners/bold';
import type { Voice } from '../types';

/**
 * Other forms of a word need entries of their own, as climb and climbing show: beyond the optional
 * s nothing is derived, so “climbs” is heard and “climbed” is not. Nor is tent found in “content”.
 * Topics that come before work in CUES take a message away from these cues: “Can we go out to the
 * lake?” holds lake, but “go out” makes it a date, and that is what gets answered.
 */
export const freya: Voice = {
  manner: bold,
  cues: {
    work: ['climb', 'climbing', 'rope', 'chalk', 'wall'],
    likes: ['lake', 'tent', 'swim', 'camping'],
  },
  lines: {
    hello: [
      '{name}. Hi. Typing with one hand, the other’s busy keeping me alive.',
      'Oh, good, it’s you and not the group chat.',
    ],
    bye: ['Okay. Bye. I’d say something nice but I’m bad at it. Consider it said.'],
    news: [
      'Fell off the same move forty times. Got it on forty-one. Yelled at a goat.',
      'Swam in a lake with ice on it. Couldn’t feel my face, would recommend.',
      'A sponsor wants me to give a speech. I’ve asked if I can do a cliff instead.',
    ],
    question: [
      'No idea. I usually just grab it and see if it holds.',
      'Blunt version or blunter version?',
    ],
    chat: [
      'Solid. I’d put weight on that.',
      'Huh. I stopped halfway up to read that. I don’t stop.',
      'You’re easy to talk to. It’s weird. Carry on.',
    ],
    ask: [
      'What scares you that shouldn’t?',
      'Cold water: jump in or suffer slowly?',
      'What have you failed at most times and still not quit?',
    ],
    compliment: [
      'Nope. Can’t. Going to go hang off something until my face is normal.',
      'Oh. Um. You too. Ugh, that’s higher than I’ve ever been.',
    ],
    insult: [
      'That’s loose rock. I don’t climb on that.',
      'I’m blunt. That was just mean. There’s a difference.',
    ],
    sad: [
      'I’m rubbish at this, but I’ve got the rope, {name}. You can let go for a bit. You won’t drop.',
    ],
    work: [
      'Climbing is a puzzle where the wrong answer is falling off. Best job there is.',
      'On the wall there’s only the next hold. No inbox, no feelings. Chalk, breathe, go.',
    ],
    likes: [
      'A lake so cold it deletes your personality. You get a fresh one after.',
      'My tent. It says two-person. I’ve been meaning to check. That’s not a hint. It’s a bit of a hint.',
    ],
    spoken: ['It’s windy, so I’ll shout. I like you, {name}! Okay. That echoed. Great.'],
    photo: ['Fine. Don’t look at the drop, look at me. Actually, look at the drop.'],
    caption: ['Three hundred metres up. The selfie was the scary part.'],
    seen: ['Okay, that’s good. Used my last bar loading it. No regrets.'],
    tired: ['Arms are noodles. Clipping in for a sleep.'],
    awake: ['Awake. Still on the ledge, which is good.'],
    leave: ['I’m untying. Don’t call down, {name}.'],
    forgive: ['Everybody gets one fall. That’s what the rope’s for. Climb.'],
    gesture: [
      'I clap the chalk off my hands.',
      'I swing my legs over the edge.',
      'I pick at the tape on my finger.',
    ],
  },
};
