/*
 * Shows how close a persona is to being unlocked, as one bar with a percentage or as a panel with
 * a line for each trait. The numbers and the message arrive ready made in `proximity`; nothing is
 * computed here but widths, and the colours of the bars come from `getProgressColor`. Both
 * variants draw their bars with the same `Bar`, and both vanish once the persona is unlocked.
 */
import { StyleSheet, View } from 'react-native';

import { useTranslation } from '@/i18n/translator';
import { COLORS } from '@/ui/colors';
import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';

import {
  formatProgress,
  getProgressColor,
  traitLabel,
  type TraitProgress,
  type UnlockProximity,
} from './unlockProximity';

/**
 * A trait that isn't listed gets a star in `TraitLine`, so a new one still shows up without a
 * change here.
 */
const EMOJI = new Map([
  ['authenticity', '💎'],
  ['boldness', '⚡'],
  ['depth', '🌊'],
  ['warmth', '💗'],
  ['steadiness', '🎈'],
  ['spark', '✨'],
]);

interface HintProps {
  proximity: UnlockProximity;
  /**
   * `compact` shows the overall progress alone, while `detailed` adds the traits.
   */
  variant?: 'compact' | 'detailed';
  /**
   * Turns the message off even if `proximity` has one.
   */
  showMessage?: boolean;
}

/** Light in both themes. */
export function UnlockProgressHint({
  proximity,
  variant = 'compact',
  showMessage = true,
}: HintProps) {
  const { t } = useTranslation();
  const { isUnlocked, overallProgress, traitProgress } = proximity;
  // Comes after `useTranslation`, since hooks have to run in the same order on every render, also
  // on the one in which the persona becomes unlocked.
  if (isUnlocked) return null;
  // Either `false` or whatever message there is. Below it is tested with `!!`, because an empty
  // string left in a `View` would be rendered as text outside a `Text`, which React Native
  // refuses.
  const message = showMessage && proximity.message;

  // The message is cut to one line here to keep the hint small. The panel lets it wrap.
  if (variant === 'compact') {
    return (
      <View style={styles.compact}>
        <Bar progress={overallProgress} />
        <Text style={styles.small}>{formatProgress(overallProgress)}</Text>
        {!!message && (
          <Text style={styles.small} numberOfLines={1}>
            {message}
          </Text>
        )}
      </View>
    );
  }

  return (
    <View style={styles.panel}>
      <View style={styles.line}>
        <Text style={styles.title}>{t('persona.unlockProgress')}</Text>
        <Text style={styles.total}>{formatProgress(overallProgress)}</Text>
      </View>
      {traitProgress.map((entry) => (
        <TraitLine key={entry.trait} {...entry} />
      ))}
      {!!message && (
        <View style={[styles.line, styles.advice]}>
          <Text aria-hidden>💡</Text>
          <Text style={styles.message}>{message}</Text>
        </View>
      )}
    </View>
  );
}

/**
 * `accessible` joins the line into one stop for a screen reader, with the emoji left out. A trait
 * at 3 of 5 reads "3/5". The tick's `Text` is there even when empty, so that its width is kept and
 * the bars of met and unmet traits end at the same place.
 */
function TraitLine({ trait, current, required, progress, isMet }: TraitProgress) {
  return (
    <View style={styles.line} accessible>
      <Text aria-hidden>{EMOJI.get(trait) ?? '⭐'}</Text>
      <View style={styles.trait}>
        <Text style={styles.traitName}>{traitLabel(trait)}</Text>
        <Bar progress={progress} />
      </View>
      <View style={styles.valueColumn}>
        <Text style={[styles.value, isMet && styles.met]}>{`${current}/${required}`}</Text>
      </View>
      <Text style={[styles.tick, styles.met]}>{isMet ? '✓' : ''}</Text>
    </View>
  );
}

/**
 * Takes a percentage: 40 fills 40% of the track. The filled part has no height of its own; it
 * stretches to the 4 points of the track because that is a row, and the track clips it to its
 * round ends.
 */
function Bar({ progress }: { progress: number }) {
  return (
    <View style={styles.track}>
      <View style={{ width: `${progress}%`, backgroundColor: getProgressColor(progress) }} />
    </View>
  );
}

/**
 * The colours are taken from `COLORS` and not from the theme, which is what keeps the hint light.
 * `valueColumn` has a fixed width so that "3/5" and "10/15" leave the bars equally long.
 */
const styles = StyleSheet.create({
  compact: { gap: 2 },
  small: {
    fontFamily: 'DMSans-Medium',
    fontSize: 10,
    textAlign: 'center',
    color: COLORS.text.tertiary,
  },
  track: {
    height: 4,
    flexDirection: 'row',
    borderRadius: 2,
    overflow: 'hidden',
    backgroundColor: COLORS.border.light,
  },
  panel: {
    gap: SPACING.md,
    padding: SPACING.lg,
    borderRadius: BORDER_RADIUS.md,
    backgroundColor: COLORS.background.secondary,
  },
  line: { flexDirection: 'row', alignItems: 'center', gap: SPACING.sm },
  title: { flex: 1, fontFamily: 'DMSans-SemiBold', fontSize: 14, color: COLORS.text.primary },
  total: { fontFamily: 'DMSans-Bold', fontSize: 14, color: COLORS.primary },
  trait: { flex: 1, gap: SPACING.xs },
  traitName: { fontFamily: 'DMSans-Medium', fontSize: 12, color: COLORS.text.primary },
  valueColumn: { width: 50, alignItems: 'flex-end' },
  value: { fontFamily: 'DMSans-Medium', fontSize: 11, color: COLORS.text.tertiary },
  tick: { minWidth: 14, fontSize: 14 },
  met: { color: COLORS.status.success },
  advice: { paddingTop: SPACING.md, borderTopWidth: 1, borderTopColor: COLORS.border.light },
  message: {
    flex: 1,
    fontFamily: 'DMSans-Regular',
    fontSize: 12,
    fontStyle: 'italic',
    color: COLORS.text.secondary,
  },
});
