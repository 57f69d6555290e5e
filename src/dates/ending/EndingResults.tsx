import { StyleSheet } from 'react-native';

import { useTranslation } from '@/i18n/translator';
import { PromptBody } from '@/ui/PromptBody';
import { SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

import { signedXp, xpColor } from '../results/outcomes';
import { ResultBox, ResultLine } from '../results/ResultParts';
import type { DateCompletion, DateEndingState } from '../types';

interface EndingResultsProps {
  dateState: DateEndingState | null;
  result: DateCompletion | null;
}

/** What the date has come to. The part of the ending that scrolls. */
export function EndingResults({ dateState, result }: EndingResultsProps) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const ink = { color: colors.text.primary };
  const xp = result?.relationship_delta ?? dateState?.relationship_delta ?? 0;
  const score = result?.compatibility_score;

  return (
    <PromptBody testID="date-ending-modal-scroll">
      {!!dateState?.summary && <Text style={[styles.summary, ink]}>{dateState.summary}</Text>}
      {!!result?.compatibility_summary && (
        <ResultBox>
          <ResultLine
            label={t('date.compatibilityInsight')}
            value={typeof score === 'number' ? `${score}${t('date.outOfTen')}` : undefined}
          />
          <Text style={[TYPOGRAPHY.body, ink]}>{result.compatibility_summary}</Text>
        </ResultBox>
      )}
      <ResultBox>
        <ResultLine label={t('date.xpGained')} value={signedXp(xp)} valueColor={xpColor(xp)} />
        {result && (
          <>
            <ResultLine label={t('date.newLevel')} value={String(result.new_relationship_level)} />
            <ResultLine label={t('date.totalXp')} value={String(result.new_relationship_xp)} />
          </>
        )}
      </ResultBox>
    </PromptBody>
  );
}

const styles = StyleSheet.create({
  summary: { ...TYPOGRAPHY.story, lineHeight: 24, marginBottom: SPACING.xs, textAlign: 'center' },
});
