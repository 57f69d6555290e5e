/*
 * Holds what the characters tell about themselves and picks out the part that a relationship's
 * level has earned. STEPS says at which level, under which category and title a secret is told,
 * and SECRETS holds the words, three to a character. The two are joined by position alone, so
 * their order has to match. loreOf walks through the steps and builds an entry for each that falls
 * within the asked range of levels. It keeps no record of what was told: levels.ts passes the
 * level before and after a gain, and so gets just the new ones.
 */
import type { Character } from './characters';

/** A character opens up in three steps. The levels between and after them bring only gems. */
const STEPS = [
  { level: 2, category: 'habit', title: 'A small habit' },
  { level: 3, category: 'past', title: 'An old story' },
  { level: 5, category: 'heart', title: 'What nobody else knows' },
] as const;

/** By character, in their own words. */
const SECRETS: Record<string, [habit: string, past: string, heart: string]> = {
  mara: [
    'I say good night to every lamp I have mended. Out loud. Do you have a better use for an evening?',
    'My father steered home by a light that was switched off the year he died. It was the first one I fixed.',
    'There is a twelfth word for fog. I made it up, for the kind that lifts when somebody writes.',
  ],
  elias: [
    'After a hard shift I sit in the car for one whole song before I go in. Always the same song.',
    'I was nine when my sister fell through the ice. Somebody calm pulled her out. I wanted to be him.',
    'Everybody tells me where it hurts. You are the first in years who asked me back.',
  ],
  ines: [
    'I taste the cedar before I buy it. Just a little! The sweet boards sing better.',
    'My first guitar cracked on stage, in my grandfather’s hands. He finished the song on the crack.',
    'The one on my bench has her secret name already. You would answer to it.',
  ],
  theo: [
    'My sourdough starter is called Doughlores. She hears every joke first and rarely rises to it.',
    'At my first gig nobody laughed for seven minutes. My mum still has the ticket on the fridge.',
    'I joke so that nobody asks how I am. No punchline. Huh. That felt all right, with you.',
  ],
  jiwoo: [
    'I take my shoes off before the red light goes on. I cannot be sincere in shoes.',
    'One of the letters I read on the air was my own. She was asleep. I think I knew she would be.',
    'The last song of the night used to be for nobody. Listen at five to three.',
  ],
  minjae: [
    'I eat instant noodles after closing. Standing up. Tell anybody and you lose your seat.',
    'Our cook fed me whenever my parents forgot to come home. The broth is hers. I only argue with it.',
    'I have six seats and sell five. Do not make me explain the sixth.',
  ],
  noor: [
    'I read my horoscope every morning. It is wrong in ways I find restful.',
    'I spent four years on a signal that turned out to be the canteen’s microwave. I still miss it.',
    'I distrust any result I want this much. I have checked it three times. It is you.',
  ],
  callum: [
    'I knit. The jumpers are all mine, and so is the dog’s. The lads think I have an aunt.',
    'The knee went a week before my first cap. I was a wee bit put out, for about six years.',
    'I cook the Sunday roast for two and call it leftovers. It would be no bother to stop calling it that.',
  ],
  zola: [
    'Same left sock, every final since school. Bet you can’t guess how much of it is still sock.',
    'I came last in my first race, because I went back for a girl who fell. Still my favourite result.',
    'I walk slower when I’m writing to you. Me! Slower! You win, okay?',
  ],
  vivienne: [
    'The pearls are false. Thirty experts have admired them, and I keep a list.',
    'At twelve I watched our house go under the hammer. I resolved to be the one holding it.',
    'The honest diary was mine. I bought it back, and lately it has become rather repetitive about you.',
  ],
  sebastian: [
    'I have tuned the buckets in the ballroom. In heavy rain they manage a passable D minor.',
    'I walked off the stage in Vienna in the middle of a bar. I am told the rest was very moving.',
    'I said that I play best when nobody is listening. I find I must now make one exception.',
  ],
  roxy: [
    'I cry at adverts with old dogs in them. It’s the fumes. Shut up.',
    'My first bike was my brother’s wreck. Took me two years. He cried, then he asked for the keys.',
    'The poems on the catalogues? I don’t just read them. Page forty has your name in it, and it rhymes badly.',
  ],
  dario: [
    'I am afraid of needles. When they point at me. I hold the nurse’s hand.',
    'The swallow. Nonna drew it on a napkin, in the hospital. Her hand shook. I kept the shake.',
    'There is one bare place left, over the ribs. I never knew what I was saving it for. Lately I wonder.',
  ],
  ash: [
    'I’m always late because I do one trick for every sad person on the way. It’s a big city!',
    'Eleven schools in nine years. A coin behind the ear makes a friend by lunchtime. Keeping one is the trick I never learned.',
    'Sleeves up, pockets out, nothing hidden: I’d like to not disappear this time.',
  ],
  seraphine: [
    'I fold down the corners of pages. Keeper of nine thousand books, and a vandal at heart.',
    'I once lent a story to somebody who left before the ending. I have dusted the gap for twenty winters.',
    'The door that opens only from the inside is not the library’s. How tiresome of me. It is ajar.',
  ],
  corvin: [
    'The dragon won’t sleep unless I sing. Poor visibility, both of us, by the second verse.',
    'One map of mine is wrong on purpose. There’s a nest in that valley. Let them think it’s swamp.',
    'Never marked a place as home. Pencilled one in yesterday. Outlook fair, where you are.',
  ],
  priya: [
    'I have a checklist for phone calls. Item one: breathe. Item two: say hello, not “go ahead”.',
    'I turned back once, in a storm. Correct decision. I still fly that approach most nights.',
    'No checklist covers this. Requesting permission to land anyway, and to stay a while.',
  ],
  jonah: [
    'I hoot back. I’m not supposed to. One tawny owl thinks we have been neighbours for years.',
    'I got lost in this valley when I was seven, for a whole night. I was never scared. I just wanted to stay.',
    'There’s a clearing that I left off the trail map. I’d like to show you. Gosh, my ears are hot.',
  ],
  luz: [
    'I count steps in my sleep, cariño! Five, six, seven, and off goes the blanket.',
    'My first teacher said I had two left feet. I send her a flyer every single year, with a kiss on it.',
    'I lead all day long. Just once I want to close my eyes and follow. Would you try?',
  ],
  marek: [
    'Everyone who is rude to a waiter in my presence dies by chapter three. I keep a notebook.',
    'There is an eighteenth book. Nobody dies in it. It has lain in the drawer since my divorce, under the gloves.',
    'I always know the ending before I begin. With you I have no idea, and I have stopped looking for clues.',
  ],
  yuki: [
    'A stray cat sleeps by the forge. I have not named her. I built her a step.',
    'My master broke my first forty blades. He kept the pieces. I found them afterwards, each one dated.',
    'I made a second teacup. It is yours.',
  ],
  robin: [
    'I hide one tiny snail in every plate I paint. The Botanical Society has found only three.',
    'I hardly spoke until I was six. My gran gave me a fern to talk to, and it lives in my bath now.',
    'I only ever draw things that I want to look at for a very long time. I have started on your hands.',
  ],
  idris: [
    'I practise scales on strangers’ tables, trouser legs, sleeping cats. The cats are the toughest crowd.',
    'I could not read music until I was twenty-five. I turned the pages when the others did, with great feeling.',
    'There’s a tune I never could finish. Then you said hello, and wouldn’t you know, it wanted a major chord.',
  ],
  freya: [
    'I can hang off two fingers, but I can’t do ladders. They wobble. Don’t.',
    'I froze on a wall once, for three hours. A stranger talked about soup until I could move. Never got her name.',
    'I don’t let people hold my rope. You could. That’s a big deal. Okay, bye.',
  ],
};

