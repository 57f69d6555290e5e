import { settings } from '@/platform/settings';

export const sandboxOrigin = new URL(settings.apiBaseUrl || 'http://localhost:8000').origin;

/** Asks the local server that plays the part of the services a browser lacks. */
export async function askSandbox<Reply>(path: string, body?: object): Promise<Reply> {
  const response = await fetch(sandboxOrigin + path, {
    method: body ? 'POST' : 'GET',
    headers: { 'Content-Type': 'application/json' },
    body: body && JSON.stringify(body),
  });
  if (!response.ok) throw new Error(`The sandbox answered ${response.status}`);
  return response.json();
}
