/*
 * Holds the script of one date, a walk to a tidal island, as plain data. Its five scenes lead out
 * over the sand, round the island and home by boat, each with three answers that carry a warmth
 * and a sequel. Choosing the lower path in the second scene adds a detour into a cave. Whatever
 * was answered, the tide cuts the pair off in the fourth scene, and one of three endings closes
 * the date.
 */
import type { Scenario } from './types';

/**
 * Each set of answers has warmth 2, 1 and -1 once. The detour hangs on a best answer, so the
 * second scene can bring 2 + 2 = 4 and the whole date 12; the lowest total is -5. The misread hour
 * runs through several texts that must agree: a six or an eight in the first scene, neither in the
 * fourth, and ten past five in the echo of the photograph. The bell promises a year for each ring,
 * hence “two years” when the wind rings it again. Words such as {them} and {their} are
 * placeholders, so that the text fits any character.
 */
export const island: Scenario = {
  id: 'island',
  title: 'Back Before the Tide',
  setting: 'A mile of wet sand, and an island that can be reached for three hours a day',
  mood: 'adventurous',
  cues: ['beach', 'sea', 'island', 'walk', 'hike', 'picnic', 'outside', 'outdoors', 'adventure'],
  scenes: [
    {
      narrative:
        'The sea has gone out and left the sky lying all over the sand. A line of poles leads across it to a green hump with a ruin on top.\n\n{name} is waiting at the first pole, barefoot, with a rucksack and a tide table that has been through the wash.',
      line: 'We have until ten past six. Or that is an eight. Are you coming?',
      answers: [
        {
          text: 'Kick off your shoes, and race {them} to the next pole',
          warmth: 2,
          sequel:
            'The water is so cold that you both scream. {name} wins by cheating, and waits with a hand held out.',
        },
        {
          text: 'Photograph the harbour’s tide board first',
          warmth: 1,
          sequel: '“One of us should be like that,” says {name}, and carries your shoes for you.',
          echo: 'The photograph of the tide board has been in your pocket all along. It says ten past five. You decide to show it another day.',
        },
        {
          text: '“Nobody said anything about mud.”',
          warmth: -1,
          sequel:
            '“I did say island,” says {name}. You cross in single file, from one dry patch to the next.',
        },
      ],
    },
    {
      narrative:
        'The island smells of thrift and rabbits. The path forks at a leaning sign: up to the chapel, or down to something that the weather has reduced to “…AVE”.',
      line: 'Cave, I hope. It could be grave. Your choice, and I will blame you either way.',
      answers: [
        {
          text: '“Whichever is shorter.”',
          warmth: -1,
          sequel: '{name} looks at the sign a little longer, then starts up the hill.',
        },
        {
          text: 'Go down, and find out',
          warmth: 2,
          sequel:
            '“I hoped so,” says {name}, and produces a torch that has clearly been packed in hope.',
          detour: {
            narrative:
              'It is a cave. Twenty steps in, the torch dies. You are about to say something when the pool at your feet begins to glow, faintly, wherever a drop falls into it.\n\nBeside you, {name} is breathing rather fast.',
            line: 'This is a bad moment to mention that I do not love the dark.',
            answers: [
              {
                text: 'Find {their} hand, and stir the pool with it',
                warmth: 2,
                sequel:
                  'Green sparks run off your joined fingers. The breathing slows. You stay until your knees are numb.',
                echo: '{name} keeps looking at one hand, as if it might still be glowing.',
              },
              {
                text: 'Lead the way back to the daylight',
                warmth: 1,
                sequel: 'Outside, {name} thanks you quietly, and then blames you, as promised.',
              },
              {
                text: 'Keep silent, then shout “Boo!”',
                warmth: -1,
                sequel:
                  '{name} leaves the cave at speed, with a grazed elbow, and does not find it funny later either.',
              },
            ],
          },
        },
        {
          text: 'Go up, for the view',
          warmth: 1,
          sequel: 'You climb with the wind at your backs, pulling each other over the steep parts.',
        },
      ],
    },
    {
      narrative:
        'The chapel has no roof and still has its bell. Whoever rings it, says a plaque, will come back within the year with the same companion.\n\nThe rope has rotted off, well above your heads.',
      line: 'I do not believe in that sort of thing at all. How high would you say that is?',
      answers: [
        {
          text: 'Throw pebbles until one hits',
          warmth: 1,
          sequel: 'The nineteenth makes a small tink. You agree that it is good for half a year.',
        },
        {
          text: 'Make a step of your hands, and lift {them} up',
          warmth: 2,
          sequel:
            'One great cracked note rolls out over the sand, and every gull on the island leaves. You come down in a heap, in no hurry to sort out whose arm is whose.',
          echo: 'Behind you the wind finds the bell, and rings it once more. “That is two years,” says {name}.',
        },
        {
          text: '“A year is a long time to be stuck with somebody.”',
          warmth: -1,
          sequel: '“True,” says {name}, and reads the plaque again.',
        },
      ],
    },
    {
      narrative:
        'You have tea from the lid of a flask, out of the wind. It is some time before either of you wonders what that new sound is.\n\nThe sand has turned silver. The farthest poles are standing in water.',
      line: 'It was not a six, and it was not an eight. I am so sorry.',
      answers: [
        {
          text: '“I knew that this would happen.”',
          warmth: -1,
          sequel:
            '{name} packs the flask with shaking hands, and says sorry twice more on the way down.',
        },
        {
          text: 'Ring the harbour, and ask for a boat',
          warmth: 1,
          sequel:
            'The harbour has heard it all before. Somebody called Big Anne will come when she has had her tea.',
        },
        {
          text: '“Stranded with you. How will I bear it?” Then wave for a boat',
          warmth: 2,
          sequel:
            '{name} laughs, mostly from relief. You wave the picnic blanket together until a crab boat changes its course.',
        },
      ],
    },
    {
      narrative:
        'You go home on a heap of crab pots, over the very place where you walked. The sun is going down, the spray is coming up, and the skipper throws you a single blanket.\n\n{name} has blue lips and is pretending not to.',
      line: 'You have it. I got us into this. I am not even c-cold.',
      answers: [
        {
          text: 'Open it wide enough for two',
          warmth: 2,
          sequel: 'A very cold nose arrives at your neck, and stays for the whole crossing.',
        },
        {
          text: 'Take it, since it is offered',
          warmth: -1,
          sequel: 'It is a warm blanket. The skipper looks at you, and gives {name} her own coat.',
        },
        {
          text: 'Wrap it round {them}, and hear no argument',
          warmth: 1,
          sequel: 'There is some argument, but it is muffled.',
        },
      ],
    },
  ],
  endings: {
    success: {
      narrative:
        'On the quay you eat chips with salt still drying on your faces. {name} smooths out the tide table, writes the date on it, and gives it to you to keep.',
      line: 'I would get stuck on any island with you. Next time on purpose.',
      synopsis: 'You and {name} lost a race with the tide, and came home happy on a crab boat.',
    },
    neutral: {
      narrative: 'You pay the skipper in tea and thanks, and squelch to the bus stop side by side.',
      line: 'Next time somewhere with a floor. You may choose.',
      synopsis: 'An island, a misread tide table, and two people who got home damp and friendly.',
    },
    failed: {
      narrative:
        'The boat bumps against the quay. {name} climbs out first, and drops the tide table into a bin.',
      line: 'I have been saving that place for somebody. I should have asked what you like.',
      synopsis: '{name} showed you a favourite place, and you were glad to leave it.',
    },
  },
};
