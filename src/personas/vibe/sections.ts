import type { VibeSection, VibeSectionKey } from '../types';

export const VIBE_SECTIONS = [
  { key: 'core_identity', title: 'persona.sectionWhoYouAre', level: 1 },
  { key: 'how_you_connect', title: 'persona.sectionHowYouConnect', level: 5 },
  { key: 'shadow_side', title: 'persona.sectionShadowSide', level: 10 },
  { key: 'evolution', title: 'persona.sectionEvolved', level: 15 },
  { key: 'dating_philosophy', title: 'persona.sectionPhilosophy', level: 25 },
] as const;

/** Null for a section that isn't shown. */
export function sectionText(key: VibeSectionKey, section?: VibeSection | null): string | null {
  if (!section?.unlocked || !section.content) return null;
  if (key === 'dating_philosophy') return philosophy(section) || section.content;
  if (key !== 'evolution' || !section.changes?.length) return section.content;
  const lines = section.changes.map(
    ({ direction, trait, from, to }) =>
      `${direction === 'up' ? '⬆' : '⬇'} ${trait}: ${from} → ${to}`,
  );
  return [section.content, '', ...lines].join('\n');
}

function philosophy({ mantra, values, needs, offers, struggles }: VibeSection): string {
  const under = (heading: string, text?: string | null) => text && `\n\n${heading}\n${text}`;
  return [
    mantra && `"${mantra}"`,
    under('Core values you prioritize:', values?.map((value) => `• ${value}`).join('\n')),
    under('What you need from a partner:', needs),
    under('What you offer:', offers),
    under('Where you might struggle:', struggles),
  ]
    .filter(Boolean)
    .join('\n');
}
