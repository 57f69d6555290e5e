import { loadAsync } from 'expo-font';

interface Fonts {
  /** Font files, as required assets, by the family name under which texts ask for them. */
  load(faces: Readonly<Record<string, number | string>>): Promise<void>;
}

export const fonts: Fonts = { load: (faces) => loadAsync({ ...faces }) };
