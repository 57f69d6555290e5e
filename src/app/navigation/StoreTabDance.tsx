import { useIsFocused, useNavigation } from '@react-navigation/native';
import { useEffect, useSyncExternalStore, type ReactNode } from 'react';
import { AppState } from 'react-native';
import Animated, {
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withSequence,
  withTiming,
} from 'react-native-reanimated';

import { useReducedMotionPreference } from '@/ui/useReducedMotionPreference';

const FIRST_DANCE_MS = 600;

interface StoreTabDanceProps {
  children: ReactNode;
  /** A reward is waiting in the store. */
  active: boolean;
  /** From the start of one dance to that of the next. */
  intervalMs?: number;
  testID?: string;
}

/** Around the store's icon in the tab bar: it wiggles every few seconds until the user looks in. */
export function StoreTabDance({ children, active, intervalMs = 8000, testID }: StoreTabDanceProps) {
  const isAppActive = useSyncExternalStore(
    followAppState,
    () => AppState.currentState === 'active',
  );
  const isOpen = useIsFocused();
  const tabs = useNavigation().getParent();
  const isReduced = useReducedMotionPreference();
  const isDancing = active && !isOpen && isAppActive && !isReduced;
  const rotation = useSharedValue(0);
  const scale = useSharedValue(1);

  useEffect(() => {
    if (!isDancing) return;
    const dance = () => {
      // Behind a chat nobody sees it.
      if (tabs?.isFocused() === false) return;
      rotation.set(wiggle());
      scale.set(bounce());
    };
    const first = setTimeout(dance, FIRST_DANCE_MS);
    const next = setInterval(dance, intervalMs);
    return () => {
      clearTimeout(first);
      clearInterval(next);
      rotation.set(0);
      scale.set(1);
    };
  }, [isDancing, intervalMs, tabs, rotation, scale]);

  const style = useAnimatedStyle(() => ({
    transform: [{ rotate: `${rotation.get()}deg` }, { scale: scale.get() }],
  }));
  return (
    <Animated.View style={style} testID={testID}>
      {children}
    </Animated.View>
  );
}

function followAppState(notify: () => void): () => void {
  const subscription = AppState.addEventListener('change', notify);
  return () => subscription.remove();
}

const smooth = Easing.inOut(Easing.quad);

const wiggle = () =>
  withSequence(
    ...[-12, 12, -12, 12, -6, 6, 0].map((degrees) =>
      withTiming(degrees, { duration: 75, easing: smooth }),
    ),
  );

const bounce = () =>
  withSequence(
    withTiming(1.2, { duration: 150, easing: Easing.out(Easing.quad) }),
    withTiming(0.95, { duration: 150, easing: smooth }),
    withTiming(1.08, { duration: 120, easing: smooth }),
    withTiming(1, { duration: 110, easing: smooth }),
  );
