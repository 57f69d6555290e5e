import { files } from '@/platform/files';
import type { LocalFile } from '@/platform/files.types';

export type { LocalFile };

/** Adds a local file to a form for `apiFetch`. */
export function appendFetchFile(form: FormData, field: string, file: LocalFile): Promise<void> {
  return files.appendForFetch(form, field, file);
}

/** Adds a local file to a form for the API client. */
export function appendXhrFile(form: FormData, field: string, file: LocalFile): Promise<void> {
  return files.appendForXhr(form, field, file);
}
