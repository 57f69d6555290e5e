import { readFile } from 'node:fs/promises';

import type { FastifyInstance, InjectOptions } from 'fastify';

import type { AuthResponse } from '@/api/types';

import type { Records } from '../sandbox/controls/records';
import { buildServer } from '../sandbox/server';
import type { FailedCall } from '../sandbox/world/BadNetwork';
import type { PlannedReply } from '../sandbox/world/PlannedReplies';
import type { ServerState } from '../sandbox/world/ServerState';
import type { LoggedRequest, Report } from '../sandbox/world/World';

/** A server of its own for one journey, and its switches. */
export class Sandbox {
  private constructor(
    private readonly server: FastifyInstance,
    readonly origin: string,
  ) {}

  /** With `photos`, one photograph takes the place of every drawn picture. */
  static async start({ photos = false } = {}): Promise<Sandbox> {
    const server = buildServer({ webFolder: 'dist/web' });
    if (photos) {
      const photo = await readFile('e2e/photo.jpg');
      server.addHook('onSend', async (_request, reply, payload) => {
        if (!String(reply.getHeader('content-type')).startsWith('image/svg')) return payload;
        reply.type('image/jpeg').header('content-length', photo.length);
        return photo;
      });
    }
    return new Sandbox(server, await server.listen({ host: '127.0.0.1', port: 0 }));
  }

  stop(): Promise<void> {
    return this.server.close();
  }

  set(state: Partial<ServerState>): Promise<unknown> {
    return this.ask('PATCH', '/sandbox/server', state);
  }

  /** Takes the place of the next real reply on its path. */
  plan(reply: Pick<PlannedReply, 'path'> & Partial<PlannedReply>): Promise<unknown> {
    return this.ask('POST', '/sandbox/replies', reply);
  }

  moveClock(seconds: number): Promise<unknown> {
    return this.ask('POST', '/sandbox/clock', { advance_seconds: seconds });
  }

  /** The account lives on. The app finds out when its access token has expired. */
  endSessions(email: string): Promise<unknown> {
    return this.ask('DELETE', `/sandbox/players/${email}/sessions`);
  }

  /** The app's next call is refused for good. */
  async revokeSessions(email: string): Promise<void> {
    await this.endSessions(email);
    await this.moveClock(31 * 60);
  }

  /** All that the server knows of a player. */
  player(email: string): Promise<object> {
    return this.ask('GET', `/sandbox/players/${email}`);
  }

  /** What a player has done: their ledger, swipes, talks, dates and drafts. */
  records(email: string): Promise<Records> {
    return this.ask('GET', `/sandbox/players/${email}/records`);
  }

  /** What the bad network has done so far. */
  async failures(): Promise<FailedCall[]> {
    return (await this.ask<{ failures: FailedCall[] }>('GET', '/sandbox/failures')).failures;
  }

  changePlayer(email: string, changes: { gems?: number; xp?: number }): Promise<unknown> {
    return this.ask('PATCH', `/sandbox/players/${email}`, changes);
  }

  removePersonas(email: string): Promise<unknown> {
    return this.ask('DELETE', `/sandbox/players/${email}/personas`);
  }

  /** The likes that are left, and what comes of the next. Tells whom the player would be dealt. */
  changeDeck(email: string, changes: object): Promise<{ deck: string[]; likes: number }> {
    return this.ask('PATCH', `/sandbox/players/${email}/deck`, changes);
  }

  /** Stamina, XP, strain or the length of the history. */
  changeMatch(email: string, character: string, changes: object): Promise<unknown> {
    return this.ask('PATCH', `/sandbox/players/${email}/matches/${character}`, changes);
  }

  /** The character writes unasked. */
  letWrite(email: string, character: string, text: string): Promise<unknown> {
    return this.ask('POST', `/sandbox/players/${email}/matches/${character}/write`, { text });
  }

  /** Into the social list, which the app reads at its next poll. */
  tell(email: string, kind: string, count?: number): Promise<unknown> {
    return this.ask('POST', `/sandbox/players/${email}/news`, { kind, count });
  }

  /** Without one, nothing is pushed to a player, and there is no history of it. */
  async registerDevice(email: string): Promise<void> {
    const google = await this.ask<object>('POST', '/sandbox/google/id-token', { email });
    const session = await this.ask<AuthResponse>('POST', '/api/auth/google/signin', google);
    const authorization = `Bearer ${session.access_token}`;
    await this.ask('POST', '/api/push/register', { token: email }, { authorization });
  }

  /** Tells how many devices got it. */
  push(email: string, kind: string): Promise<{ delivered: number }> {
    return this.ask('POST', `/sandbox/players/${email}/push`, { kind });
  }

  /** The calls of the app so far, as "POST /api/auth/refresh 200". */
  async calls(): Promise<string[]> {
    const { requests } = await this.ask<{ requests: LoggedRequest[] }>('GET', '/sandbox/requests');
    return requests.map(({ method, url, status }) => `${method} ${url} ${status}`);
  }

  /** What the app told the server and the outside services, in order. */
  async reports(): Promise<Report[]> {
    return (await this.ask<{ reports: Report[] }>('GET', '/sandbox/reports')).reports;
  }

  /** Energy, stamina and the items held. */
  changeMeters(email: string, changes: object): Promise<unknown> {
    return this.ask('PATCH', `/sandbox/players/${email}/meters`, changes);
  }

  /** Free credits, the handle, and finished characters with their visibility and likes. */
  changeCreation(email: string, changes: object): Promise<unknown> {
    return this.ask('PATCH', `/sandbox/players/${email}/creation`, changes);
  }

  private async ask<Reply>(
    method: InjectOptions['method'],
    url: string,
    payload?: object,
    more?: Record<string, string>,
  ): Promise<Reply> {
    // The addresses of pictures are made with the name that the server is called by.
    const headers = { host: new URL(this.origin).host, ...more };
    const reply = await this.server.inject({ method, url, payload, headers });
    if (reply.statusCode !== 200) throw new Error(`${method} ${url}: ${reply.payload}`);
    return reply.json();
  }
}
