import { apiFetch } from '@/api/apiFetch';
import { CONFIG } from '@/api/config';
import { asFailure } from '@/api/failures';
import { appendFetchFile } from '@/api/multipart';
import { TokenRefreshService } from '@/api/tokenRefresh';
import type { Id } from '@/api/types';
import type { PickedImage } from '@/ui/useImagePicker';

const addressOf = (personaId: Id) => `${CONFIG.API_BASE_URL}/api/personas/${personaId}/avatar`;

async function authorization() {
  const token = await TokenRefreshService.getBestAccessToken();
  if (!token) throw new Error('Not authenticated');
  return { Authorization: `Bearer ${token}` };
}

/** Resolves with what the server has to say to the user, if anything. A refusal tells its reason. */
export async function uploadAvatar(
  personaId: Id,
  { uri, fileName, mimeType }: PickedImage,
): Promise<string | undefined> {
  const headers = await authorization();
  const body = new FormData();
  await appendFetchFile(body, 'file', { uri, name: fileName, type: mimeType });
  const response = await apiFetch(addressOf(personaId), { method: 'POST', headers, body });
  if (!response.ok) {
    const { detail } = asFailure(await response.json().catch(() => null));
    throw new Error((typeof detail === 'string' && detail) || 'Upload failed');
  }
  const reply = (await response.json()) as { message?: string } | null;
  return reply?.message;
}

export async function deleteAvatar(personaId: Id): Promise<void> {
  const headers = await authorization();
  const response = await apiFetch(addressOf(personaId), { method: 'DELETE', headers });
  // One that isn't there is as good as removed.
  if (!response.ok && response.status !== 404) {
    throw new Error(`The removal was answered with ${response.status}`);
  }
}
