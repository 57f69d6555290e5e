import { apiFetch } from '@/api/apiFetch';
import { APIService } from '@/api/apiService';
import { CONFIG } from '@/api/config';
import { asFailure, isUnauthorized } from '@/api/failures';
import { appendFetchFile } from '@/api/multipart';
import { TokenRefreshService } from '@/api/tokenRefresh';
import type { Id } from '@/api/types';
import type { PickedImage } from '@/ui/useImagePicker';

async function send(personaId: Id, request: RequestInit): Promise<Response> {
  const session = APIService.sessionSignal;
  const sendWith = (token: string) =>
    apiFetch(`${CONFIG.API_BASE_URL}/api/personas/${personaId}/avatar`, {
      ...request,
      headers: { Authorization: `Bearer ${token}` },
    });
  const token = await TokenRefreshService.getBestAccessToken();
  if (!token) throw new Error('Not authenticated');
  const response = await sendWith(token);
  if (!isUnauthorized(response) || session.aborted) return response;
  // A device whose clock is behind takes an expired token for a good one.
  const renewed = await TokenRefreshService.refreshToken().catch(() => null);
  return renewed ? sendWith(renewed.access_token) : response;
}

/** Resolves with what the server has to say to the user, if anything. A refusal tells its reason. */
export async function uploadAvatar(
  personaId: Id,
  { uri, fileName, mimeType }: PickedImage,
): Promise<string | undefined> {
  const body = new FormData();
  await appendFetchFile(body, 'file', { uri, name: fileName, type: mimeType });
  const response = await send(personaId, { method: 'POST', body });
  if (!response.ok) {
    const { detail } = asFailure(await response.json().catch(() => null));
    throw new Error((typeof detail === 'string' && detail) || 'Upload failed');
  }
  const reply = (await response.json()) as { message?: string } | null;
  return reply?.message;
}

export async function deleteAvatar(personaId: Id): Promise<void> {
  const response = await send(personaId, { method: 'DELETE' });
  // One that isn't there is as good as removed.
  if (!response.ok && response.status !== 404) {
    throw new Error(`The removal was answered with ${response.status}`);
  }
}
