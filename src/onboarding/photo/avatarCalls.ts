/*
 * Sends a persona's avatar to the server or deletes it there, each time with the stored access
 * token. Both calls throw when there is no token or the server refuses, so a normal return means
 * success.
 */
import { apiFetch } from '@/api/apiFetch';
import { CONFIG } from '@/api/config';
import { appendFetchFile } from '@/api/multipart';
import { StorageService } from '@/api/storage';
import type { PickedImage } from '@/ui/useImagePicker';

const addressOf = (personaId: number) => `${CONFIG.API_BASE_URL}/api/personas/${personaId}/avatar`;

/**
 * Runs before the request is built, so without a token nothing is sent.
 */
async function authorization() {
  const auth = await StorageService.getAuth();
  if (!auth?.access_token) throw new Error('Not authenticated');
  return { Authorization: `Bearer ${auth.access_token}` };
}

/** Resolves with what the server has to say to the user, if anything. */
export async function uploadAvatar(
  personaId: number,
  { uri, fileName, mimeType }: PickedImage,
): Promise<string | undefined> {
  const headers = await authorization();
  const body = new FormData();
  await appendFetchFile(body, 'file', { uri, name: fileName, type: mimeType });
  // The headers leave out Content-Type on purpose: fetch has to set it, since it must name the
  // multipart boundary that fetch itself chooses.
  const response = await fetch(addressOf(personaId), { method: 'POST', headers, body });
  if (!response.ok) throw new Error(`The upload was answered with ${response.status}`);
  // A body that isn't JSON makes this throw even with status 200; a JSON null passes and gives
  // undefined.
  const reply = (await response.json()) as { message?: string } | null;
  return reply?.message;
}

export async function deleteAvatar(personaId: number): Promise<void> {
  const headers = await authorization();
  const response = await apiFetch(addressOf(personaId), { method: 'DELETE', headers });
  // One that isn't there is as good as removed.
  if (!response.ok && response.status !== 404) {
    throw new Error(`The removal was answered with ${response.status}`);
  }
}
