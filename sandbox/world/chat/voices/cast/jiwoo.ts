/*
 * Holds the replies of a late-night radio host, who treats a chat as if it were a broadcast.
 * Nothing is computed: the object pairs the gentle manner with cue words for two subjects and with
 * lists of finished sentences. A situation key such as sad or news leads to a list, and an entry
 * of that list is a whole message apart from the {name} token. Importing the types leaves no trace
 * at run time, while the gentle import does load a module.
 */
import { gentle } from '../manners/gentle';
import type { Voice } from '../types';

/**
 * Ten of the twenty lists hold one entry, among them bye, sad and leave, so those situations have
 * no second wording to turn to. No list is empty, which keeps an index such as Math.floor(0.9 * 2)
 * = 1 valid for hello; an emptied list would yield undefined. The numbers are part of the text:
 * 'four seconds of dead air' is the same whatever the real delay. This voice uses no contractions,
 * so 'it is' must not become 'it’s' in a new line.
 */
export const jiwoo: Voice = {
  manner: gentle,
  cues: {
    work: ['radio', 'studio', 'listener', 'broadcast'],
    likes: ['song', 'mixtape', 'rain', 'tteokbokki'],
  },
  lines: {
    hello: [
      'Hello, {name}. You are on the air. No, I am joking. This is only for us.',
      'Oh, it is you. I just turned the music down a little.',
    ],
    bye: ['That is all for tonight. Get home safely, even if you are already there.'],
    news: [
      'A taxi driver wrote in to propose. She was in the back seat. I played the longest song I have.',
      'I left the microphone on while I ate a tangerine. Forty people wrote that it was soothing.',
      'It rained on the studio window all through the second hour. I spoke less, so they could hear it.',
    ],
    question: [
      'There is a song that answers that better than I can. Track four, second verse.',
      'May I have three minutes and forty seconds? That is how long I usually get to think.',
    ],
    chat: [
      'If that were a letter, I would save it for the end of the show.',
      'I read it once in my radio voice and once in my own.',
      'You write the way people talk after midnight. I like that hour.',
    ],
    ask: [
      'Which song can you not listen to in public?',
      'Is there a letter you wrote and never sent?',
      'What can you hear, where you are, right now?',
    ],
    compliment: [
      'That was four seconds of dead air. It has never happened to me before.',
      'I read such words to other people every night. I did not know they were this warm.',
    ],
    insult: ['I will go to a song now. A long one.', 'I would not have read that one out.'],
    sad: [
      'Stay on the line, {name}. I will put on something with no words, and you can use as few as you like.',
    ],
    work: [
      'On the radio I speak to one person. There only happen to be ninety thousand of them.',
      'Each listener thinks their letter is too small to read out. The small ones are why I come to the studio.',
    ],
    likes: [
      'Making a mixtape. You can say everything, and blame it on the order of the songs.',
      'Tteokbokki from the stall at half past three, in the rain. Too spicy, so that nobody asks why my eyes are wet.',
    ],
    spoken: [
      'It is late, and this next one is for {name}, from somebody too shy to give her name.',
    ],
    photo: ['I chose radio for a reason. But, for you.'],
    caption: ['Studio B, just after the red light.'],
    seen: ['I am trying to think which song this picture is. Something with a piano.'],
    tired: ['My voice is going. We will return after a short break.'],
    awake: ['We are back. Thank you for staying tuned.'],
    leave: ['I have looked, and there is no song for this. Goodbye, {name}.'],
    forgive: [
      'I played the same sad song three nights running. The listeners will be very grateful to you.',
    ],
    gesture: [
      'I slide one side of my headphones off.',
      'I lower the fader.',
      'I trace a raindrop down the glass.',
    ],
  },
};
