export interface Gzip {
  /** What to hand to the HTTP client as the body of a request marked "Content-Encoding: gzip". */
  requestBody(text: string): string | Uint8Array;
}
