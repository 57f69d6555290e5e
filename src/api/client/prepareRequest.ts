import type { InternalAxiosRequestConfig } from 'axios';

import { getCachedAppsFlyerUid } from '@/analytics/appsFlyerUid';
import { translator } from '@/i18n/translator';
import { device } from '@/platform/device';
import { gzip } from '@/platform/gzip';

import { CONFIG } from '../config';

import type { ClientSession } from './session.types';

const GZIP_METHODS = ['post', 'put', 'patch'];

/** Says who asks, and makes large bodies small. Runs again when a request is sent again. */
export async function prepareRequest(
  request: InternalAxiosRequestConfig,
  session: ClientSession,
): Promise<InternalAxiosRequestConfig> {
  const { headers, method = 'get' } = request;
  const token = await session.getValidAccessToken();
  if (token) headers.set('Authorization', `Bearer ${token}`);

  const common = {
    'X-App-Version': device.appVersion,
    'X-Platform': 'android',
    'X-Language': translator.language,
    'X-AF-UID': getCachedAppsFlyerUid(),
  };
  for (const [name, value] of Object.entries(common)) {
    if (value && !headers.has(name)) headers.set(name, value);
  }

  const mayCompress = GZIP_METHODS.includes(method) && !headers.has('Content-Encoding');
  const json = mayCompress ? jsonBody(request.data) : null;
  if (
    json &&
    utf8ByteLength(json) >= CONFIG.GZIP_REQUEST_MIN_BYTES &&
    (await session.allowsGzip())
  ) {
    headers.set('Content-Encoding', 'gzip');
    request.data = gzip.requestBody(json);
  }
  return request;
}

function jsonBody(data: unknown): string | null {
  if (typeof data === 'string') return data;
  if (typeof data !== 'object' || data === null || data instanceof FormData) return null;
  return JSON.stringify(data);
}

const utf8ByteLength = (text: string) => new TextEncoder().encode(text).length;
