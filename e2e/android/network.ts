import { readFileSync } from 'node:fs';
import { gzipSync } from 'node:zlib';

import type { Device } from './Device';
import type { NativeModule } from './realm';

type HeaderList = [name: string, value: string][];

interface Part {
  headers: HeaderList;
  string?: string;
  uri?: string;
}

interface Payload {
  string?: string;
  base64?: string;
  formData?: Part[];
}

export const photo = readFileSync('e2e/photo.jpg');

const BOUNDARY = 'boundary';

function partOf({ headers, string, uri }: Part): Buffer {
  const names = Array.from(headers, ([name]) => name.toLowerCase());
  if (string === undefined && !uri) throw new Error('Unrecognized FormData part.');
  if (string === undefined && !names.includes('content-type'))
    throw new Error('Binary FormData part needs a content-type header.');
  const lines = Array.from(headers, ([name, value]) => `${name}: ${value}\r\n`).join('');
  const content = string === undefined ? photo : Buffer.from(string);
  return Buffer.concat([
    Buffer.from(`--${BOUNDARY}\r\n${lines}\r\n`),
    content,
    Buffer.from('\r\n'),
  ]);
}

/** Refuses and changes what NetworkingModule.kt refuses and changes. */
function bodyOf(headers: Headers, { string, base64, formData }: Payload) {
  // Of a body that is no text, it takes the mark away.
  if (string === undefined) headers.delete('content-encoding');
  if (formData) {
    const type = headers.get('content-type') ?? 'multipart/form-data';
    if (!type.startsWith('multipart/')) throw new Error(`multipart != ${type}`);
    headers.set('content-type', `${type}; boundary=${BOUNDARY}`);
    return Buffer.concat([...Array.from(formData, partOf), Buffer.from(`--${BOUNDARY}--\r\n`)]);
  }
  if (string === undefined && base64 === undefined) return undefined;
  if (!headers.has('content-type'))
    throw new Error('Payload is set but no content-type header specified');
  if (string === undefined) return Buffer.from(base64!, 'base64');
  return headers.get('content-encoding') === 'gzip' ? gzipSync(string) : Buffer.from(string);
}

/** React Native's own transport, under XMLHttpRequest. */
export function networking(device: Device): NativeModule {
  const underWay = new Map<number, AbortController>();

  async function send(
    method: string,
    url: string,
    id: number,
    list: HeaderList,
    payload: Payload,
  ): Promise<void> {
    const abort = new AbortController();
    underWay.set(id, abort);
    const headers = new Headers(Object.fromEntries(list));
    try {
      const body = method === 'GET' ? undefined : bodyOf(headers, payload);
      const reply = await fetch(url, { method, headers, body, signal: abort.signal });
      const text = await reply.text();
      const replyHeaders = Object.fromEntries(reply.headers);
      device.emit('didReceiveNetworkResponse', [id, reply.status, replyHeaders, url]);
      device.emit('didReceiveNetworkData', [id, text]);
      device.emit('didCompleteNetworkResponse', [id, null]);
    } catch (error) {
      device.emit('didCompleteNetworkResponse', [id, (error as Error).message]);
    } finally {
      underWay.delete(id);
    }
  }

  return {
    sendRequest: (...request: Parameters<typeof send>) => void send(...request),
    abortRequest: (id: number) => underWay.get(id)?.abort(),
    addListener() {},
    removeListeners() {},
  };
}
