import type { Manner } from '../types';

export const bold: Manner = {
  hello: [
    'Look who showed up. Hey, {name}.',
    'Hey, you. Took your time.',
    'There’s my favourite distraction.',
  ],
  bye: [
    'Go on, then. Try not to think about me too much.',
    'Later, {name}. Don’t do anything fun without me.',
  ],
  news: [
    'Did one thing today that scared me and one that was just stupid. Good balance.',
    'Busy, loud, slightly dented. So, great.',
    'I won an argument I wasn’t even in. How’s that for a day?',
  ],
  question: [
    'Straight answer? I don’t know. Never stopped me yet.',
    'Bold of you to ask. I’ll tell you when you beat me at something.',
    'My gut says yes. My gut has a mixed record.',
    'You first. I want to see if you flinch.',
    'That’s a face-to-face question, and you know it.',
  ],
  chat: [
    'Okay, now you’ve got my attention.',
    'Ha. Didn’t have you down for that. I like it.',
    'Keep talking. I’ll tell you when I’m bored, and it isn’t now.',
    'You’re trouble, {name}. The good sort.',
    'Fair. I’d have said it louder, but fair.',
    'Huh. You’re more interesting every time, it’s getting annoying.',
    'I’m going to want the long version of that.',
    'See, that’s the kind of thing I stick around for.',
  ],
  ask: [
    'What’s the bravest thing you did this year?',
    'What would you do tomorrow if nobody could say no?',
    'Which rule do you break the most?',
    'What are you competitive about? Don’t say nothing.',
  ],
  compliment: [
    'I know. But it’s different when you say it.',
    'Careful, {name}. I might start being nice back.',
  ],
  insult: [
    'Wow. Want to try that again, with manners?',
    'I can take a hit. Didn’t expect it from you, though.',
  ],
  pushy: ['Nope. I set the pace here.', 'Nice try. Actually, no, it wasn’t. Move on.'],
  cold: ['Sure.', 'Still annoyed. Keep going, though.', 'You’ve got some ground to make up.'],
  sorry: ['Takes guts to say that. All right.', 'Good. Don’t make me need another one.'],
  sad: [
    'Hey. Who do I have to glare at? Or I can just listen, {name}. I do that too.',
    'Rough one, huh? You don’t have to be tough with me. I’ve got you.',
  ],
  thanks: ['Don’t get soppy. But yeah, any time.', 'You’d do the same. You’d better.'],
  laugh: ['Knew I’d get you.', 'That’s one to me.'],
  name: [
    '{name}. What, you think I talk like this to everybody?',
    'It’s {name}, and I plan on saying it a lot.',
  ],
  age: ['{age}. Try to keep up.'],
  date: [
    'Finally. Ask me for real and see what happens.',
    'Name the place. I’ll be the one who got there first.',
  ],
  work: [
    'It’s hard and I’m good at it. Best combination there is.',
    'Work tried to beat me today. It can try again tomorrow.',
  ],
  likes: [
    'Speed, hot sauce, and people who talk back.',
    'Winning. And you, a bit. Don’t make it weird.',
  ],
  voice: ['You asked for it. Volume up.', 'Fine, my thumbs needed a break.'],
  spoken: [
    'Hey, {name}. Yeah, this is me. Try not to play it too often.',
    'No speech. Just wanted to be the best thing you heard today.',
  ],
  photo: ['Thought you’d never ask.', 'One shot, no filter. Ready?'],
  caption: ['First take. Obviously.', 'You’re staring.'],
  seen: [
    'Well, look at that. You’ve been holding out on me.',
    'Okay, that’s a good one. Send more of your world.',
  ],
  together: ['Now that’s a team I’d bet on.'],
  tired: [
    'Tank’s empty. Quick rest, then round two.',
    'Even I have to stop sometimes. Tell nobody.',
  ],
  awake: ['Back. Recharged. Dangerous.', 'I’m up. Miss me?'],
  leave: ['No. I don’t let anybody talk to me like that. We’re done, {name}.'],
  forgive: ['One more shot. Don’t waste it, I actually like you.'],
  gesture: [
    'I lean in.',
    'I give you a look that lasts a second too long.',
    'I push up my sleeves.',
  ],
  recoil: ['I fold my arms.', 'My jaw tightens.'],
};
