import type { Clipboard } from './clipboard.types';

export const clipboard: Clipboard = { write: (text) => navigator.clipboard.writeText(text) };
