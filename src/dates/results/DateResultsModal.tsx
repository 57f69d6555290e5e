/*
 * Shows a finished date in a sliding modal: a spinner while its details are read, a notice with a
 * retry button when the read has failed, or the full results. The props decide which date is asked
 * for, `useFinishedDate` reads it, and its `details` and `isLoading` pick the one body that is
 * drawn. The outcome in the details selects the tint, accent, icon and banner through `lookOf`,
 * which the card and `Results` both call, so the two agree. Nothing is kept here between openings.
 */
import { ActivityIndicator, StyleSheet, View } from 'react-native';

import type { DateOutcome } from '@/chat/types';
import { useTranslation } from '@/i18n/translator';
import type { TextKey } from '@/i18n/translator.types';
import { Button } from '@/ui/Button';
import { CloseButton } from '@/ui/CloseButton';
import { Modal } from '@/ui/Modal';
import { PromptBody } from '@/ui/PromptBody';
import { PromptLayer } from '@/ui/PromptLayer';
import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { ModalToastLayer } from '@/ui/ToastLayer';
import { TYPOGRAPHY } from '@/ui/typography';

import type { DateDetails } from '../types';

import { formatMood } from './formatMood';
import {
  knownOrNeutral,
  OUTCOME_TINTS,
  RESULT_OUTCOME_COLORS,
  RESULT_OUTCOME_EMOJI,
  signedXp,
  xpColor,
} from './outcomes';
import { CardTint, ResultBox, ResultLine } from './ResultParts';
import { useFinishedDate } from './useDateRead';

interface DateResultsModalProps {
  visible: boolean;
  matchId: string;
  dateInstanceId?: number | null;
  characterName: string;
  onClose: () => void;
}

/**
 * `Key` keeps each banner as its own literal instead of widening it to the whole of `TextKey`, so
 * `t(banner)` is checked against the four texts in use.
 */
const styleOf = <Key extends TextKey>(outcome: DateOutcome, banner: Key) => ({
  ...OUTCOME_TINTS[outcome],
  accent: RESULT_OUTCOME_COLORS[outcome],
  icon: RESULT_OUTCOME_EMOJI[outcome],
  banner,
});

const RESULTS_MODAL_OUTCOME_STYLES = {
  success: styleOf('success', 'date.outcomePerfect'),
  neutral: styleOf('neutral', 'date.outcomeNice'),
  failed: styleOf('failed', 'date.outcomeCouldBeBetter'),
  catastrophic: styleOf('catastrophic', 'date.outcomeBad'),
};

/**
 * Takes null as well, because the card needs a tint before the details are there. A missing or
 * unknown outcome gives the neutral look, so a card may change from neutral to its own tint when
 * the reply comes.
 */
const lookOf = (details: DateDetails | null) =>
  RESULTS_MODAL_OUTCOME_STYLES[knownOrNeutral(details?.outcome)];

/** All that the server knows of a finished date. */
export function DateResultsModal({
  visible,
  matchId,
  dateInstanceId = null,
  characterName,
  onClose,
}: DateResultsModalProps) {
  const { t } = useTranslation();
  const { colors, theme } = useTheme();
  // A hidden modal asks for no date, which also drops the details it had. Opening it again
  // therefore starts a new read, even for the same date. Passing `dateInstanceId` straight on
  // would read while the modal is closed.
  const dateId = visible ? dateInstanceId : null;
  const { details, isLoading, loadDateDetails } = useFinishedDate(matchId, dateId);
  const message = [styles.centred, TYPOGRAPHY.lead, { color: colors.text.secondary }];

  // The tint is the first child, so what follows is drawn over it. Of the three bodies at most one
  // shows: loading, failure or results. The failure notice also tests `dateId`, since with no date
  // there is neither loading nor details, and an open modal would report a failure for a read that
  // was never made. The close button stands outside these conditions and works in each state.
  return (
    <Modal
      visible={visible}
      animationType="slide"
      onRequestClose={onClose}
      transparent
      statusBarTranslucent
      navigationBarTranslucent
    >
      <PromptLayer backdrop={{ dim: 0.5 }} cardStyle={styles.card} testID="date-results-modal">
        <CardTint color={lookOf(details)[theme]} />
        <CloseButton
          inCorner
          onPress={onClose}
          accessibilityLabel="Close"
          testID="date-results-modal-close-button"
        />
        {isLoading && (
          <View style={styles.notice}>
            <ActivityIndicator size="large" color={colors.primary} />
            <Text style={message}>{t('date.loadingDetails')}</Text>
          </View>
        )}
        {dateId !== null && !isLoading && !details && (
          <View style={styles.notice}>
            <Text style={styles.icon}>😔</Text>
            <Text style={message}>{t('errors.failedToLoadDateDetails')}</Text>
            <Button
              title={t('common.tryAgain')}
              onPress={loadDateDetails}
              accessibilityLabel="Try Again"
              testID="date-results-modal-retry-button"
            />
          </View>
        )}
        {details && <Results details={details} name={characterName} onClose={onClose} />}
      </PromptLayer>
      <ModalToastLayer isOpen={visible} />
    </Modal>
  );
}

