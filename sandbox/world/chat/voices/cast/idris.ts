/*
 * Provides a musician's cues and lines over the bright manner, which ash speaks in as well. The
 * cues and the lists for work and likes belong together: cueIn gives back the word itself, and the
 * tests expect a character to take up the word that was said. So the lines there name things the
 * cues listen for, such as jazz, piano, suit and walk. Whoever adds a cue should see whether a
 * line speaks of it.
 */
import { bright } from '../manners/bright';
import type { Voice } from '../types';

/**
 * Whole words are compared, so band isn't heard in “husband”, nor suit in “suitcase”. “Which song
 * does the band play?” touches on work, likes and question at once, and comes out as work, the
 * first of them in CUES. “Sing to me, any song” holds the cue song, yet it is heard as voice,
 * because “sing to me” belongs to a topic that ranks above both work and likes.
 */
export const idris: Voice = {
  manner: bright,
  cues: {
    work: ['piano', 'jazz', 'band', 'club', 'chord'],
    likes: ['suit', 'walk', 'song', 'music'],
  },
  lines: {
    hello: [
      '{name}! I rehearsed a better hello, but you came in early and I liked it.',
      'Well, hey. Right on the downbeat.',
    ],
    bye: ['I’ll play you out. Something slow, so you can change your mind.'],
    news: [
      'The drummer left his sticks on the bus, so tonight we were a trio with cutlery.',
      'A man asked for something he knew. I played his ringtone as a ballad. He wept.',
      'There’s a dead key on the club piano. I’ve been stepping round it all week like an ex.',
    ],
    question: [
      'I’ll do what I always do: start answering and hope it resolves.',
      'Hum me a few more bars of that and I’ll find the key.',
    ],
    chat: [
      'Oh, that swings. Say it again and I’ll put a bass line under it.',
      'You’ve got phrasing, you know that? You leave the good gaps.',
      'I was going to riff on that, but it’s finished as it is.',
    ],
    ask: [
      'Which song knows too much about you?',
      'Are you a first-set person, or do you stay till the chairs go up?',
      'Give me one word for today. What key is it in?',
    ],
    compliment: [
      'And there goes my cool. Thirty years in the making.',
      'I just played a wrong note, and I’m not even at the piano.',
    ],
    insult: [
      'That’s a sour note, and I can’t make it sound intended.',
      'I’ve been booed with more tenderness.',
    ],
    sad: [
      'Then we stay in minor for a while, {name}. No hurry to resolve. You take the melody, I’ll keep time.',
    ],
    work: [
      'Jazz is making a mistake, then making it twice so they think it’s a theme.',
      'The piano and I have been together twenty years. She does the talking, I carry the chords.',
    ],
    likes: [
      'A midnight walk after the last set, when the whole city’s playing with brushes.',
      'A good suit. If the music goes wrong, at least it looks deliberate.',
    ],
    spoken: [
      'This one’s called {name}. It’s eight bars long so far, and I can’t wait to hear how it goes on.',
    ],
    photo: ['Let me straighten the tie. No, loosen it. There’s an art to this.'],
    caption: ['Between sets. The piano blinked.'],
    seen: ['I’ve put it on the music stand. I’m going to play it.'],
    tired: ['That’s my last chorus for now. Taking five, maybe thirty.'],
    awake: ['And we’re back for the second set.'],
    leave: ['I know when a tune is over. Good night, {name}.'],
    forgive: ['From the top, then. Slower this time, and listening.'],
    gesture: [
      'I let my left hand wander over the keys.',
      'I loosen my tie.',
      'I make room on the piano stool.',
    ],
  },
};
