import { createCipheriv, randomBytes } from 'node:crypto';

import type { Device } from './Device';
import { photo } from './network';
import type { NativeModule } from './realm';

type Listener = (...values: unknown[]) => void;

/** What native objects have in common in expo-modules-core. */
export class EventEmitter {
  private readonly listeners = new Map<string, Set<Listener>>();

  private of(event: string): Set<Listener> {
    const known = this.listeners.get(event) ?? new Set();
    this.listeners.set(event, known);
    return known;
  }

  addListener(event: string, listener: Listener): { remove(): void } {
    this.of(event).add(listener);
    return { remove: () => this.of(event).delete(listener) };
  }

  removeListener(event: string, listener: Listener): void {
    this.of(event).delete(listener);
  }

  removeAllListeners(event: string): void {
    this.of(event).clear();
  }

  emit(event: string, ...values: unknown[]): void {
    for (const listener of [...this.of(event)]) listener(...values);
  }
}

export class SharedObject extends EventEmitter {
  release(): void {}
}

const CIPHER = 'aes-256-gcm';
const IV_BYTES = 12;

class EncryptionKey extends SharedObject {
  constructor(readonly content: Buffer) {
    super();
  }

  static async generate() {
    return new EncryptionKey(randomBytes(32));
  }

  static async import(text: string, encoding: BufferEncoding) {
    return new EncryptionKey(Buffer.from(text, encoding));
  }

  async encoded(encoding: BufferEncoding) {
    return this.content.toString(encoding);
  }
}

class SealedData extends SharedObject {
  constructor(readonly content: Buffer) {
    super();
  }

  /** AesCryptoModule.kt takes the whole as bytes only, though the package's types allow a text. */
  static fromCombined(combined: Uint8Array | string) {
    if (typeof combined === 'string') throw new Error('String cannot be cast to ByteArray');
    return new SealedData(Buffer.from(combined));
  }

  async combined(encoding: BufferEncoding) {
    return this.content.toString(encoding);
  }
}

export const ciphers: NativeModule = {
  EncryptionKey,
  SealedData,
  async encryptAsync(text: Uint8Array, key: EncryptionKey) {
    const iv = randomBytes(IV_BYTES);
    const cipher = createCipheriv(CIPHER, key.content, iv);
    const parts = [iv, cipher.update(text), cipher.final(), cipher.getAuthTag()];
    return new SealedData(Buffer.concat(parts));
  },
};

/** Every file on this phone is the same photo. */
export function fileSystem(device: Device): NativeModule {
  // Native properties stand on the prototype: a copy of the object by its own ones is empty.
  class FileSystemFile extends SharedObject {
    constructor(private readonly address: string) {
      super();
    }

    get uri() {
      return this.address;
    }

    get exists() {
      return true;
    }

    get size() {
      return photo.length;
    }

    get type() {
      return 'image/jpeg';
    }

    validatePath() {}

    async bytes() {
      return device.own(photo);
    }

    delete() {}
  }
  return {
    FileSystemFile,
    FileSystemDirectory: SharedObject,
    FileSystemUploadTask: SharedObject,
    FileSystemDownloadTask: SharedObject,
    cacheDirectory: 'file:///cache/',
    documentDirectory: 'file:///files/',
  };
}

/** The transport of `fetch`. What it is given it sends unchanged. */
export function fetching(device: Device): NativeModule {
  class NativeResponse extends SharedObject {
    reply?: Response;

    get status() {
      return this.reply?.status;
    }

    get statusText() {
      return this.reply?.statusText;
    }

    get url() {
      return this.reply?.url;
    }

    get _rawHeaders() {
      return device.own([...this.reply!.headers]);
    }

    text() {
      return this.reply!.text();
    }
  }

  class NativeRequest extends SharedObject {
    private readonly abort = new AbortController();

    constructor(private readonly response: NativeResponse) {
      super();
    }

    async start(
      url: string,
      { method, headers }: { method: string; headers: [string, string][] },
      body: Uint8Array | null,
    ) {
      this.response.reply = await fetch(url, {
        method,
        headers: Array.from(headers, ([name, value]): [string, string] => [name, value]),
        body: body && Buffer.from(body),
        signal: this.abort.signal,
      });
    }

    cancel() {
      this.abort.abort();
    }
  }
  return { NativeResponse, NativeRequest };
}

/** A film or a sound. It can be played at once, is never heard and never ends. */
export class Player extends SharedObject {
  readonly status = 'readyToPlay';
  playing = false;

  play() {
    this.playing = true;
  }

  pause() {
    this.playing = false;
  }

  async seekTo() {}

  remove() {}
}

/** Whatever is done to a photo, the same one comes out. */
export class PhotoEdit extends SharedObject {
  crop() {
    return this;
  }

  resize() {
    return this;
  }

  async renderAsync() {
    return Object.assign(new SharedObject(), {
      saveAsync: async () => ({ uri: 'file:///cache/edited.jpg', width: 1536, height: 2048 }),
    });
  }
}
