import type { Id } from '@/api/types';

export const personaKeys = {
  /** One key for a persona, whether its id came as a text or as a number. */
  persona: (personaId: Id | null) => ['persona', personaId && String(personaId)] as const,
  list: ['personas'] as const,
  account: ['account'] as const,
  datingState: (personaId?: Id | null) => ['datingState', personaId] as const,
  personality: (personaId: Id | null | undefined, language: string) =>
    ['personality', personaId, language] as const,
  insight: (personaId: Id) => ['personaInsight', personaId] as const,
};
