import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { useIsInFront } from '@/core/useIsInFront';

import { useIsModalOpen } from './ToastLayer';
import { useLingering } from './useLingering';

/** Enough for a screen reader to take it up, and too little to come across it. */
const SPEAKING_MS = 1000;
/** A modal counts as closed from when it begins to leave. */
const MODAL_LEAVES_MS = 500;

interface SpokenProps {
  /** Of whom or what they tell. What is there at the first drawing is no news. */
  id: string | number | undefined;
  words: string | undefined;
}

/**
 * Tells the ear what has come by itself. What shows it can't do so: a browser speaks only of changes in a
 * live region that was there before, and Android would speak again whenever the screen comes back.
 */
export function Spoken({ id, words }: SpokenProps) {
  // A modal keeps it from being heard until that is gone.
  const isCovered = useLingering(useIsModalOpen(), MODAL_LEAVES_MS);
  const isInFront = useIsInFront();
  const [known, setKnown] = useState(id);
  useEffect(() => {
    if (isCovered) return undefined;
    // Who is on another screen finds it here at the return.
    const timer = setTimeout(() => setKnown(id), isInFront ? SPEAKING_MS : 0);
    return () => clearTimeout(timer);
  }, [id, isCovered, isInFront]);

  return (
    <View
      accessibilityLiveRegion="polite"
      accessibilityLabel={id === known || isCovered || !isInFront ? '' : words}
      // Left to itself, Android sees to this only at the first words, and may not speak them.
      importantForAccessibility="yes"
      style={styles.unseen}
      testID="spoken-news"
    />
  );
}

const styles = StyleSheet.create({
  // Android says nothing of a view without a size.
  unseen: { position: 'absolute', width: 1, height: 1 },
});
