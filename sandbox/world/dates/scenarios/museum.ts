/*
 * Supplies the words and the scoring of a gallery date as plain data, with no logic of its own.
 * The scenes are played in array order, one per turn, and story.ts picks an answer by its
 * position, adds its warmth to the date's sum and prints its sequel above whatever comes next.
 * Stepping over the rope in the second scene leads to the closed wing, which stands in for the
 * portrait room, so that path still has five scenes before an ending. The horse of the first scene
 * returns in later scenes and endings, which works because no path skips that scene.
 */
import type { Scenario } from './types';

/**
 * Each scene offers one answer of each warmth, in a changing order, so five listed answers add up
 * to between -5 and 10. The way over the rope gives 1 and then at most 2 behind the goddess, so
 * its best sum is 2 + 1 + 2 + 2 + 2 = 9. An echo waits for the portico scene, and a later one
 * replaces an earlier one: after the late stranger and then the sugar, only the postcard is told.
 * The closed wing sets no echo, so the stranger's survives it. With `lingers`, the ending is shown
 * without being marked as one.
 */
export const museum: Scenario = {
  id: 'museum',
  title: 'The Last Hour at the Museum',
  setting: 'The Harbour Gallery on its late evening, sixty minutes before it closes',
  mood: 'romantic_tension',
  cues: ['museum', 'art', 'gallery', 'painting', 'romantic', 'elegant', 'wine'],
  lingers: true,
  scenes: [
    {
      narrative:
        'The school parties have gone, and the gallery has its echo back. You find {name} in the first room, standing before an enormous painting of a horse and plainly not seeing it.\n\nYour footsteps give you away. {name} does not turn round, but begins to smile at the horse.',
      line: 'A game. We are strangers, and you have one sentence to make me stay.',
      answers: [
        {
          text: '“Do you come here for the horse, too?”',
          warmth: 1,
          sequel:
            '“Every week,” says {name} gravely. “He never notices.” It is enough. You walk on together.',
        },
        {
          text: '“I was meeting somebody, but now I hope they are late.”',
          warmth: 2,
          sequel:
            'Now {name} turns round. “How awful for them,” comes the answer, a little less steadily than planned.',
          echo: '“That person you were meeting,” says {name}, “never came.” You agree that it is a great pity.',
        },
        {
          text: '“Can we skip the game?”',
          warmth: -1,
          sequel: '“Of course,” says {name}, and unfolds the floor plan.',
        },
      ],
    },
    {
      narrative:
        'In the fourth room hangs a small picture of a kitchen table: two cups, one chair pushed back. The card says only “Morning, 1911”. {name} stays there longer than anywhere else.\n\nBeside it a rope hangs across a dark staircase. Somebody has left one end unhooked.',
      line: 'I can never decide. Has somebody just left, or are they about to come back?',
      answers: [
        {
          text: '“They went for the sugar. Look how close the cups are.”',
          warmth: 2,
          sequel:
            '{name} leans in to look, and so your shoulders are about as close as the cups. “Six years,” {name} says, “and I never saw that.”',
          echo: 'In the shop, {name} has bought the postcard of the two cups, and slips it into your pocket.',
        },
        {
          text: '“It is two cups. Where are the famous ones?”',
          warmth: -1,
          sequel: '“Upstairs,” says {name}, and looks back once from the door.',
        },
        {
          text: '“Let us go and look for them.” Step over the rope',
          warmth: 1,
          sequel: '{name} glances left, glances right, and is up the dark stairs ahead of you.',
          detour: {
            narrative:
              'The closed wing is full of statues under dust sheets, blue with the light of the harbour. You are halfway across when a torch comes swinging round the corner.\n\n{name} pulls you behind a goddess. There is room for one and a half.',
            line: 'Do not breathe. Or do, but not on my neck. I cannot think.',
            answers: [
              {
                text: 'Step out, and say that this was not your idea',
                warmth: -1,
                sequel:
                  'It was your idea. The guard walks you both downstairs, and {name} keeps the guard between you.',
              },
              {
                text: 'Stay perfectly still, long after the torch has gone',
                warmth: 2,
                sequel:
                  'The footsteps fade. A minute passes. “He might come back,” whispers {name}. He does not, and you give him every chance.',
              },
              {
                text: 'Try not to laugh, and fail',
                warmth: 1,
                sequel:
                  'The goddess appears to snort. The guard sighs, “Every Friday,” and points to the stairs.',
              },
            ],
          },
        },
      ],
    },
    {
      narrative:
        'The portrait room has paper and pencils, meant for children. {name} sits down on a very small stool, hands you one of each, and lifts {their} chin like a duke.',
      line: 'Two minutes. You will have to look at me the whole time, I am afraid.',
      answers: [
        {
          text: 'Draw {them} as the horse',
          warmth: 1,
          sequel: '“You have caught my nobility,” says {name}, and asks you to sign it.',
        },
        {
          text: 'Say that you can’t draw, and look at your phone',
          warmth: -1,
          sequel: '{name} holds the pose a moment longer, then puts the pencils back in their jar.',
        },
        {
          text: 'Look for the whole two minutes, and draw nothing',
          warmth: 2,
          sequel:
            'The duke is gone after thirty seconds. What is left is only {name}, being looked at. The empty sheet is folded with care, and kept.',
        },
      ],
    },
    {
      narrative:
        'Under the dome there are two brass marks in the floor, twenty paces apart. Whisper on one, says the sign, and you are heard on the other.\n\n{name} walks all the way across and faces the wall. Then the voice is right at your ear.',
      line: 'Say something that you would not say if I were standing next to you.',
      answers: [
        {
          text: '“I changed my shirt three times for you.”',
          warmth: 2,
          sequel: 'For a while the dome only hums. Then, very close and far away: “Four.”',
        },
        {
          text: '“This is the ghost of the horse.”',
          warmth: 1,
          sequel: 'A laugh runs round the whole dome. “Coward,” says the wall, fondly.',
        },
        {
          text: '“My feet hurt.”',
          warmth: -1,
          sequel: '“You could have said that next to me,” says the wall.',
        },
      ],
    },
    {
      narrative:
        'A bell rings, and the rooms go dark behind you one by one. Outside it has begun to rain. You stand under the portico with one umbrella, and two different ways home.',
      line: 'So. I suppose this is where the strangers say that it was nice to meet.',
      answers: [
        {
          text: 'Give {name} the umbrella, and turn up your collar',
          warmth: 1,
          sequel: '“Now I shall have to return it,” says {name}. “How cunning.”',
        },
        {
          text: '“Which way do you live? What luck, so do I.”',
          warmth: 2,
          sequel: '{name} knows exactly where you live, and takes your arm.',
        },
        {
          text: 'Order yourself a taxi',
          warmth: -1,
          sequel: 'It will be four minutes. They are long ones.',
        },
      ],
    },
  ],
  endings: {
    success: {
      narrative:
        'You get as far as the second lamp post. The umbrella tips, the rain comes in, and neither of you does anything about it for some time.',
      line: 'I have wanted to do that since the horse.',
      synopsis:
        'You met as strangers in front of a horse, and got no further than the second lamp post.',
    },
    neutral: {
      narrative:
        'There is a moment in which something might happen. A bus goes through a puddle, and it turns into a warm goodbye.',
      line: 'We missed the whole second floor. That is a reason to come back, if you need one.',
      synopsis: 'An hour of pictures and near misses. The second floor is still to be seen.',
    },
    failed: {
      narrative: '{name} shakes your hand, as strangers do, and goes down the steps into the rain.',
      line: 'It was nice to meet you.',
      synopsis: 'You began by playing strangers, and were rather too good at it.',
    },
  },
};
