import { randomUUID } from 'expo-crypto';

import type { Uuid } from './uuid.types';

export const uuid: Uuid = { random: randomUUID };
