/** A browser's local file is an address of its own making; the fragment carries the file's name. */
export function addLocalFile(content: Blob, name: string): string {
  return `${URL.createObjectURL(content)}#${encodeURIComponent(name)}`;
}

export const localFileName = (uri: string) => decodeURIComponent(uri.split('#')[1] ?? 'file');

export async function readLocalFile(uri: string): Promise<Blob> {
  return (await fetch(uri)).blob();
}
