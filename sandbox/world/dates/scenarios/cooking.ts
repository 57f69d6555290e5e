/*
 * Holds the script of one date, a cooking class, as plain data. Five scenes follow one another,
 * each with a narrative, a line for the character and three answers that carry a warmth and a
 * sequel. One answer in the second scene opens a detour, a further scene with answers of its own.
 * Three endings close the date, for success, for a middling evening and for failure.
 */
import type { Scenario } from './types';

/**
 * Every set of answers offers warmth 2, 1 and -1 once, in varying order, so position gives nothing
 * away. Five best answers add up to 10 and five worst to -5; the raid and a confession earn 1 + 2
 * = 3 in the second scene, which makes 11 possible. Later scenes must read well after any answer,
 * so only an echo recalls who wore the lobster. The twelve pleats of the second scene return in
 * the fifth, where halves have six each: change them together. Each synopsis also becomes the
 * summary on the chat card, and has to make sense alone.
 */
export const cooking: Scenario = {
  id: 'cooking',
  title: 'Dumplings for Beginners',
  setting: 'The back table of Mrs. Okada’s evening class, above a launderette',
  mood: 'playful',
  cues: ['cook', 'cooking', 'dinner', 'food', 'eat', 'kitchen', 'dumpling', 'class', 'fun'],
  scenes: [
    {
      narrative:
        'The stairs smell of warm laundry, the room at the top of ginger. Five couples stand at five steel tables, and four of them have plainly done this before.\n\nAt the fifth, {name} is holding up two aprons. One is a dignified navy. The other is shaped like a lobster, with claws.',
      line: 'They were the last two. I want you to know that I could have chosen before you came.',
      answers: [
        {
          text: 'Take the lobster, and wear it like a dinner jacket',
          warmth: 2,
          sequel:
            'You tie it on and straighten the claws as if they were cuffs. {name} lasts three seconds, then has to turn and laugh at the wall.',
          echo: 'You are still wearing the lobster. Mrs. Okada says to keep it: it has never looked so happy.',
        },
        {
          text: 'Toss a coin for it',
          warmth: 1,
          sequel:
            'The coin rolls under the fridge and stays there. {name} declares that a win for the fridge, and puts on the lobster.',
        },
        {
          text: 'Take the navy one. People are looking',
          warmth: -1,
          sequel:
            'Nobody was looking. {name} puts on the lobster without a word, and tucks the claws out of sight.',
        },
      ],
    },
    {
      narrative:
        'Mrs. Okada folds a dumpling in the time it takes to blink: twelve pleats, like a little moon. “Now you,” she says, with no hope in her voice.\n\nYours looks like an ear. What {name} has made is leaking from both ends.',
      line: 'Be honest. No, wait. Be kind, and then be honest.',
      answers: [
        {
          text: 'Explain, step by step, where it went wrong',
          warmth: -1,
          sequel:
            'You have reached the fourth step when you notice that {name} has stopped smiling at the second.',
        },
        {
          text: 'Name it Gerald, and swear to protect it',
          warmth: 2,
          sequel:
            '“He has your eyes,” says {name}, and sets Gerald on a saucer of his own, out of the draught.',
          echo: 'Gerald has survived the evening on his saucer. {name} wraps him in a napkin, for the journey.',
        },
        {
          text: 'Suggest a raid on the next table’s perfect ones',
          warmth: 1,
          sequel:
            '{name} drops a ladle as a diversion. You come back with three dumplings up your sleeve and a new respect for thieves.',
          detour: {
            narrative:
              'Mrs. Okada stops at your tray. She looks at nine disasters and three masterpieces. She looks at the next table, where a dentist is counting on his fingers.\n\n“Who,” she asks softly, “made these?”',
            line: 'We had a sudden breakthrough. Didn’t we? Tell her about the breakthrough.',
            answers: [
              {
                text: 'Confess, and say that you acted alone',
                warmth: 2,
                sequel:
                  '“I dropped the ladle,” says {name}, stepping up beside you. You are both sentenced to chop spring onions, elbow to elbow.',
              },
              {
                text: 'Describe the breakthrough in great detail',
                warmth: 1,
                sequel:
                  'She hears you out and asks you to fold one more. It looks like an ear. The dentist gets his dumplings back.',
              },
              {
                text: 'Point at {name}',
                warmth: -1,
                sequel:
                  '{name} carries the dumplings back and apologises to the dentist, and takes rather long about returning.',
              },
            ],
          },
        },
      ],
    },
    {
      narrative:
        'The frying goes well for almost a minute. Then {name} adds the water, all of it, and the pan answers with a roar and a column of steam.\n\nThe smoke alarm joins in. Every head turns.',
      line: 'In my defence, she said a splash, and that is not a unit.',
      answers: [
        {
          text: 'Put the lid on, and open a window',
          warmth: 1,
          sequel:
            'The alarm sulks and stops. “Somebody competent,” says {name}. “I have heard of those.”',
        },
        {
          text: 'Take a small step away from the table',
          warmth: -1,
          sequel: 'It is a very small step. {name} sees it, and fans the alarm alone.',
        },
        {
          text: 'Take {their} hand, and bow to the room together',
          warmth: 2,
          sequel:
            'The dentist applauds. {name} bows twice more than is needed, and forgets to give your hand back.',
        },
      ],
    },
    {
      narrative:
        'While the second batch steams, there is nothing to do but wait. You sit on the windowsill. Below, somebody’s sheets go round and round.\n\n{name} draws a line in the flour on the sill, and rubs it out.',
      line: 'I picked this because I am bad at it. I thought you should see that early.',
      answers: [
        {
          text: '“It is my favourite thing about you so far.”',
          warmth: 2,
          sequel:
            '{name} looks hard at the sheets for a while. “So far,” comes the answer at last. “Good. I am bad at lots more.”',
        },
        {
          text: '“Well, mission accomplished.”',
          warmth: -1,
          sequel: '“Yes,” says {name}, and gets up to check a timer that has four minutes left.',
        },
        {
          text: '“Next time I will show you how I ice-skate.”',
          warmth: 1,
          sequel: '“Badly?” You nod. {name} writes NEXT TIME in the flour, and lets it stand.',
        },
      ],
    },
    {
      narrative:
        'They are ugly, and they are delicious. You eat standing up while the others stack their stools, until one dumpling is left: the only one with twelve pleats. Neither of you knows who folded it.',
      line: 'I am told that you can learn everything about a person from what happens now.',
      answers: [
        {
          text: 'Eat it while {name} is still talking',
          warmth: -1,
          sequel: 'It really is the best of them. {name} nods, having learned everything.',
        },
        {
          text: 'Cut it exactly in half',
          warmth: 1,
          sequel: 'Six pleats each. {name} inspects the border and finds it just.',
        },
        {
          text: 'Pick it up, blow on it, and hold it out',
          warmth: 2,
          sequel: '{name} leans in, takes half, and steers your hand back to you with the rest.',
        },
      ],
    },
  ],
  endings: {
    success: {
      narrative:
        'On the stairs, in the smell of warm laundry, {name} stops one step below you and brushes the flour from your cheek. There was no flour on your cheek.',
      line: 'She does noodles on Thursdays. I have already put us down.',
      synopsis:
        'You folded the worst dumplings that Mrs. Okada has ever seen, and {name} has signed you both up for noodles.',
    },
    neutral: {
      narrative:
        'You share out the leftovers under the launderette’s sign, and hug with a box in each hand, which is mostly elbows.',
      line: 'Nobody was hurt, and we ate. I have had worse evenings.',
      synopsis: 'A little steam, a few laughs, and a box of leftovers each.',
    },
    failed: {
      narrative:
        '{name} hangs up the apron, thanks Mrs. Okada, and has one arm in a coat before you have found yours.',
      line: 'It was only supposed to be fun. Get home safely.',
      synopsis: '{name} wanted somebody to be bad at something with, and cooked alone.',
    },
  },
};
