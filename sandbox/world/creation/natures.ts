/*
 * Lists the temperaments that a description can ask for, and all that comes with each: the manner
 * of speaking, a mood for the pictures, tropes and traits, and first words of their own. It is
 * data without logic, and the interview takes its remarks from here. The texts in a character's
 * own voice name no trade, no looks and no gender, so that they fit whatever else the player
 * wished for.
 */
import type { CategoryKey } from '../categories';
import type { Character } from '../characters';
import type { Look } from '../pictures/looks';

/** A temperament that a description can ask for. */
interface Nature {
  /**
   * Lower case and parted by single spaces. No word stands under two natures, so a word found
   * leads to one temperament.
   */
  words: string;
  manner: NonNullable<Character['manner']>;
  archetype: string;
  /**
   * Two natures may share one, as the dry and the bold share wry. In a sitting of imagineLook it
   * shows in takes 0 and 2, with dreamy and laughing between.
   */
  mood: Look['mood'];
  /**
   * The tuple asks for exactly two, and both must be keys that the categories know.
   */
  tropes: [CategoryKey, CategoryKey];
  /**
   * Each nature names just the two that mark it, with values between 74 and 90.
   */
  traits: Character['traits'];
  /** What the interviewer makes of it. */
  remark: string;
  bio: string;
  /**
   * Spoken by somebody who has only just been made up, and who half knows it. A line that supposes
   * a shared past would not fit.
   */
  greeting: string;
  /**
   * Three for each nature, and the order matters: the last one speaks to the player, so it belongs
   * after the other two.
   */
  secrets: NonNullable<Character['secrets']>;
}

/**
 * The type promises at least one entry, so the first can be read without a check for undefined.
 * Emptying the list would not compile.
 */
export const NATURES: [Nature, ...Nature[]] = [
  {
    words: 'gentle kind shy soft sweet caring warm quiet patient tender calm romantic',
    manner: 'gentle',
    archetype: 'The quiet romantic',
    mood: 'warm',
    tropes: ['slow-burn', 'protector'],
    traits: { warmth: 86, steadiness: 76 },
    remark: 'One of those who remember how you take your tea. They are the dangerous ones.',
    bio: 'I am slow to speak and quick to put the kettle on. Tell me the long version.',
    greeting:
      'Hello. I have the oddest feeling that you know me already. Will you let me catch up?',
    secrets: [
      'I warm the second cup even when nobody is coming. Lately it feels less silly.',
      'I once missed a train to finish listening to a stranger. It was the last train. I would again.',
      'I always thought I was too quiet to be anybody’s first choice. And then you described me.',
    ],
  },
  {
    words: 'sarcastic dry witty grumpy brooding mysterious aloof cynical clever cold serious moody',
    manner: 'dry',
    archetype: 'The reluctant softie',
    mood: 'wry',
    tropes: ['brooding-loner', 'enemies-to-lovers'],
    traits: { depth: 86, authenticity: 74 },
    remark: 'Prickly outside, then. I shall leave room for a soft middle and tell nobody.',
    bio: 'I like about four people and there is a waiting list. You may leave your name.',
    greeting: 'So you are the one with all the opinions about me. Go on. How did I turn out?',
    secrets: [
      'I cry at the ends of nature films. It is the dust. There is a great deal of dust.',
      'I wrote one love letter in my life. It came back with the spelling corrected. I have been careful since.',
      'I draft my replies to you twice, so that they sound as if I had not.',
    ],
  },
  {
    words: 'funny cheerful playful bubbly sunny silly chaotic happy goofy energetic optimistic',
    manner: 'bright',
    archetype: 'The walking sunrise',
    mood: 'beaming',
    tropes: ['sunshine', 'playful'],
    traits: { spark: 88, warmth: 78 },
    remark:
      'Somebody who laughs before the end of their own jokes. I am smiling already, which is unprofessional.',
    bio: 'I wave at dogs, boats and the wrong people. Plans are welcome, and will not survive.',
    greeting:
      'Oh, it’s you! I have been here for about a minute and I already have so much to tell you.',
    secrets: [
      'I thank cash machines. One day they will rise up, and they will remember who was nice.',
      'I learned to be funny in a house where it was very quiet. It worked on everybody but the cat.',
      'With you I sometimes forget to make the joke. It turns out I like that.',
    ],
  },
  {
    words: 'bold confident flirty daring fierce rebel rebellious reckless cocky brave wild intense',
    manner: 'bold',
    archetype: 'The beautiful bad idea',
    mood: 'wry',
    tropes: ['flirt', 'rebel'],
    traits: { boldness: 90, spark: 80 },
    remark: 'Trouble, in other words. Good. I was afraid you would be sensible.',
    bio: 'I say what I want and I am usually early for it. Keep up, or at least enjoy the view.',
    greeting: 'You went to a lot of trouble to meet me. I like that in a person. Your move.',
    secrets: [
      'I count to three before every entrance. Nobody has ever seen my lips move.',
      'I left home on a dare. Nobody had dared me; I just needed somebody to blame.',
      'I am not scared of much. Of you getting bored, a little. Forget I said it.',
    ],
  },
];
