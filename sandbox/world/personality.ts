/*
 * Builds a player's profile from three sources: xp decides which sections are open, the number of
 * messages sent decides whether the archetype is revealed, and the trait values pick the texts.
 * The profile is put together anew on each call. The one record kept here is the last look, which
 * decides whether there is unseen content; personalityOf does not reset it, so markProfileSeen has
 * to be called for that.
 */
import type {
  PersonaInsight,
  PersonalityProfile,
  TraitScore,
  VibeSection,
  VibeSectionKey,
} from '@/personas/types';

import { ARCHETYPES } from './archetypes';
import type { Trait } from './characters';
import { levelAt } from './levels';
import { matchesOf } from './matches';
import type { Player } from './players';
import { perPlayer } from './players';
import { AT_FIRST, traitOf, TRAITS } from './traits';

/**
 * The key order also sets the order of the sections and of the locked levels in the profile.
 */
const SECTION_LEVELS: Record<VibeSectionKey, number> = {
  core_identity: 1,
  how_you_connect: 5,
  shadow_side: 10,
  evolution: 15,
  dating_philosophy: 25,
};

/** The level at which the player last looked at their profile. */
const lastLook = perPlayer((player) => ({ level: levelAt(player.xp), isOutdated: false }));

/**
 * Changes the record in place, so it relies on perPlayer handing back the same object for the same
 * player.
 */
export function markProfileSeen(player: Player): void {
  Object.assign(lastLook(player), { level: levelAt(player.xp), isOutdated: false });
}

export function rewriteProfile(player: Player): void {
  lastLook(player).isOutdated = true;
}

/**
 * A section counts as new when its level lies above the last look but not above the present level:
 * seen at 4 and now at 5, how_you_connect is new; seen at 5 and now at 9, nothing is.
 */
export const hasUnseenProfileContent = (player: Player) =>
  lastLook(player).isOutdated ||
  Object.values(SECTION_LEVELS).some(
    (level) => lastLook(player).level < level && level <= levelAt(player.xp),
  );

const saidBy = (player: Player) =>
  matchesOf(player).flatMap(({ messages }) => messages.filter((m) => m.sender_type === 'user'));

/** The strongest first. */
function ranked(player: Player): [Trait, Trait, ...Trait[]] {
  // Equal traits keep their order in TRAITS, as the sort is stable. toSorted leaves TRAITS itself
  // alone, whose order scoreOf counts on.
  const [first, second, ...rest] = TRAITS.toSorted(
    (a, b) => traitOf(player, b) - traitOf(player, a),
  );
  return [first!, second!, ...rest];
}

function scoreOf(player: Player, trait: Trait, messages: number): TraitScore {
  const value = traitOf(player, trait);
  return {
    display_name: ARCHETYPES[trait].trait,
    value,
    level: value < 35 ? 'low' : value < 65 ? 'mid' : 'high',
    // Each of the first messages settles one more trait.
    is_calculating: messages <= TRAITS.indexOf(trait),
  };
}

function sectionsOf(player: Player): Record<VibeSectionKey, Omit<VibeSection, 'unlocked'>> {
  const order = ranked(player);
  const [first, second] = [ARCHETYPES[order[0]], ARCHETYPES[order[1]]];
  const last = ARCHETYPES[order.at(-1)!];
  const changed = order.filter((trait) => traitOf(player, trait) !== AT_FIRST);
  return {
    core_identity: { content: first.identity },
    how_you_connect: { content: `${first.connects} ${second.connects}` },
    shadow_side: { content: first.shadow },
    evolution: {
      content:
        changed.length > 0
          ? 'The people you let in have left their mark.'
          : 'You are still who you were when you came.',
      changes: changed.map((trait) => ({
        direction: traitOf(player, trait) > AT_FIRST ? 'up' : 'down',
        trait: ARCHETYPES[trait].trait,
        from: AT_FIRST,
        to: traitOf(player, trait),
      })),
    },
    dating_philosophy: {
      content: first.tagline,
      mantra: first.tagline,
      values: [first.value, second.value],
      needs: `Somebody who brings ${last.gift}.`,
      offers: `You bring ${first.gift}.`,
      struggles: second.shadow,
    },
  };
}

export function personalityOf(player: Player): PersonalityProfile {
  const said = saidBy(player);
  // The same bound as in scoreOf: the last trait settles with message number TRAITS.length, so the
  // archetype is revealed just when no trait is calculating any more.
  const isEarly = said.length < TRAITS.length;
  const level = levelAt(player.xp);
  const { icon, name, tagline } = ARCHETYPES[ranked(player)[0]];
  const texts = sectionsOf(player);
  const section = (key: VibeSectionKey): VibeSection => {
    if (level < SECTION_LEVELS[key]) return { unlocked: false, content: '' };
    // Early on, an open section is empty and lacks extras such as mantra or changes.
    return { unlocked: true, ...(isEarly ? { content: '' } : texts[key]) };
  };
  const score = (trait: Trait) => scoreOf(player, trait, said.length);
  // The timestamps come match by match, so they are sorted, as text, to find the latest.
  return {
    archetype: isEarly
      ? {
          icon: '🔮',
          name: 'The Newcomer',
          tagline: 'Every story starts with a hello.',
          is_revealed: false,
        }
      : { icon, name, tagline, is_revealed: true },
    data_collection_status: { is_early_stage: isEarly },
    last_updated: {
      timestamp:
        said
          .map(({ timestamp }) => timestamp)
          .sort()
          .at(-1) ?? '',
    },
    traits: eachOf(TRAITS, score),
    sections: eachOf(Object.keys(SECTION_LEVELS) as VibeSectionKey[], section),
    locked_sections: Object.values(SECTION_LEVELS)
      .filter((unlock_level) => level < unlock_level)
      .map((unlock_level) => ({ unlock_level })),
  };
}

export function insightOf(player: Player): PersonaInsight {
  const { icon, trait, connects } = ARCHETYPES[ranked(player)[0]];
  return { icon, title: `Your strong suit: ${trait}`, content: connects };
}

const eachOf = <Key extends string, Value>(keys: Key[], valueOf: (key: Key) => Value) =>
  Object.fromEntries(keys.map((key) => [key, valueOf(key)])) as Record<Key, Value>;
