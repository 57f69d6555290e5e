import type { Endpoints } from '../http/endpoints';
import { auth } from './auth';
import { health } from './health';
import { onboarding } from './onboarding';
import { personas } from './personas';
import { users } from './users';

/** Every group of endpoints. A new one is a file beside these and a line here. */
export const endpoints: Endpoints[] = [health, auth, users, onboarding, personas];
