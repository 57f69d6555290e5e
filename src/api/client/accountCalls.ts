import type {
  DatingPersonaState,
  NewPersona,
  Persona,
  PersonaInsight,
  PersonalityProfile,
  PersonaUpdate,
} from '@/personas/types';

import { API_ENDPOINTS } from '../endpoints';
import { StorageService } from '../storage';
import type { Id, AuthResponse, UserAccount } from '../types';

import type { ApiClient } from './apiClient';

const { USERS, PERSONAS } = API_ENDPOINTS;

interface PersonaActivation extends AuthResponse {
  persona_id: Id;
}

/** The signed-in user and their personas. */
export const accountCalls = (client: ApiClient) => ({
  getCurrentUser: () => client.get<UserAccount>(USERS.ME),
  updateProfile: (fields: Partial<UserAccount>) => client.patch<UserAccount>(USERS.ME, fields),
  deleteAccount: () => client.delete<void>(USERS.ME),
  getFeatureCredits: () => client.get<unknown>(USERS.FEATURE_CREDITS),

  getPersonas: () => client.get<{ personas: Persona[] }>(PERSONAS.LIST),
  getPersona: (personaId: Id) => client.get<Persona>(PERSONAS.BY_ID(personaId)),
  createPersona: (form: NewPersona) => client.post<Persona>(PERSONAS.CREATE, form),
  updatePersona: (personaId: Id, fields: PersonaUpdate) =>
    client.post<Persona>(PERSONAS.UPDATE(personaId), fields),
  getDatingPersonaState: (personaId: Id) =>
    client.get<DatingPersonaState>(PERSONAS.DATING_STATE(personaId)),
  getPersonaRadarChart: (personaId: Id) => client.get<unknown>(PERSONAS.RADAR_CHART(personaId)),
  getPersonaInsight: (personaId: Id) => client.get<PersonaInsight>(PERSONAS.INSIGHT(personaId)),
  sharePersona: (personaId: Id) => client.post<unknown>(PERSONAS.SHARE(personaId)),
  getPersonalityProfile: (personaId: Id) =>
    client.get<PersonalityProfile>(PERSONAS.PERSONALITY_PROFILE(personaId)),

  /** The session's tokens name the active persona, so the server sends new ones. */
  async activatePersona(personaId: Id): Promise<PersonaActivation> {
    const refreshToken = await StorageService.getRefreshToken();
    if (!refreshToken) throw new Error('No refresh token available');
    const reply = await client.post<PersonaActivation>(PERSONAS.ACTIVATE(personaId), {
      refresh_token: refreshToken,
    });
    const { access_token, refresh_token, token_type, expires_at, expires_in, persona_id } = reply;
    await StorageService.updateTokens({
      access_token,
      refresh_token,
      token_type,
      expires_at,
      expires_in,
      active_persona_id: persona_id,
    });
    return reply;
  },
});
