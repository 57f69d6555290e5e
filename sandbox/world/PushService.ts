import { randomUUID } from 'node:crypto';

import type { PushHistoryEntry } from '@/notifications/types';

import type { Clock } from './Clock';
import { perPlayer, type Player } from './players';

export interface Push {
  /** Without it the push is silent: it shows nowhere, and no history has it. */
  notification?: { title: string; body: string };
  data: Record<string, string>;
}

export interface PushMessage extends Push {
  messageId: string;
}

/** What was pushed to a player, newest first. */
export const pushesOf = perPlayer((): PushHistoryEntry[] => []);

type Device = (message: PushMessage) => void;

/** Plays the push service: devices listen under their token, players are reached through theirs. */
export class PushService {
  private readonly devices = new Map<string, Set<Device>>();
  private readonly owners = new Map<string, Player>();

  constructor(private readonly clock: Clock) {}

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

  /** To the devices that the player has registered. Without one, nothing is sent. */
  send(player: Player, push: Push) {
    return this.deliver(this.tokensOf(player), push);
  }

  /** Returns the message, and how many listening devices got it. */
  deliver(tokens: string[], { notification, data }: Push) {
    const notification_id = randomUUID();
    const message = { messageId: randomUUID(), notification, data: { ...data, notification_id } };
    for (const owner of new Set(tokens.map((token) => this.owners.get(token)))) {
      if (!owner || !notification) continue;
      pushesOf(owner).unshift({
        ...notification,
        notification_id,
        type: data.type ?? 'unknown',
        data: message.data,
        sent_at: this.clock.iso(),
        opened: false,
        opened_at: null,
      });
    }
    const devices = tokens.flatMap((token) => [...(this.devices.get(token) ?? [])]);
    devices.forEach((device) => device(message));
    return { delivered: devices.length, message };
  }
}
