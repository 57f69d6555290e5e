import { randomUUID } from 'node:crypto';

import type { Player } from './players';

export interface PushMessage {
  messageId: string;
  notification?: { title: string; body: string };
  data: Record<string, unknown>;
}

type Device = (message: PushMessage) => void;

/** Plays the push service: devices listen under their token, players are reached through theirs. */
export class PushService {
  private readonly devices = new Map<string, Set<Device>>();
  private readonly owners = new Map<string, Player>();

  register(token: string, player: Player): void {
    this.owners.set(token, player);
  }

  unregister(token: string, player: Player): void {
    if (this.owners.get(token) === player) {
      this.owners.delete(token);
    }
  }

  tokensOf(player: Player): string[] {
    return [...this.owners].filter(([, owner]) => owner === player).map(([token]) => token);
  }

  /** Returns the function that ends the listening. */
  listen(token: string, device: Device): () => void {
    const devices = this.devices.get(token) ?? new Set();
    this.devices.set(token, devices.add(device));
    return () => void devices.delete(device);
  }

  /** Returns how many listening devices got the message. */
  send(tokens: string[], message: Omit<PushMessage, 'messageId'>): number {
    const devices = tokens.flatMap((token) => [...(this.devices.get(token) ?? [])]);
    devices.forEach((device) => device({ messageId: randomUUID(), ...message }));
    return devices.length;
  }
}
