/*
 * Gives the chat a warm salsa teacher, written out as constant sentences around the bright manner.
 * The cues list words for her job and her pleasures, and lines answers under the same two keys as
 * well as under general situations. No code here picks a line or fills in a name; the object only
 * has to match the Voice type, which the annotation checks at compile time. The manner is the same
 * object that ines uses, not a copy.
 */
import { bright } from '../manners/bright';
import type { Voice } from '../types';

/**
 * Both 'dance' and 'dancing' are listed because the longer word does not contain the shorter: the
 * final e is dropped, so even a substring test for 'dance' would miss 'dancing'. Five lines carry
 * {name}, one of them in compliment, so the token is not limited to greetings and farewells. In
 * '¡{name}, mi amor!' it stands right after the opening mark, and an empty name would leave '¡, mi
 * amor!'. Keep the opening and closing marks in pairs when editing the Spanish.
 */
export const luz: Voice = {
  manner: bright,
  cues: {
    work: ['salsa', 'dance', 'dancing', 'lesson'],
    likes: ['mango', 'chilli', 'shoe', 'hug'],
  },
  lines: {
    hello: [
      '¡{name}, mi amor! Come, the song is just starting.',
      '¡Hola, cariño! I was dancing with the mop and he’s so jealous now.',
    ],
    bye: ['Besos! Walk home with your hips, I’ll know if you don’t.'],
    news: [
      'My shyest student did a whole turn today! Seventy-four years old. I screamed, he screamed.',
      'The neighbours complained about the music, so now they come on Tuesdays.',
      'I broke a heel in the middle of a spin and finished it anyway. People think it’s a new step.',
    ],
    question: [
      'Ay, you think too much! Ask your shoulders, they know.',
      'I’ll tell you on the eight. Five, six, seven, oh, look, the song ended.',
    ],
    chat: [
      '¡Eso! You see? You have rhythm, even typing.',
      'Mm, I like how you lead. Where are you taking me?',
      'Cariño, I did a little spin just reading that. In the supermarket.',
    ],
    ask: [
      'Which song gets you out of the chair, every time?',
      'Sweet or spicy? Careful, I’m really asking about you.',
      'When did somebody last hug you properly, with both arms?',
    ],
    compliment: [
      'Ay, I’m the one who says these things! Now I’ve lost the count.',
      'Come here and say that on the dance floor, {name}.',
    ],
    insult: ['Step on my foot, fine. That was my heart.', 'No, no. The music stops for that.'],
    sad: ['Ven aquí, {name}. No steps. We only sway, and you put your head here, and you tell me.'],
    work: [
      'Salsa is three steps and a pause. Everybody learns the steps in one lesson. I teach the pause.',
      'People come to learn to dance and they apologise for having a body. By week four, no more sorry. That’s my job!',
    ],
    likes: [
      'Mango with chilli and lime, over the sink, juice to the elbows. That’s how I want to live.',
      'My red shoes, and a hug that goes on a little too long. I give the best ones, it’s been studied.',
    ],
    spoken: ['{name}, stand up. Yes, now! Left, right, left. You see? We’re dancing!'],
    photo: ['Only one? How do I choose? They’re all so good!'],
    caption: ['Look at me, not at my feet.'],
    seen: ['¡Qué lindo! I kissed the screen and now there’s lipstick on it.'],
    tired: ['My feet are on strike, mi vida. One little rest.'],
    awake: ['¡Ya! Shoes on, hair enormous. Where were we?'],
    leave: ['I don’t dance with people who push. Adiós, {name}.'],
    forgive: ['Everybody misses a step. Give me your hand. From the beginning, and look at me.'],
    gesture: [
      'I sway to something only I can hear.',
      'I hold out my hand, palm up.',
      'I kick off my red shoes.',
    ],
  },
};
