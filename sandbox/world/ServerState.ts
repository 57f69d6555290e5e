import type { StartupNotice } from '@/app/types';

import type { MediaOutcome } from './chat/media';
import type { CreationOutcome } from './creation/types';
import type { DatePace } from './dates/types';

/** How the server behaves as a whole. The controls change it. */
export interface ServerState {
  /** In maintenance every answer is a 503; an unreachable server breaks the connection. */
  mode: 'up' | 'maintenance' | 'unreachable';
  delay_ms: number;
  /** Older apps are told to update. */
  minimum_version: string | null;
  update_message: string;
  launched_languages: string[];
  startup_notices: StartupNotice[];
  /** Whether messages cost energy. */
  user_energy_enabled: boolean;
  /** How photos and voice notes that are paid for from now on will end. */
  media_outcome: MediaOutcome;
  date_pace: DatePace;
  creation_outcome: CreationOutcome;
}

export const normalState = (): ServerState => ({
  mode: 'up',
  delay_ms: 0,
  minimum_version: null,
  update_message: 'This version is too old to play. Please update to continue.',
  launched_languages: 'en fr de es-ES es-419 pt-PT pt-BR ja zh-Hans zh-Hant ko ar'.split(' '),
  startup_notices: [],
  user_energy_enabled: true,
  media_outcome: 'ready',
  date_pace: 'mixed',
  creation_outcome: 'ready',
});
