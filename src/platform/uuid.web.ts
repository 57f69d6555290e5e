import type { Uuid } from './uuid.types';

export const uuid: Uuid = { random: () => crypto.randomUUID() };