interface ResultsProps {
  details: DateDetails;
  name: string;
  onClose: () => void;
}

/**
 * Rendered once there are details, so it needs no loading state of its own. Mood, compatibility,
 * insight and synopsis may be absent, and each takes its label or box with it when it is left out;
 * an empty string counts as absent too.
 */
function Results({ details, name, onClose }: ResultsProps) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const { icon, accent, banner } = lookOf(details);
  const { mood, relationship_delta: xp, compatibility_score: score } = details;
  const ink = { color: colors.text.primary };
  const aside = [styles.centred, TYPOGRAPHY.note, { color: colors.text.secondary }];

  // The score is tested by type, not by truth, so a score of 0 still shows ten hollow stars, while
  // null leaves the line out. Star indexes run from 0 to 9 and are compared as `star + 1`: a score
  // of 7 fills indexes 0 to 6, and 7.5 fills the same seven. The stars mean little when read
  // aloud, so `spokenValue` gives the number instead.
  return (
    <PromptBody>
      <Text style={styles.icon}>{icon}</Text>
      <Text style={[TYPOGRAPHY.headline, styles.centred, ink]} accessibilityRole="header">
        {details.title}
      </Text>
      <Text style={[aside, styles.name]}>{t('date.withName', { name })}</Text>
      <Text style={aside}>{`${t('date.settingLabel')} ${details.setting}`}</Text>
      {!!mood && <Text style={aside}>{`${t('common.mood')} ${formatMood(mood, t)}`}</Text>}
      <Text style={[styles.banner, ink, { borderColor: accent, backgroundColor: colors.cardBg }]}>
        {t(banner)}
      </Text>
      <ResultBox>
        <ResultLine label={t('date.xpGained')} value={signedXp(xp)} valueColor={xpColor(xp)} />
        {typeof score === 'number' && (
          <ResultLine
            label={t('date.compatibility')}
            value={Array.from({ length: 10 }, (_, star) => (star + 1 <= score ? '★' : '☆')).join(
              '',
            )}
            valueColor="#FFD700"
            spokenValue={`${score}${t('date.outOfTen')}`}
          />
        )}
      </ResultBox>
      {!!details.compatibility_summary && (
        <ResultBox>
          <ResultLine label={t('date.compatibilityInsight')} />
          <Text style={[TYPOGRAPHY.body, ink]}>{details.compatibility_summary}</Text>
        </ResultBox>
      )}
      {!!details.synopsis && (
        <ResultBox>
          <ResultLine label={t('date.synopsis')} />
          <Text style={[TYPOGRAPHY.story, ink]}>{details.synopsis}</Text>
        </ResultBox>
      )}
      <Button
        title={t('common.close')}
        onPress={onClose}
        style={[styles.dismiss, { backgroundColor: accent }]}
        accessibilityLabel="Close"
        testID="date-results-modal-dismiss-button"
      />
    </PromptBody>
  );
}

/**
 * `banner` spreads the heading type first, so the keys after it win where both set one.
 */
const styles = StyleSheet.create({
  card: { maxWidth: 480, maxHeight: '85%' },
  notice: { alignItems: 'center', gap: SPACING.lg, paddingVertical: SPACING.xl },
  centred: { textAlign: 'center' },
  icon: { fontSize: 56, lineHeight: 72 },
  name: { marginBottom: SPACING.md },
  banner: {
    ...TYPOGRAPHY.heading,
    alignSelf: 'stretch',
    marginTop: SPACING.lg,
    padding: SPACING.md,
    borderWidth: 2,
    borderRadius: BORDER_RADIUS.md,
    textAlign: 'center',
  },
  dismiss: { alignSelf: 'stretch', marginTop: SPACING.lg },
});
