/*
 * Compresses the text itself, as browsers don't act on the header.
 */
import { gzip as compress } from 'pako';

import type { Gzip } from './gzip';

export const gzip: Gzip = { requestBody: (text) => compress(text) };
