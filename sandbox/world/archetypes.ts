/*
 * Holds ready-written text for each character trait, so that a player whose leading trait is known
 * can be described without any computation. Nothing here measures or ranks traits: a caller
 * arrives with a key such as `boldness` and reads the whole entry in one lookup. The keys come
 * from `Trait`, and the full `Record` makes the compiler reject a trait without an entry as well
 * as an entry without a trait. Every importer shares the same mutable object, so a change made to
 * an entry at run time shows everywhere.
 */
import type { Trait } from './characters';

/**
 * All nine fields are required, and each is a plain string, the emoji in `icon` included. The
 * field `trait` is a title for display, such as 'True Colors' under the key `authenticity`, so it
 * can't serve to look an entry up. `identity`, `connects` and `shadow` are whole sentences that
 * address the player as "you". `value` is one capitalised word, and `gift` a lower-case phrase
 * without a full stop.
 */
type Archetype = Record<
  'trait' | 'icon' | 'name' | 'tagline' | 'identity' | 'connects' | 'shadow' | 'value' | 'gift',
  string
>;

/** Who a player is, by their strongest trait. */
export const ARCHETYPES: Record<Trait, Archetype> = {
  authenticity: {
    trait: 'True Colors',
    icon: '💎',
    name: 'The Open Book',
    tagline: 'What you see is what stays.',
    identity:
      'You would sooner be turned down as yourself than adored as somebody else. People relax around you, because there is nothing to decode.',
    connects: 'You go first with the awkward truth, and that lets others tell theirs.',
    shadow:
      'Not everything true needs saying tonight. Sometimes you call it honesty when it is impatience.',
    value: 'Honesty',
    gift: 'plain words and no games',
  },
  boldness: {
    trait: 'First Move',
    icon: '⚡',
    name: 'The Trailblazer',
    tagline: 'Somebody has to say it first.',
    identity:
      'You ask while others are still drafting the question. A no costs you an evening; never knowing would cost you more.',
    connects: 'You turn "some day" into Thursday at eight.',
    shadow: 'You take a pause for a refusal, and are gone before slower hearts have caught up.',
    value: 'Courage',
    gift: 'the nerve to begin',
  },
  depth: {
    trait: 'Soul Dive',
    icon: '🌊',
    name: 'The Deep Diver',
    tagline: 'Skip the weather. Tell me the storm.',
    identity:
      'Small talk is a doorway to you, never the room. You remember what people said when they thought nobody was listening.',
    connects: 'You ask the second question, the one that most people leave out.',
    shadow:
      'You can read a whole novel into a short reply. Some things are only as deep as they look.',
    value: 'Meaning',
    gift: 'the kind of attention that misses nothing',
  },
  warmth: {
    trait: 'Safe Harbor',
    icon: '💗',
    name: 'The Hearth Keeper',
    tagline: 'Come in, it is warm here.',
    identity:
      'You notice who is tired before they do. People come to you with their worst days, and leave with their shoulders lower.',
    connects: 'You show love in small, practical things, and you never keep count.',
    shadow: 'You look after everybody so well that nobody thinks to ask how you are.',
    value: 'Kindness',
    gift: 'a soft place to land',
  },
  steadiness: {
    trait: 'Anchor',
    icon: '🎈',
    name: 'The Lighthouse',
    tagline: 'Same place, every night.',
    identity:
      'You do what you said you would, and you are still there when the novelty has worn off. That is rarer than you think.',
    connects: 'You win people slowly, by turning up again.',
    shadow: 'You stay out of loyalty to things that ended a while ago.',
    value: 'Loyalty',
    gift: 'calm when everything else moves',
  },
  spark: {
    trait: 'Magic',
    icon: '✨',
    name: 'The Firestarter',
    tagline: 'Why walk when we could dance?',
    identity:
      'An errand with you turns into a story. You flirt the way other people breathe, and you make them funnier than they knew they were.',
    connects: 'You tease, you play, and somewhere in the laughing it turns serious.',
    shadow:
      'When things go quiet you fear that they are over, and you make a joke where a feeling should go.',
    value: 'Playfulness',
    gift: 'mischief on an ordinary Tuesday',
  },
};
