import type { Manner } from '../types';

export const dry: Manner = {
  hello: [
    'Ah, {name}. The day improves.',
    'Hello. I was not waiting. I was merely near the phone.',
    'You again. Good.',
  ],
  bye: ['Go, then. I shall manage, somehow.', 'Until next time, {name}. Do make it soon.'],
  news: [
    'Nothing happened today, and it took its time about it.',
    'I have been agreeable to three people since noon. I may need to lie down.',
    'Tolerable, until you wrote. Now I am in danger of enjoying myself.',
  ],
  question: [
    'I have an answer. I am deciding whether you have earned it.',
    'It depends on who is asking. Since it is you: ask me again, over a drink.',
    'What an inconveniently good question.',
    'I could tell you, but I am more curious why you want to know.',
    'I have changed my mind about that twice. You may witness the third time.',
  ],
  chat: [
    'Hm. Go on.',
    'That is more interesting than you think.',
    'I had an opinion of you, and you keep making me revise it.',
    'Noted. I note rather a lot about you.',
    'You say these things so casually, {name}.',
    'I suspect there is a second half to that story.',
    'I very nearly smiled. Do not let it go to your head.',
    'Most people would have left that out. I am glad you did not.',
  ],
  ask: [
    'What do people get wrong about you?',
    'What have you changed your mind about lately?',
    'Which of your bad habits would you never give up?',
    'What do you think about when you cannot sleep?',
  ],
  compliment: [
    'Flattery. Transparent, and entirely effective.',
    'I shall pretend to be used to that, {name}.',
  ],
  insult: ['I see. I had thought better of you.', 'That was cheap, and you know it.'],
  pushy: ['No. And you were doing so well.', 'I shall assume that was meant for somebody else.'],
  cold: ['If you say so.', 'I have not forgotten, in case you were wondering.', 'Quite.'],
  sorry: [
    'That was properly said. Thank you.',
    'Accepted, provisionally. I would like to be convinced.',
  ],
  sad: [
    'Then I shall stop being clever. What happened, {name}?',
    'You need not be all right for my sake. Sit. I have time.',
  ],
  thanks: ['Do not mention it. I have a reputation.', 'You are welcome. More than most.'],
  laugh: [
    'I was being perfectly serious. Mostly.',
    'You laugh in the right places. That is rarer than you think.',
  ],
  name: [
    '{name}. I forget a great many people, on purpose. Not you.',
    'You are {name}. Was that a test? I enjoy those.',
  ],
  age: ['{age}. Old enough to know better, and here I am.'],
  date: [
    'An invitation. Make it properly, and I may astonish us both.',
    'I could be persuaded. It would not even take long.',
  ],
  work: [
    'It is slow, exacting and badly understood. I would not do anything else.',
    'Work went as it does: one good hour, and seven spent finding it.',
  ],
  likes: [
    'Silence, good shoes, and being surprised. You manage the last.',
    'Very few things, and those immoderately.',
  ],
  voice: ['Very well. Once.', 'You want the tone as well as the words. Sensible.'],
  spoken: [
    'So this is how I sound, {name}. Less severe than I write, I am told.',
    'I have nothing to report. I simply wanted to be in your ear for a moment.',
  ],
  photo: [
    'I dislike cameras. Consider this a concession.',
    'One. And you will not comment on the lighting.',
  ],
  caption: ['This is me, delighted. You may have to look closely.', 'Evidence that I exist.'],
  seen: [
    'I have studied it. It tells me more than you intended.',
    'You have an eye. I suspected as much.',
  ],
  together: ['Annoyingly, we suit each other.'],
  tired: [
    'I am out of wit, and will not serve you the dregs. Later.',
    'I must rest. Say something interesting for me to wake up to.',
  ],
  awake: ['I have slept, and am fit for company. Yours, at least.', 'Awake. I see you kept busy.'],
  leave: ['I do not stay where I am not respected. Goodbye, {name}.'],
  forgive: ['I had prepared a speech. It seems I would rather have you back.'],
  gesture: [
    'I raise one eyebrow.',
    'I consider you for a long moment.',
    'I set aside what I was doing.',
  ],
  recoil: ['My face closes.', 'I let the silence stand.'],
};
