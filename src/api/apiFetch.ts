import { failover } from './failover';

/**
 * The platform's fetch on the active origin, for sign-in and photo uploads.
 * It adds no token, no headers and no time-out, and hands out a reply of any status.
 */
export async function apiFetch(
  url: string,
  options?: RequestInit,
  origins = failover,
): Promise<Response> {
  try {
    return await fetch(origins.resolveApiUrl(url), options);
  } catch (failure) {
    if (!(await origins.reportApiFailure(failure, true))) throw failure;
    return fetch(origins.resolveApiUrl(url), options);
  }
}
