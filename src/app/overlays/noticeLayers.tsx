import { useEffect, type ReactNode } from 'react';
import { BackHandler, Keyboard, StyleSheet, View } from 'react-native';

import { navigationRef } from '@/core/navigation';
import { Store, useStore } from '@/core/Store';

/** The stacking orders of the blocking notices that show. */
const notices = new Store<{ layers: readonly number[] }>({ layers: [] });

/** A notice keeps out fingers by itself, but neither screen readers nor a browser's Tab key. */
function useReach(zIndex: number) {
  const isCovered = useStore(notices, ({ layers }) => layers.some((layer) => layer > zIndex));
  return { 'aria-hidden': isCovered, inert: isCovered };
}

/** Puts all that lies lower out of reach. Gives the notice's props, since it can be covered too. */
export function useNoticeLayer(zIndex: number) {
  useEffect(() => {
    notices.set({ layers: [...notices.get().layers, zIndex] });
    return () => notices.set({ layers: notices.get().layers.filter((layer) => layer !== zIndex) });
  }, [zIndex]);
  useEffect(() => {
    Keyboard.dismiss();
    return takeBack();
  }, []);
  return useReach(zIndex);
}

/** Android's back button leaves the app, as on a screen that has nothing to go back to. */
function takeBack(): () => void {
  const subscribe = () =>
    BackHandler.addEventListener('hardwareBackPress', () => {
      BackHandler.exitApp();
      return true;
    });
  let subscription = subscribe();
  // The last to subscribe is asked first, and a screen may still open beneath the notice.
  const stopFollowing = navigationRef.addListener('state', () => {
    subscription.remove();
    subscription = subscribe();
  });
  return () => {
    stopFollowing();
    subscription.remove();
  };
}

/** A layer of the root that is out of reach while a blocking notice shows. */
export function BeneathNotices({ children }: { children: ReactNode }) {
  return (
    // Android would flatten the view while it hides nothing, and move every screen when it does.
    <View style={styles.layer} collapsable={false} {...useReach(0)}>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  layer: { ...StyleSheet.absoluteFill, pointerEvents: 'box-none' },
});
