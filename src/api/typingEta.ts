import { ListenerList } from '@/core/ListenerList';
import { logger } from '@/core/logger';
import { keyValueStore } from '@/platform/keyValueStore';

import { STORAGE_KEYS } from './session/storageKeys';
import { ETA_STALE_MS } from './typingPacing';

/** "fallback" is the chat's own guess; the others came from the server and survive a restart. */
const KINDS = ['reply', 'greeting', 'fallback'] as const;
export type TypingEtaKind = (typeof KINDS)[number];

export interface TypingEtaEntry {
  /** When the character's next message is expected, as ISO time. */
  eta: string;
  kind: TypingEtaKind;
  createdAt: number;
}

/** Knows for each match when the character's next message is expected. */
export class TypingEtaStore {
  private readonly map = new Map<string, TypingEtaEntry>();
  private version = 0;
  private readonly listeners = new ListenerList('[typingEtaStore] listener threw');
  private hydrationPromise: Promise<void> | null = null;

  constructor() {
    void this.hydrate();
  }

  setEta(matchId: string, eta: string, kind: TypingEtaKind): void {
    this.map.set(matchId, { eta, kind, createdAt: Date.now() });
    this.changeAndPersist();
  }

  getEta(matchId: string): TypingEtaEntry | null {
    const entry = this.map.get(matchId);
    if (!entry) return null;
    if (!this.isStale(entry)) return entry;
    this.evict(matchId);
    return null;
  }

  /** For drawing: never changes anything, so it never causes another draw. */
  peekEta(matchId: string): TypingEtaEntry | null {
    const entry = this.map.get(matchId);
    return entry && !this.isStale(entry) ? entry : null;
  }

  evict(matchId: string): void {
    if (this.map.delete(matchId)) this.changeAndPersist();
  }

  isStale(entry: TypingEtaEntry): boolean {
    return Date.now() > Date.parse(entry.eta) + ETA_STALE_MS;
  }

  /** With `getVersion`, what React's `useSyncExternalStore` takes. */
  readonly subscribe = (notify: () => void): (() => void) =>
    // A function of its own, so that each subscription of one listener ends alone.
    this.listeners.subscribe(() => notify());

  readonly getVersion = (): number => this.version;

  hydrate(): Promise<void> {
    this.hydrationPromise ??= this.load();
    return this.hydrationPromise;
  }

  private async load(): Promise<void> {
    const stored = await readStoredMap();
    const known = this.map.size;
    for (const [matchId, entry] of Object.entries(stored)) {
      // What was set since the start is newer.
      if (this.map.has(matchId) || !isEntry(entry)) continue;
      if (entry.kind === 'fallback' || this.isStale(entry)) continue;
      const { eta, kind, createdAt } = entry;
      this.map.set(matchId, { eta, kind, createdAt });
    }
    if (this.map.size > known) this.change();
  }

  private change(): void {
    this.version += 1;
    this.listeners.emit();
  }

  private changeAndPersist(): void {
    this.change();
    const lasting = [...this.map].filter(([, entry]) => entry.kind !== 'fallback');
    keyValueStore
      .set(STORAGE_KEYS.TYPING_ETA_MAP, JSON.stringify(Object.fromEntries(lasting)))
      .catch((error) => logger.error('[typingEtaStore] failed to persist ETA map', error));
  }
}

async function readStoredMap(): Promise<object> {
  let failure = '[typingEtaStore] failed to read persisted ETA map';
  try {
    const text = await keyValueStore.get(STORAGE_KEYS.TYPING_ETA_MAP);
    failure = '[typingEtaStore] failed to parse persisted ETA map';
    const map: unknown = JSON.parse(text ?? '{}');
    return typeof map === 'object' && map !== null ? map : {};
  } catch (error) {
    logger.error(failure, error);
    return {};
  }
}

function isEntry(value: Partial<TypingEtaEntry> | null): value is TypingEtaEntry {
  return (
    typeof value?.eta === 'string' &&
    typeof value.createdAt === 'number' &&
    KINDS.some((kind) => kind === value.kind)
  );
}

export const typingEtaStore = new TypingEtaStore();
