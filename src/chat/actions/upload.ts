import { apiFetch } from '@/api/apiFetch';
import { APIService } from '@/api/apiService';
import { CONFIG } from '@/api/config';
import { asFailure, isUnauthorized } from '@/api/failures';
import { appendFetchFile } from '@/api/multipart';
import { TokenRefreshService } from '@/api/tokenRefresh';
import { withTimeLimit } from '@/core/timeLimit';
import type { PickedImage } from '@/ui/useImagePicker';

interface Upload {
  url: string;
  field: string;
  photo: PickedImage;
  caption: string;
  key: string;
  /** What a refusal says, where the server's own words don't do. */
  textByStatus?: Record<number, string>;
  fallback: string;
}

/** Resolves with the body of a success. Rejects with a text for the user, and the status if any. */
export async function upload<Reply>(request: Upload): Promise<Reply> {
  const { photo, caption, textByStatus, fallback } = request;
  const session = APIService.sessionSignal;
  const token = await TokenRefreshService.getBestAccessToken();
  if (!token) throw new Error('Not authenticated');

  const form = new FormData();
  const file = { uri: photo.uri, name: photo.fileName, type: photo.mimeType };
  await appendFetchFile(form, request.field, file);
  if (caption) form.append('caption', caption);

  let reply = await post(request, form, token, session);
  if (isUnauthorized(reply)) {
    const { access_token } = await TokenRefreshService.refreshToken();
    reply = await post(request, form, access_token, session);
  }

  const { ok, status, body } = reply;
  // A success that can't be read is a reply that got lost, and so it has no status.
  if (ok && !body) throw new Error(fallback);
  if (ok) return body as Reply;
  const { detail } = asFailure(body);
  const text = textByStatus?.[status] ?? (typeof detail === 'string' ? detail : '');
  throw Object.assign(new Error(text || fallback), { status });
}

function post({ url, key }: Upload, form: FormData, token: string, session: AbortSignal) {
  return withTimeLimit(CONFIG.API_TIMEOUT_LONG, async (timeIsUp) => {
    try {
      const response = await apiFetch(url, {
        method: 'POST',
        headers: { Authorization: `Bearer ${token}`, 'X-Idempotency-Key': key },
        body: form,
        signal: AbortSignal.any([session, timeIsUp]),
      });
      const body: unknown = await response.json().catch(() => null);
      return { ok: response.ok, status: response.status, body };
    } catch (error) {
      // To the user a time-out is trouble with the connection, which fetch tells by a TypeError.
      throw timeIsUp.aborted ? new TypeError('The upload timed out') : error;
    }
  });
}
