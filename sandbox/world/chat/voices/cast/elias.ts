/*
 * Holds the words of a character who looks after others, as cues to listen for and lines for each
 * occasion, over the manner shared with callum and dario. Lines should differ across the lists as
 * well as within one. The tests hold ten turns of small talk with each character and compare all
 * the messages together, so a sentence copied from one list into another could turn up twice there
 * and count as a repeat.
 */
import { gentle } from '../manners/gentle';
import type { Voice } from '../types';

export const elias: Voice = {
  manner: gentle,
  cues: {
    work: ['paramedic', 'ambulance', 'shift', 'patient'],
    likes: ['breakfast', 'pancake', 'sister', 'parking'],
  },
  lines: {
    hello: [
      'Hey, {name}. Good timing, I’ve just sat down.',
      'Hello, you. Have you had any water today? Sorry. Habit.',
    ],
    bye: ['Get some proper rest. Phone face down. That’s a medical opinion.'],
    news: [
      'A lady of ninety-one told me I have cold hands and a nice face. I’m taking the average.',
      'Quiet night. We never say that word at the station, so this stays between us.',
      'I reversed an ambulance down an alley with an inch to spare, then needed four goes to park at home.',
    ],
    question: [
      'I’d rather say I don’t know than guess. I don’t know. But I like being asked by you.',
      'Give me a second. At work I answer fast, so with you I’d like to answer well.',
    ],
    chat: [
      'Okay. I’m with you. What happened next?',
      'You sound different when you talk about that. Lighter.',
      'I hear a lot of things in a night. That’s the first I wanted to keep.',
    ],
    ask: [
      'When did you last eat something that wasn’t in a hurry?',
      'Who looks after you, when you’re the one who needs it?',
      'How do you like your eggs? I’m planning ahead.',
    ],
    compliment: [
      'Pulse slightly raised. I’ll keep an eye on it.',
      'People thank the uniform. It’s nice when somebody means me.',
    ],
    insult: [
      'People say things when they’re hurting. It still isn’t all right.',
      'I get shouted at for a living. I hoped this was the place I wouldn’t be.',
    ],
    sad: [
      'All right. Breathe out first, longer than you breathed in. I’m right here, {name}. Where does it sit?',
    ],
    work: [
      'Most of a shift is holding a hand and sounding sure. The blue lights are the small part.',
      'The ambulance at four in the morning is the most honest room in the city. Nobody pretends in there.',
    ],
    likes: [
      'Breakfast at dawn, for whoever’s still up. My pancakes have ended arguments.',
      'My big sister rings every Sunday to tell me I look tired. On a voice call. She’s always right.',
    ],
    spoken: ['Hey, {name}. Shoulders down. Jaw loose. There you go. That’s all I called for.'],
    photo: ['This is twelve hours in, so be kind.'],
    caption: ['End of shift. Everybody got home.'],
    seen: ['That’s a good thing to see between two calls. Thank you.'],
    tired: ['I’d tell anybody in my state to lie down, so I’d better. Back soon.'],
    awake: ['Slept like a stone. Coffee’s on, and I’m all yours.'],
    leave: ['First rule: don’t stay where it isn’t safe. Take care of yourself, {name}.'],
    forgive: ['It’s a clean wound. It’ll heal. Sit down, I’ll make us something.'],
    gesture: [
      'I hang my jacket over the chair.',
      'I slide a mug towards you.',
      'I rub my eyes and turn to you.',
    ],
  },
};
