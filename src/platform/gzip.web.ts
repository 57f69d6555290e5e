import { gzip as compress } from 'pako';

import type { Gzip } from './gzip.types';

export const gzip: Gzip = { requestBody: (text) => compress(text) };
