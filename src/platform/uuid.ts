import { randomUUID } from 'expo-crypto';

export interface Uuid {
  random(): string;
}

export const uuid: Uuid = { random: randomUUID };
