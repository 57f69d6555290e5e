/*
 * Describes a date in a record shop as one constant that story.ts reads and never changes. A
 * turn's text is glued together from the sequel of the last answer, the narrative of the scene
 * and, in the last scene, an echo, so these pieces have to read well in that order. The booth in
 * the second scene is a detour: it takes the turn of the coffee scene, and the story goes on with
 * the silence after the record's side ends. The sequels of the waltz scene stand directly above an
 * ending, and each must suit all three.
 */
import type { Scenario } from './types';

/**
 * The echo can come from the first scene or from the booth, and the booth wins because it is
 * later. Choosing the sleepless record (2), nodding towards the booth (1) and writing initials (2)
 * makes a warmth of 5 after three turns, and the waltz scene then tells of the pencil, not of the
 * paper bag. With either other answer in the booth the paper bag stays. Placeholders may stand in
 * narratives, lines, answers, sequels, echoes and synopses, which are all passed through `fill`.
 * The title, setting and mood are copied as they are, so a placeholder there would reach the
 * player unfilled.
 */
export const records: Scenario = {
  id: 'records',
  title: 'Coffee and a B-Side',
  setting: 'A café at the back of a record shop, on a wet Sunday afternoon',
  mood: 'intimate',
  cues: ['coffee', 'café', 'cafe', 'tea', 'cozy', 'cosy', 'music', 'record', 'rain', 'dream'],
  lingers: true,
  scenes: [
    {
      narrative:
        'Past the jazz and behind a curtain there are three tables, a coffee machine and a cat. Rain ticks on the skylight.\n\n{name} has taken the sofa, and has been guarding half of it with a wet coat. The house rule is chalked on the wall: each guest picks one record for the other.',
      line: 'Five minutes, no peeking. Find me something that you think I am like.',
      answers: [
        {
          text: 'Take the first one off the pile',
          warmth: -1,
          sequel:
            'It is “Brass Bands of the Motorways”. {name} comes back after the full five minutes, sees that you have long been sitting, and understands.',
        },
        {
          text: 'Choose the one with the silliest cover',
          warmth: 1,
          sequel:
            'Four men in knitwear, and a goose. “I am the goose,” says {name}. “Thank you for seeing that.”',
          echo: 'The goose record is in a paper bag under {their} arm. It cost one coin, and {name} haggled upwards.',
        },
        {
          text: 'Choose the one that you play when you can’t sleep',
          warmth: 2,
          sequel:
            'You say why, which you had not meant to do. {name} holds the sleeve by its edges, like something that might spill.',
          echo: 'Your record for sleepless nights is in a paper bag under {their} arm. “In case we are ever awake at the same time.”',
        },
      ],
    },
    {
      narrative:
        'The one that {name} has found for you has a plain grey sleeve. A woman sings in a language that neither of you knows, as if she were folding washing.\n\nIn the corner stands an old listening booth, with room for two if they are friends.',
      line: 'I have no idea what she is saying. Tell me what it is about.',
      answers: [
        {
          text: '“She has left the door unlocked for somebody.”',
          warmth: 2,
          sequel:
            '“Do they come?” You listen to the last verse together. You both think that they do.',
        },
        {
          text: '“I need to hear it properly.” Nod towards the booth',
          warmth: 1,
          sequel: 'The cat takes the sofa before you are quite out of it.',
          detour: {
            narrative:
              'The door shuts, and the rain is gone. There is one pair of headphones, so you turn the cups outward and hold them between your two heads.\n\nThe wall is covered in fifty years of initials. A pencil hangs on a string.',
            line: 'Half of these must have ended badly. I like that they wrote them anyway.',
            answers: [
              {
                text: 'Write yours, and leave room beside them',
                warmth: 2,
                sequel: '{name} waits until the song is over, then takes the pencil.',
                echo: 'There is pencil on the side of {their} hand, and {name} has been careful not to wash it off.',
              },
              {
                text: '“More than half, statistically.”',
                warmth: -1,
                sequel: '{name} lets the pencil swing, and says that it is getting stuffy.',
              },
              {
                text: 'Invent a happy life for “R. and T., 1974”',
                warmth: 1,
                sequel:
                  'By the end of the song they have a boat and nine grandchildren, four of them thanks to {name}.',
              },
            ],
          },
        },
        {
          text: 'Look up the translation',
          warmth: -1,
          sequel: 'It is about a dispute over a goat. “Oh,” says {name}. “Well. Now we know.”',
        },
      ],
    },
    {
      narrative:
        'The coffee comes in cups that do not match. {name} has pulled both feet up on the sofa, and turned away from the room and towards you.',
      line: 'What did you want to be, before anybody told you to be sensible?',
      answers: [
        {
          text: '“Taller.”',
          warmth: 1,
          sequel: '{name} laughs, and lets you off. “I shall ask again, you know.”',
        },
        {
          text: 'Tell the truth, with the embarrassing part',
          warmth: 2,
          sequel:
            'It takes the whole cup. {name} does not laugh at the embarrassing part, and asks what the first step would be, if you began on Monday.',
        },
        {
          text: '“Is this an interview?”',
          warmth: -1,
          sequel: '“No,” says {name}, and puts both feet back on the floor.',
        },
      ],
    },
    {
      narrative:
        'The side ends, and nobody gets up. The needle goes round in the last groove with a sound like slow breathing. It has grown dark enough for the owner to light one lamp.',
      line: 'I usually fill silences. I am trying not to. How am I doing?',
      answers: [
        {
          text: 'Say nothing, and move a little closer',
          warmth: 2,
          sequel:
            'After a while there is a head on your shoulder. The needle goes round some two hundred times.',
        },
        {
          text: 'Use the pause to answer a message',
          warmth: -1,
          sequel: 'When you look up again, {name} is talking to the cat.',
        },
        {
          text: '“Eleven seconds. A record, in a record shop.”',
          warmth: 1,
          sequel:
            '{name} groans and throws a sugar cube at you. The next silence lasts nearly a minute.',
        },
      ],
    },
    {
      narrative:
        'The owner has put the chairs up on the other two tables. He turns the grey record over, says that he has to count the till, and that he counts slowly.\n\nThe other side is a waltz.',
      line: 'There is about one square metre of floor here. I only mention it.',
      answers: [
        {
          text: 'Stay on the sofa, and conduct with a spoon',
          warmth: 1,
          sequel: '{name} takes the second spoon, and the strings. It is a fine performance.',
        },
        {
          text: 'Stand up, and hold out your hand',
          warmth: 2,
          sequel: 'There is no room for steps, so you leave them out.',
        },
        {
          text: 'Ask for the bill',
          warmth: -1,
          sequel: 'The owner brings it, and lifts the needle on his way.',
        },
      ],
    },
  ],
  endings: {
    success: {
      narrative:
        'The rain has stopped without telling anybody. In the doorway {name} does up the top button of your coat, slowly, and leaves a hand lying there.',
      line: 'I am going to hear that song all week. I hope that you are sorry.',
      synopsis: 'Two records, two coffees, and a silence that neither of you wanted to fill.',
    },
    neutral: {
      narrative: 'You say goodbye to the cat, and then, a little less easily, to each other.',
      line: 'That was a good A-side. I should like to hear the other one some day.',
      synopsis: 'A gentle afternoon. {name} suspects that there is more of you to be heard.',
    },
    failed: {
      narrative:
        '{name} slides the grey record back into its place on the way out. It is still raining.',
      line: 'I think that I was on this date by myself. The coffee was good, though.',
      synopsis: '{name} kept opening doors, and you stayed in the hall.',
    },
  },
};
