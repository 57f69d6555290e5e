import { useEffect, type ReactNode } from 'react';
import { BackHandler, Keyboard, StyleSheet, View } from 'react-native';

import { takeBack } from '@/core/backButton';
import { Store, useStore } from '@/core/Store';
import { outOfReach } from '@/ui/outOfReach';

/** The stacking orders of the blocking notices that show. */
const notices = new Store<{ layers: readonly number[] }>({ layers: [] });

const useReach = (zIndex: number) =>
  outOfReach(useStore(notices, ({ layers }) => layers.some((layer) => layer > zIndex)));

/** Puts all that lies lower out of reach. Gives the notice's props, since it can be covered too. */
export function useNoticeLayer(zIndex: number) {
  useEffect(() => {
    notices.set({ layers: [...notices.get().layers, zIndex] });
    return () => notices.set({ layers: notices.get().layers.filter((layer) => layer !== zIndex) });
  }, [zIndex]);
  useEffect(() => {
    Keyboard.dismiss();
    // As on a screen that has nothing to go back to.
    return takeBack(() => BackHandler.exitApp(), zIndex);
  }, [zIndex]);
  return useReach(zIndex);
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
