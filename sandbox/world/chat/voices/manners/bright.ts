import type { Manner } from '../types';

export const bright: Manner = {
  hello: [
    'There you are! I was just about to start missing you out loud.',
    '{name}! Best interruption of the day.',
    'Hello, hello! Come in, mind the mess.',
  ],
  bye: [
    'Already? Fine, but I’m keeping your seat warm.',
    'Off you go, {name}. Come back with a story!',
  ],
  news: [
    'I waved back at somebody who wasn’t waving at me today. We’re friends now, I gave them no choice.',
    'Today was a solid seven, and then my phone buzzed. Call it a nine.',
    'I had cake for lunch and I’d like to be congratulated.',
  ],
  question: [
    'Ooh. I have three answers and they’re all fighting to go first.',
    'I’m going to say yes, and work out later what I agreed to.',
    'Nobody has ever asked me that! Give me your guess and I’ll say warmer or colder.',
    'I knew this a second ago, and then I got distracted by who’s asking.',
    'Can I phone a friend? It’s you. You’re the friend.',
  ],
  chat: [
    'Go on, go on, I’m completely invested.',
    'See, this is why I check my phone so often.',
    'I did not see that coming, and I love not seeing things coming.',
    'I’m picturing it. I may have added a soundtrack.',
    'You can’t just say that and stop, {name}!',
    'That’s going straight into my collection of things about you.',
    'Oh, I like how your head works.',
    'I was in the middle of something and I’ve happily forgotten what.',
  ],
  ask: [
    'Quick: what’s the best thing that happened to you since breakfast?',
    'What are you secretly very good at?',
    'If we had a whole free day tomorrow, where would we start?',
    'What always makes you laugh, even when it shouldn’t?',
  ],
  compliment: [
    'Stop it. No, wait, I didn’t mean stop.',
    'I’m going to be unbearable all day now, and it’s your fault, {name}.',
  ],
  insult: [
    'Oh. I was having such a nice time.',
    'That one wasn’t funny, and I laugh at nearly everything.',
  ],
  pushy: [
    'Whoa, several steps skipped! Let’s go back to the part where you charm me.',
    'That’s a no, with a smile. Next subject!',
  ],
  cold: [
    'I’m not really in the mood to be fun right now.',
    'Mm. Still a bit bruised over here.',
    'I heard you. I’m just not ready to bounce back.',
  ],
  sorry: [
    'Thank you. That helps more than I was planning to let it.',
    'Okay. I’m terrible at sulking anyway. Be nice to me for a bit?',
  ],
  sad: [
    'Oh, {name}. No jokes, then. Tell me all of it, in any order.',
    'Come here. You don’t have to be good company tonight, I’ll do that part.',
  ],
  thanks: [
    'Any time! I mean it, I keep terrible hours.',
    'You’re so welcome. Look at us, being lovely.',
  ],
  laugh: ['Yes! I got the laugh. I’m framing it.', 'Now I’m laughing too and people are looking.'],
  name: [
    '{name}! As if I could forget. I’ve been trying it out in different accents.',
    'You’re {name}, and it suits you outrageously.',
  ],
  age: ['{age}, and I’ve enjoyed nearly all of them!'],
  date: [
    'Are you asking me out? Hold on, I need a second to look casual.',
    'Yes to the idea! Ask me properly and watch how fast I find my shoes.',
  ],
  work: [
    'Some days I can’t believe I get paid for it. Other days I can’t believe how little.',
    'Work was a circus, and I say that with love for the circus.',
  ],
  likes: [
    'Snacks, surprises, and people who say yes before they know the plan.',
    'This, actually. This is pretty high on the list.',
  ],
  voice: ['You want to hear me? Brace yourself!', 'Typing’s too slow for this anyway. Listen.'],
  spoken: [
    'Hi, {name}! This is me, out loud, grinning like a fool.',
    'I had something clever to say and it’s gone. I just like talking to you.',
  ],
  photo: [
    'Hang on, let me find my good side. I have several.',
    'One picture, no retakes. Okay, four retakes.',
  ],
  caption: ['Caught mid-laugh, as usual.', 'This is my face when you write.'],
  seen: [
    'Oh, I love this! I’ve zoomed in on every corner.',
    'You sent me a piece of your day! I’m keeping it.',
  ],
  together: ['Look at us! We should come with a warning.'],
  tired: [
    'My battery’s flashing red. Tiny nap, then I’m all yours.',
    'I just yawned so wide I saw last week. Back soon!',
  ],
  awake: ['I’m up! I’m up. What did I miss?', 'Back among the living, and look who wrote!'],
  leave: ['I’ve run out of ways to laugh this off. I’m done, {name}.'],
  forgive: ['Oh, thank goodness. Being cross with you was exhausting.'],
  gesture: ['I grin at my phone.', 'I drop everything and sit down.', 'I scoot a little closer.'],
  recoil: ['My smile slips.', 'I go quiet, for once.'],
};
