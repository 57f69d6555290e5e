import { Easing, withTiming, type SharedValue } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';

/**
 * For an effect: moves the value and tells when it has arrived. Returns the clean-up, after which
 * nothing is told, not even an arrival that is already on its way from the other thread.
 */
export function easeTo(
  value: SharedValue<number>,
  target: number,
  duration: number,
  onArrival?: () => void,
): () => void {
  let isWanted = true;
  const arrive = () => {
    if (isWanted) onArrival?.();
  };
  value.set(
    withTiming(target, { duration, easing: Easing.out(Easing.cubic) }, (finished) => {
      if (finished) scheduleOnRN(arrive);
    }),
  );
  return () => {
    isWanted = false;
  };
}
