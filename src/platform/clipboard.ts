import { setStringAsync } from 'expo-clipboard';

export interface Clipboard {
  write(text: string): Promise<void>;
}

export const clipboard: Clipboard = {
  async write(text) {
    await setStringAsync(text);
  },
};
