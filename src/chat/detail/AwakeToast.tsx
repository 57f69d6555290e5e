/*
 * Announces that a character is awake in a toast that drops in, stays a while and reports when it
 * has left. The first visit also pops up from a smaller size; once one has run to its end, later
 * ones start at full size.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { useTranslation } from '@/i18n/translator';
import { COLORS } from '@/ui/colors';
import { DropToast } from '@/ui/DropToast';
import { SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { TYPOGRAPHY } from '@/ui/typography';

const FIRST_VISIT = { holdMs: 2500, firstScale: 0.9, dropFriction: 8, popFriction: 6 };
const LATER_VISIT = { ...FIRST_VISIT, firstScale: 1 };

interface AwakeToastProps {
  characterName: string;
  visible: boolean;
  /** It has left by itself. */
  onHide: () => void;
}

export function AwakeToast({ characterName, visible, onHide }: AwakeToastProps) {
  const { t } = useTranslation();
  // Kept above the early return, as hooks must run in each drawing. The state survives while the
  // toast is hidden, for the component stays mounted.
  const [visit, setVisit] = useState(FIRST_VISIT);
  if (!visible) return null;

  // Not called when the caller hides the toast early, so the next visit still pops.
  const leave = () => {
    setVisit(LATER_VISIT);
    onHide();
  };

  return (
    <DropToast visit={visit} onHide={leave} style={styles.toast} testID="awake-toast">
      <Text style={styles.sun} aria-hidden>
        ☀️
      </Text>
      <Text style={styles.text}>{t('character.isAwake', { name: characterName })}</Text>
    </DropToast>
  );
}

const styles = StyleSheet.create({
  toast: {
    flexDirection: 'row',
    justifyContent: 'center',
    gap: SPACING.sm,
    paddingVertical: 14,
    backgroundColor: COLORS.status.success,
  },
  sun: { fontSize: 20 },
  text: { ...TYPOGRAPHY.subheading, flexShrink: 1, color: COLORS.white },
});