/** What a character has told of themselves up to a level, or only since an earlier one. */
export function loreOf({ id, secrets = SECRETS[id] }: Character, level: number, sinceLevel = 0) {
  // The step's index is the only link to its text: step 0 takes the first string of the tuple, the
  // habit, step 1 the past and step 2 the heart. Reordering STEPS without the tuples would put a
  // secret under the wrong title and level. flatMap lets each step give one entry or none, so the
  // result is a flat list in the order of STEPS, without gaps for what is still locked. The
  // category is also part of entry_id, as in mara-past, so renaming one changes the ids that
  // callers see.
  return STEPS.flatMap(({ level: unlocksAt, category, title }, step) => {
    // The words are the character's own list if it has one, since the default in the parameters
    // applies only where that property is undefined. Otherwise they are the entry in SECRETS under
    // the character's id. An own list replaces the entry as a whole: a text missing from it is not
    // looked up in SECRETS. Where neither exists, the optional chaining gives undefined for each
    // step and the result is an empty list, not an error. A character without secrets thus goes
    // unnoticed here; a test in levels.test.ts asks for at least one from everybody in CHARACTERS.
    const content = secrets?.[step];
    // The range leaves out sinceLevel and takes in level, so a secret told on reaching a level is
    // not told again on the next rise. From level 2 to 5 the steps at 3 and 5 pass, while the one
    // at 2 does not, since 2 > 2 is false. From 3 to 4 nothing passes. With sinceLevel left at 0,
    // everything up to the level counts: level 4 gives the habit and the past. Level 1 has nothing
    // to tell. The check on content drops a step whose text is missing, so no entry goes out
    // without words.
    return content && unlocksAt > sinceLevel && unlocksAt <= level
      ? [{ entry_id: `${id}-${category}`, title, category, content }]
      : [];
  });
}
