/*
 * Draws the progress of a draft in two ways, as a bar filled by the server's percentage and as a
 * list of four stages. The two are independent: the bar reads progress_pct, while the list turns
 * the status into the index of the stage under way. Stages before that index are ticked, the one
 * at it spins, and later ones are dimmed. Both keep no state and simply follow the draft they are
 * given.
 */
import Ionicons from '@expo/vector-icons/Ionicons';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import Animated, { useAnimatedStyle, withTiming } from 'react-native-reanimated';

import { useTranslation } from '@/i18n/translator';
import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

import type { CreationDraft, CreationDraftStatus } from '../types';

import { failureOf } from './DraftWatch';

/**
 * The order counts, since the numbers in STATUS_STAGE_INDEX are positions in this list. A stage
 * put in or moved needs those numbers changed as well.
 */
const CREATION_STAGES = [
  { key: 'persona', label: 'characterCreation.stagePersona' },
  { key: 'looks', label: 'characterCreation.stageLooks' },
  { key: 'avatars', label: 'characterCreation.stageAvatars' },
  { key: 'voice', label: 'characterCreation.stageVoice' },
] as const;

/**
 * Gives the position of the stage under way. The last stage has index 3, so a 4 lies past the end
 * and leaves nothing spinning. Statuses without an entry, such as summary_complete, are taken as
 * 0.
 */
const STATUS_STAGE_INDEX: Partial<Record<CreationDraftStatus, number>> = {
  image_gen: 1,
  image_review: 1,
  avatar_gen: 2,
  voice_gen: 3,
  voice_review: 3,
  finalized: 4,
  discarded: 4,
  failed: 4,
};

/**
 * Shorter than the default poll interval of 5 seconds, so the bar has come to rest before the next
 * answer.
 */
const FILL_MS = 800;

interface DraftProps {
  draft?: CreationDraft;
  testID: string;
}

export function ProgressBar({ draft, testID }: DraftProps) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  // Keeps the width within the track: 130 becomes 100, a negative number becomes 0, and so does a
  // missing one.
  const percent = Math.min(100, Math.max(0, draft?.progress_pct ?? 0));
  // When percent changes, the bar glides from its present width to the new one and doesn't jump.
  const fill = useAnimatedStyle(() => ({
    width: withTiming(`${percent}%`, { duration: FILL_MS }),
  }));
  return (
    <View
      accessible
      accessibilityRole="progressbar"
      accessibilityLabel={t('characterCreation.buildingYourCharacter')}
      aria-valuemin={0}
      aria-valuemax={100}
      aria-valuenow={Math.round(percent)}
      style={[styles.track, { backgroundColor: colors.background.secondary }]}
      testID={`${testID}-progress-bar`}
    >
      <Animated.View style={[styles.track, { backgroundColor: colors.primary }, fill]} />
    </View>
  );
}

export function Stages({ draft, testID }: DraftProps) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  // A draft sent back to the interview with an error counts as failed here. By its bare status it
  // would fall to stage 0, and the first stage would spin although polling has ended.
  const status = failureOf(draft) ? 'failed' : draft?.status;
  const current = (status && STATUS_STAGE_INDEX[status]) ?? 0;

  return (
    <View style={styles.stages} testID={`${testID}-stages`}>
      {CREATION_STAGES.map(({ key, label }, index) => {
        const id = `${testID}-stage-${key}`;
        // For avatar_gen, current is 2: persona and looks are done, avatars spins and voice is
        // pending.
        const isDone = index < current;
        const isPending = index > current;
        return (
          <View
            key={key}
            accessible
            accessibilityRole="checkbox"
            // Android would call a nameless stage only "busy", and go on doing so once it is done.
            accessibilityLabel={t(label)}
            aria-checked={isDone}
            aria-busy={index === current}
            aria-disabled
            style={styles.stage}
            testID={id}
          >
            <View
              style={[
                styles.bubble,
                { backgroundColor: colors.background[isPending ? 'secondary' : 'tertiary'] },
                { borderColor: isPending ? colors.border.light : colors.primary },
                isDone && { backgroundColor: colors.primary },
              ]}
            >
              {isDone && <Ionicons name="checkmark" size={18} color={colors.white} />}
              {index === current && (
                <ActivityIndicator size="small" color={colors.primary} testID={`${id}-spinner`} />
              )}
            </View>
            <Text
              style={[styles.label, { color: colors.text[isPending ? 'tertiary' : 'primary'] }]}
              testID={`${id}-label`}
            >
              {t(label)}
            </Text>
          </View>
        );
      })}
    </View>
  );
}

/**
 * The track style serves both the trough and the fill, so the two have the same height and
 * rounding, and the trough clips whatever would stick out.
 */
const styles = StyleSheet.create({
  track: { height: 6, borderRadius: BORDER_RADIUS.round, overflow: 'hidden' },
  stages: { gap: SPACING.lg },
  stage: { flexDirection: 'row', alignItems: 'center', gap: SPACING.md },
  bubble: {
    width: 32,
    height: 32,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderRadius: BORDER_RADIUS.round,
  },
  label: { ...TYPOGRAPHY.label, flexShrink: 1, fontSize: 16, lineHeight: 22 },
});
