import type { Uuid } from './uuid';

export const uuid: Uuid = { random: () => crypto.randomUUID() };
