import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { keyboard } from '@/platform/keyboard';

/** Below the messages, and on the keyboard. */
export function ChatFooter() {
  const { bottom } = useSafeAreaInsets();
  return <keyboard.Spacer minHeight={bottom} />;
}
