export interface Gzip {
  /** What to hand to the HTTP client as the body of a request marked "Content-Encoding: gzip". */
  requestBody(text: string): string | Uint8Array;
}

// Android's network layer compresses a text so marked by itself. From bytes it takes the mark away.
export const gzip: Gzip = { requestBody: (text) => text };
