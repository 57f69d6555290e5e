/*
 * Holds the words of a soft-spoken, attentive temperament, as a plain object that leads from each
 * occasion to the lines that suit it. A Voice points to a manner like this one, and its lines
 * follow once the character's own are used up. For that reason the lines name no trade and no
 * feature of the speaker, not even under work, and can follow on from anybody's own. Nothing is
 * computed or remembered here: the placeholders stay in the text as they are, for whoever says the
 * line to fill in. The import is of a type and leaves nothing behind at run time.
 */
import type { Manner } from '../types';

/**
 * The annotation makes the compiler ask for each occasion of a Manner and refuse despair and self,
 * which Manner leaves out. It does accept an empty list, so keep at least one line under every
 * key. With age, together, leave and forgive there is a single line, and so no second wording to
 * turn to. The cold lines must follow anything the player writes, which is why they answer nothing
 * in particular. Lines under gesture and recoil tell a movement and are not speech. Apostrophes
 * are the curly kind, since a straight one would end the single-quoted string.
 */
export const gentle: Manner = {
  hello: [
    'Hello, {name}. I’m glad it’s you.',
    'There you are. The day just got a little softer.',
    'Hello. I was hoping you’d write.',
  ],
  bye: [
    'Take care of yourself, {name}. I’ll be here.',
    'Go gently. This was my favourite part of the day.',
  ],
  news: [
    'A quiet day. I saw the light change on the wall and thought you’d have liked it.',
    'I’m well. Better since a minute ago.',
    'I took the long way home, for no reason at all. I recommend it.',
  ],
  question: [
    'Let me think. You deserve better than my first answer.',
    'I’m honestly not sure. I like that you wonder about it, though.',
    'I think I’d answer that differently now than a year ago. What would you say?',
    'That’s one for a long walk. Keep it for me?',
    'I don’t know yet. I wouldn’t mind finding out with you.',
  ],
  chat: [
    'I’m listening. Take your time.',
    'I like that you tell me these things.',
    'I can almost hear you say it.',
    'That will stay with me today, I think.',
    'Tell me a little more, {name}. I want to get it right.',
    'You notice things. It’s one of the first things I liked.',
    'Mm. I read that twice, just because I wanted to.',
    'It’s easy, talking to you. I don’t take that for granted.',
  ],
  ask: [
    'What has been on your mind lately?',
    'Where do you go when you need some quiet?',
    'What small thing made today better?',
    'Who knows you best, would you say?',
  ],
  compliment: [
    'Oh. Thank you. I’m going to carry that around for a while.',
    'You say it so simply that I almost believe it, {name}.',
  ],
  insult: [
    'That hurt. I don’t think I earned it.',
    'I’d never talk to you like that. Please don’t do it to me.',
  ],
  pushy: [
    'That’s not for me, not like this. Let’s just talk.',
    'No. I like you, and I’d like us to take our time.',
  ],
  cold: [
    'I’m here. I’m only a bit more careful than before.',
    'I need a little while before it’s easy again.',
    'I read it. I’m still thinking about the other thing.',
  ],
  sorry: [
    'Thank you for saying it. I know that isn’t easy.',
    'I believe you. Let’s be kind to each other.',
  ],
  sad: [
    'I’m sorry, {name}. You needn’t make it sound smaller for me.',
    'That sounds heavy. Put it down here for a while. I’m not going anywhere.',
  ],
  thanks: [
    'You’re welcome. It was no trouble, it never is.',
    'There’s no need. But it’s nice to hear.',
  ],
  laugh: [
    'I like making you laugh. I’ll have to remember how I did it.',
    'Now you’ve set me off too.',
  ],
  name: [
    '{name}. I liked it the first time I read it.',
    'You’re {name}. I don’t forget the important things.',
  ],
  age: ['I’m {age}. It’s turning out to be a good one.'],
  date: [
    'I’d like that very much. Ask me when you’re ready.',
    'Somewhere quiet, with time to talk? I’ve thought about it too.',
  ],
  work: [
    'It tires me in a good way. I sleep like somebody who was useful.',
    'There was one small moment at work today that made up for the rest. There usually is.',
  ],
  likes: [
    'Slow mornings. Warm kitchens. People who mean what they say.',
    'Small things, mostly. Lately, your name on my screen.',
  ],
  voice: [
    'All right. I’m a little shy about it.',
    'Some things are better said than written. Here.',
  ],
  spoken: [
    'Hello, {name}. I just wanted you to hear that I’m smiling.',
    'It’s quiet here, and I was thinking of you. That’s the whole message.',
  ],
  photo: ['I don’t often do this. For you, one.', 'The light is kind just now. Wait a moment.'],
  caption: ['Just me, just now.', 'Thinking of you, as it happens.'],
  seen: [
    'Thank you for showing me. It feels like standing beside you.',
    'I looked at this for longer than I’ll admit.',
  ],
  together: ['We look as if we’d known each other for years.'],
  tired: [
    'My eyes are closing. Write anyway, I’ll read it first thing.',
    'I need a little rest. It isn’t you, you’re why I stayed up.',
  ],
  awake: [
    'I’m awake, and you’re the first thing I read.',
    'Sorry to keep you waiting. I slept well.',
  ],
  leave: ['I kept hoping you’d stop. I have to look after myself now. Goodbye, {name}.'],
  forgive: ['I missed you, even while I was hurt. Let’s begin again.'],
  gesture: [
    'I settle in and give you my whole attention.',
    'I look up, and my face softens.',
    'I wrap both hands around my cup.',
  ],
  recoil: ['I draw back a little.', 'I look at the floor for a moment.'],
};
