/*
 * Lays out a farewell ride on a tram as data for story.ts, from the first stop to the observatory
 * and one of three endings. The order of the scenes is the order of the journey, so moving one
 * would break the route as well as the turn numbers. Leaving the tram at the second stop opens a
 * detour to the old house, which uses up the turn of the singing on the hill; the ride then
 * continues where the houses thin out. No later text may therefore lean on the singing, since a
 * player who crossed the road has not heard it.
 */
import type { Scenario } from './types';

/**
 * Without `lingers`, the turn after the observatory is marked as the ending and carries the
 * outcome and the relationship change. Take the clipped ticket (1), the walk across the road (1)
 * and the stolen pear (2): the warmth is 4, the pear's echo has replaced the ticket's, and the
 * observatory scene closes with the pips in the handkerchief. Waiting at the gate instead sets no
 * echo, so the ticket with its star comes back. The texts never need a word for "he" or "she"
 * about the character, because there is no placeholder for one; they repeat `{name}` or turn the
 * sentence round.
 */
export const tram: Scenario = {
  id: 'tram',
  title: 'The Last Number Nine',
  setting: 'The final run of an old tram line, from the harbour up to the observatory',
  mood: 'emotional',
  cues: ['tram', 'train', 'night', 'star', 'stargazing', 'city', 'ride', 'deep', 'talk'],
  scenes: [
    {
      narrative:
        'From tomorrow it will be a bus. Tonight somebody has tied a ribbon to the old tram’s lamp, and the driver is wearing a tie.\n\n{name} has two paper tickets, and goes straight to the second seat on the left without looking for it.',
      line: 'I rode this every day until I was twelve. I did not want to see it off alone.',
      answers: [
        {
          text: '“Then give me the whole tour. Leave nothing out.”',
          warmth: 2,
          sequel:
            'You are shown the dentist’s, the wall that {name} fell off, and a very small initial scratched under the window.',
        },
        {
          text: '“The bus will be quicker, at least.”',
          warmth: -1,
          sequel: '“By six minutes,” says {name}, and turns to the window.',
        },
        {
          text: 'Ask the driver to clip both tickets, as keepsakes',
          warmth: 1,
          sequel: 'He has to hunt for the clipper. It makes a hole in the shape of a star.',
          echo: '{name} holds the ticket up to the sky, and moves it about until a real star shows through the hole.',
        },
      ],
    },
    {
      narrative:
        'At Linden Street the tram stops, and the driver gets out to shake hands with a baker. It will be ten minutes. Across the road is a narrow house with a light on upstairs.\n\n{name} has stopped in the middle of a sentence.',
      line: 'That was my grandmother’s. They have painted the door. It used to be green.',
      answers: [
        {
          text: '“Tell me about her.”',
          warmth: 2,
          sequel:
            'She cheated at cards, and waved from that window until the tram was round the bend. When it moves off, you both wave.',
        },
        {
          text: '“We have ten minutes. Come on.”',
          warmth: 1,
          sequel: '{name} hesitates on the step, then follows you across the road.',
          detour: {
            narrative:
              'From close up the house is smaller. There is a stranger’s bicycle in the yard, but the pear tree is still there, leaning over the wall.\n\nLow down on the door, where the new paint has chipped, there is a fleck of green.',
            line: 'I thought that I would feel more. Or less. I do not know what I am doing here.',
            answers: [
              {
                text: '“Me neither. We will miss the tram.”',
                warmth: -1,
                sequel: 'You are back in your seats with six minutes to spare.',
              },
              {
                text: 'Reach up, and steal {them} a pear',
                warmth: 2,
                sequel:
                  '“She would have set the dog on you,” says {name} thickly. You run for the tram hand in hand.',
                echo: '{name} has eaten the pear, and is keeping the pips in a handkerchief.',
              },
              {
                text: 'Wait at the gate for as long as it takes',
                warmth: 1,
                sequel:
                  '{name} touches the green fleck with one finger. The driver holds the tram for you.',
              },
            ],
          },
        },
        {
          text: '“It must be worth a fortune now.”',
          warmth: -1,
          sequel: '“I expect so,” says {name}. It is a long ten minutes.',
        },
      ],
    },
    {
      narrative:
        'On the hill an old man at the back begins to sing, something about a girl and a ferry. One by one the whole tram joins in.\n\n{name} gets as far as the second line, and then is suddenly very busy with a sleeve.',
      line: 'It is the dust in these seats. Do not look at me for a moment.',
      answers: [
        {
          text: 'Pass a handkerchief without turning your head',
          warmth: 1,
          sequel: 'It is taken. There is a noise like a small trumpet. “Dust,” says {name}.',
        },
        {
          text: '“Are you crying? Over a tram?”',
          warmth: -1,
          sequel: '“No,” says {name}, and from then on it is true.',
        },
        {
          text: 'Sing loudly and wrongly, so that everybody looks at you',
          warmth: 2,
          sequel:
            'You know neither words nor tune. Under cover of the disgrace, a damp hand finds yours and holds on hard.',
        },
      ],
    },
    {
      narrative:
        'The houses thin out. Most of the passengers have got off at their own old stops, each patting the door as they left. The lamps flicker at every bend.',
      line: 'Your turn, or I shall feel undressed. What do you miss that is not there any more?',
      answers: [
        {
          text: '“Nothing. I don’t look back.”',
          warmth: -1,
          sequel: '“That must be restful,” says {name}, from a little further away.',
        },
        {
          text: 'Tell {them} what you have never told anybody',
          warmth: 2,
          sequel:
            'It is easier with both of you facing forward. {name} asks only one thing: where it was, and whether you would show the place some day.',
        },
        {
          text: '“A kind of biscuit. I am serious.”',
          warmth: 1,
          sequel: '{name} remembers them too, with the jam. You observe a short silence.',
        },
      ],
    },
    {
      narrative:
        'At the observatory the driver winds the sign round to blank, and switches off the lights. The whole city lies below, with the line you came by running through it like a seam.\n\nNobody has thought about how to get back down.',
      line: 'Well, that is that. I never know what to do when something is over.',
      answers: [
        {
          text: '“We walk down, and that can be our line.”',
          warmth: 2,
          sequel:
            '{name} looks at the long road, and then at you. “Calling at all stops?” All of them.',
        },
        {
          text: 'Take a picture of {them} with the tram',
          warmth: 1,
          sequel: 'It comes out dark and blurred, and {name} wants it anyway.',
        },
        {
          text: '“You get over it. Is there a taxi rank?”',
          warmth: -1,
          sequel: 'There is. {name} points it out to you.',
        },
      ],
    },
  ],
  endings: {
    success: {
      narrative:
        'You follow the rails down the hill, one on each, holding hands across the gap. By the harbour the sky is turning grey, and the first bus goes by, empty.',
      line: 'I thought that tonight would be about something ending.',
      synopsis:
        'You saw off the tram of {name}’s childhood, and walked the whole line home together.',
    },
    neutral: {
      narrative:
        'The driver gives you both a lift down in his own small car, and talks all the way.',
      line: 'Thank you for coming. It was better with somebody there.',
      synopsis: 'You kept {name} company on a last ride, and it was better than going alone.',
    },
    failed: {
      narrative: '{name} sits down on the step of the dark tram, and does not move over.',
      line: 'You go on. I think that I will see it off alone after all.',
      synopsis: 'It mattered to {name}, and to you it was a tram.',
    },
  },
};
