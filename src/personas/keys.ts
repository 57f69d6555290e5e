import type { Id } from '@/api/types';

export const personaKeys = {
  persona: (personaId: Id | null) => ['persona', personaId] as const,
  list: ['personas'] as const,
  account: ['account'] as const,
};
