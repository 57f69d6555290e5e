import { useSyncExternalStore } from 'react';
import { Keyboard } from 'react-native';

function subscribe(notify: () => void): () => void {
  const subscriptions = [
    Keyboard.addListener('keyboardDidShow', notify),
    Keyboard.addListener('keyboardDidHide', notify),
  ];
  return () => subscriptions.forEach((subscription) => subscription.remove());
}

export const useKeyboardVisible = (): boolean =>
  useSyncExternalStore(subscribe, () => Keyboard.isVisible());
