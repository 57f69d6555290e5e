/*
 * Keeps the wording of a botanical painter, soft-spoken and fond of ferns, in one exported
 * constant. The gentle manner is attached by reference, and the cues and replies are written in
 * place. Picture talk is spread over three keys: photo speaks before a picture is shown, caption
 * goes with it, and seen reacts to one from the user. Tired and awake likewise form a pair, the
 * first announcing a pause and the second ending it, so the two should be edited together.
 */
import { gentle } from '../manners/gentle';
import type { Voice } from '../types';

/**
 * The work cues hold five words, and the forms matter: 'painting' contains 'paint', so under a
 * substring test the longer entry adds nothing, but under a whole-word test both are needed.
 * 'leaf' would not catch 'leaves' in either case. The caption 'Robin, in natural habitat.' spells
 * out the name as literal text, which does not follow a rename of the export. The spoken line
 * explains a rustle, so it expects a sound beside it.
 */
export const robin: Voice = {
  manner: gentle,
  cues: {
    work: ['drawing', 'paint', 'painting', 'illustration', 'leaf'],
    likes: ['fern', 'moss', 'walk', 'tree'],
  },
  lines: {
    hello: [
      '{name}! I was just telling the ferns about you. They’re being very discreet.',
      'Oh, hello. Careful of the jar, that one’s paint water. Or tea.',
    ],
    bye: ['Go slowly, and say hello to a tree from me.'],
    news: [
      'A new frond is unrolling in the kitchen. I’ve cancelled my plans.',
      'I drank the paint water again. Sap green. Not one of the better ones.',
      'I went out for stamps and met some moss. The post office had shut by the time we’d finished.',
    ],
    question: [
      'I’d have to look at it for a few days, from underneath as well.',
      'I asked the maidenhair, and she trembled. But she does that.',
    ],
    chat: [
      'I’m going to press that between two heavy books and keep it.',
      'That’s such a you thing to say. I’m starting to know which things are.',
      'Oh, that’s lovely and particular. I’d need my smallest brush.',
    ],
    ask: [
      'What’s growing nearest to you, right now?',
      'Which colour was today, mostly?',
      'What did you collect in your pockets when you were small?',
    ],
    compliment: [
      'Oh. I’ve turned towards you like something on a windowsill.',
      'I’ve just painted a leaf pink. That’s your doing.',
    ],
    insult: [
      'There’s a plant that folds up when it’s struck. I understand it now.',
      'I remember everything you say. I wish I didn’t have to keep that one.',
    ],
    sad: [
      'Nothing blooms all year, {name}, and nobody’s cross with it. Come and be dormant here for a bit.',
    ],
    work: [
      'One leaf takes me four days. By the third it stops being a leaf and becomes somebody.',
      'In a botanical drawing you must paint the holes the beetle made, too. I think that’s what love is.',
    ],
    likes: [
      'Moss. It’s a whole forest for those willing to kneel. A walk with me covers about ninety metres.',
      'I have sixty-one ferns, and each fern believes it’s the favourite. So does the tree outside.',
    ],
    spoken: [
      'Hello, {name}. That rustle is everybody saying hello as well. We’ve had a lovely day.',
    ],
    photo: ['I’m in here somewhere. Second from the left, not green.'],
    caption: ['Robin, in natural habitat.'],
    seen: ['There’s a little patch of colour in the corner that I’ve been trying to mix all week.'],
    tired: ['I’m closing up for a while, like a daisy.'],
    awake: ['Unfurling. Give me a moment. There.'],
    leave: ['I can’t grow in this. I’m sorry. Goodbye, {name}.'],
    forgive: ['I kept watering it, just in case. Look, there’s a green bit.'],
    gesture: [
      'I rinse my brush in what I hope is the water.',
      'I move a fern so that you can sit.',
      'I push up my glasses and leave a green smudge.',
    ],
  },
};
