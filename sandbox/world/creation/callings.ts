/*
 * Lists the trades that a character can have, each with the words that point to it, the scene and
 * clothes it is painted in, and what the interviewer says of it. It is data alone: imagineLook
 * takes the home, top, layer and genre of a calling, and the interview takes its remark. A new
 * trade is one more entry, as long as its home, garments and genre are ones that the types know.
 */
import type { CategoryKey } from '../categories';
import type { Look } from '../pictures/looks';

/** What somebody does with their days, and so where and in what they are painted. */
export interface Calling {
  /**
   * Lower case, with one space between. No word stands under two callings, so a word found leads
   * to one trade.
   */
  words: string;
  work: string;
  /**
   * Seen in every second take, and in all of them when the genre is fantasy: a baker is at the
   * bakery in takes 0 and 2, a witch in the valley throughout.
   */
  home: Look['home'];
  /**
   * Only the kind of garment. Its colour comes from the palette of the take, so the same trade can
   * appear in different colours.
   */
  top: Look['workwear']['top'][0];
  /**
   * Left out for the astronomer and the athlete, who are then painted in the top alone, unless a
   * detail such as a leather jacket adds a layer.
   */
  layer?: NonNullable<Look['workwear']['layer']>[0];
  genre: CategoryKey;
  /**
   * Said in answer to the player, and it goes before any remark on temperament or looks in the
   * same answer.
   */
  remark: string;
}

/**
 * Kept out of CALLINGS but complete in itself, so it can be painted like any trade. Its genre is
 * romantic, so odd takes leave the café.
 */
export const DRIFTER: Calling = {
  words: '',
  work: 'Regular at the corner café',
  home: 'cafe',
  top: 'crew',
  layer: 'cardigan',
  genre: 'romantic',
  remark: 'I shall give them a table by the window and let people wonder.',
};

export const CALLINGS: Calling[] = [
  {
    words: 'baker bakery bake baking pastry',
    work: 'Baker',
    home: 'bakery',
    top: 'stripes',
    layer: 'apron',
    genre: 'romantic',
    remark: 'Up at four and smelling of cinnamon. You have thought this through.',
  },
  {
    words: 'chef cook cooking restaurant',
    work: 'Cook',
    home: 'noodleBar',
    top: 'crew',
    layer: 'apron',
    genre: 'romantic',
    remark: 'A cook. You will never be allowed to salt anything again.',
  },
  {
    words: 'musician singer pianist guitarist band jazz music',
    work: 'Musician',
    home: 'jazzClub',
    top: 'shirt',
    layer: 'blazer',
    genre: 'romantic',
    remark: 'A musician. You do know that you will end up in a song.',
  },
  {
    words: 'writer poet novelist librarian bookshop book professor',
    work: 'Keeper of too many books',
    home: 'library',
    top: 'polo-neck',
    layer: 'cardigan',
    genre: 'mysterious',
    remark: 'Bookish. I shall reinforce the shelves.',
  },
  {
    words: 'doctor nurse paramedic firefighter medic surgeon',
    work: 'First on the scene',
    home: 'ambulance',
    top: 'crew',
    layer: 'uniform',
    genre: 'active-duty',
    remark: 'Steady hands, terrible hours. A classic.',
  },
  {
    words: 'pilot soldier captain',
    work: 'Pilot',
    home: 'helipad',
    top: 'crew',
    layer: 'uniform',
    genre: 'active-duty',
    remark: 'A uniform. I make no judgement; I only take notes.',
  },
  {
    words: 'mechanic biker motorcycle racer',
    work: 'Mechanic',
    home: 'garage',
    top: 'crew',
    layer: 'biker',
    genre: 'chaotic-energy',
    remark: 'Oil under the nails and opinions about your brakes.',
  },
  {
    words: 'astronomer scientist physicist stargazer',
    work: 'Astronomer',
    home: 'observatory',
    top: 'knit',
    genre: 'mysterious',
    remark: 'Awake all night for professional reasons. How convenient.',
  },
  {
    words: 'artist painter gardener florist botanist plant',
    work: 'Painter of growing things',
    home: 'glasshouse',
    top: 'shirt',
    layer: 'apron',
    genre: 'romantic',
    remark: 'There will be a jar of something on every windowsill.',
  },
  {
    words: 'athlete runner climber surfer swimmer boxer coach',
    work: 'Athlete',
    home: 'cliff',
    top: 'singlet',
    genre: 'athlete',
    remark: 'They will call it a short walk. Bring water.',
  },
  {
    words: 'sailor pirate lighthouse sea diver',
    work: 'Sailor, between voyages',
    home: 'lighthouse',
    top: 'stripes',
    layer: 'blazer',
    genre: 'mysterious',
    remark: 'Salt in the hair, and a story for every knot.',
  },
  {
    words: 'prince princess heir heiress ceo billionaire lawyer duke',
    work: 'Heir to rather a lot',
    home: 'ballroom',
    top: 'shirt',
    layer: 'blazer',
    genre: 'high-society',
    remark: 'Money, too. Well, as long as we are ordering.',
  },
  {
    words: 'witch wizard elf vampire knight mage dragon sorceress',
    work: 'Not from around here',
    home: 'valley',
    top: 'wrap',
    layer: 'cloak',
    genre: 'fantasy',
    remark: 'Not strictly of this world. The paperwork is the same.',
  },
];
