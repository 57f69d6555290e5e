import { NavigationContext } from '@react-navigation/native';
import { useCallback, useContext, useSyncExternalStore } from 'react';

/** False while the caller's screen lies behind another, or in another tab. True outside any screen. */
export function useIsInFront(): boolean {
  // Not `useNavigation`: the caller may stand outside any screen.
  const screen = useContext(NavigationContext);
  const subscribe = useCallback(
    (listener: () => void) => {
      const ends = [screen?.addListener('focus', listener), screen?.addListener('blur', listener)];
      return () => ends.forEach((end) => end?.());
    },
    [screen],
  );
  return useSyncExternalStore(subscribe, () => screen?.isFocused() ?? true);
}
