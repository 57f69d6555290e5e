import type { Gzip } from './gzip.types';

// Android's network layer compresses a text so marked by itself. From bytes it takes the mark away.
export const gzip: Gzip = { requestBody: (text) => text };
