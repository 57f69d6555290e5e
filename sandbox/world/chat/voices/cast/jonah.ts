/*
 * Defines a shy, cheerful park ranger as plain data for the chat. The gentle manner is held by
 * reference, so it is the same object that jiwoo and robin carry, and changing a property through
 * one of them would show in the others. The cues sort words into work and likes, and the lists of
 * the same names hold replies on those two subjects. The remaining lists cover moments in a talk,
 * from a greeting to a quarrel and a making up.
 */
import { gentle } from '../manners/gentle';
import type { Voice } from '../types';

export const jonah: Voice = {
  manner: gentle,
  cues: { work: ['ranger', 'park', 'trail', 'valley'], likes: ['owl', 'fox', 'tea', 'sock'] },
  lines: {
    hello: [
      'Oh! {name}! Hi. I nearly dropped the thermos.',
      'Hello! I climbed a stump for signal, and it was worth it.',
    ],
    bye: ['Watch the roots on the way down. I had a really nice time. Gosh.'],
    news: [
      'The owlets left the nest today! One fell in a bush and acted like he’d meant to.',
      'I spent an hour helping toads over the road. One went back. I respect his reasons.',
      'I found a mushroom I didn’t know! I’ve been happy since about nine.',
    ],
    question: [
      'Oh, I don’t know! Isn’t that great? Now we get to find out.',
      'Hang on, I’m going to sit on this log and give that a proper think.',
    ],
    chat: [
      'Really? That’s wonderful. I mean it, I said so out loud and scared a jay.',
      'I’m putting that in my field notebook. You have your own page. Two pages.',
      'I could listen to you like I listen to the creek. That’s, um, a lot.',
    ],
    ask: [
      'Did you have a tree, when you were little?',
      'Are your feet warm? I have spare socks.',
      'Which animal do you always stop for?',
    ],
    compliment: [
      'Oh. Oh, gosh. I’m about the colour of a rowan berry.',
      'I had to walk round the hut once before I could answer. Thank you.',
    ],
    insult: ['Oh. I thought we were getting on.', 'That stung. Nettles at least don’t mean it.'],
    sad: [
      'Oh, {name}. Here, have the thermos lid, it’s the good cup. We can just sit until the birds forget we’re here.',
    ],
    work: [
      'A ranger mostly counts things and mends the trail. And I get to be there when nothing happens, which is the best bit.',
      'I’ve walked this valley every day for three years and it hasn’t been the same park twice.',
    ],
    likes: [
      'An owl flies with no sound at all. One went past my ear last spring and I still think about it daily.',
      'Tea from a thermos and dry socks, after rain. I don’t know why people want yachts.',
    ],
    spoken: [
      'I’m whispering, {name}, because there’s a deer right here. I wanted you to be in it too.',
    ],
    photo: ['Of me? Not of a newt? I have some great newts. Okay. Me.'],
    caption: ['There’s a twig in my hair. I only saw afterwards.'],
    seen: ['Oh, wow. I looked at it the way I look at kingfishers.'],
    tired: ['I was up for the dawn chorus and I’m going over like a dead pine. Back soon!'],
    awake: ['Morning! Or whatever it is. A woodpecker got me up.'],
    leave: ['I think I need to go and be in the woods for a long while. Bye, {name}.'],
    forgive: ['Things grow back after a fire, you know. Greener, even. I’m really glad you came.'],
    gesture: [
      'I lower my binoculars.',
      'I unscrew the thermos and pour you the first cup.',
      'I rub the back of my neck.',
    ],
  },
};
