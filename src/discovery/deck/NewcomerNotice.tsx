import { useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';

import { Text } from '@/ui/Text';

import type { Character } from '../types';

/** Time for a screen reader to take it up. After that the name stands on the card alone. */
const HEARD_AFTER_MS = 1000;

/**
 * Says who has come to the top, to those who can't see it. The cards can't say so themselves: a browser
 * speaks only of what changes in a live region that was there before, and each card is a new one.
 */
export function NewcomerNotice({ character }: { character?: Character }) {
  const [known, setKnown] = useState(character);
  useEffect(() => {
    const timer = setTimeout(() => setKnown(character), HEARD_AFTER_MS);
    return () => clearTimeout(timer);
  }, [character]);

  return (
    <Text style={styles.unseen} accessibilityLiveRegion="polite">
      {character !== known && character?.name}
    </Text>
  );
}

const styles = StyleSheet.create({
  unseen: { position: 'absolute', color: 'transparent' },
});
