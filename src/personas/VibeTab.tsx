import type { ReactNode } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';

import type { Id } from '@/api/types';
import { useTranslation } from '@/i18n/translator';
import { Button } from '@/ui/Button';
import { LoadErrorState } from '@/ui/LoadErrorState';
import { SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

import type { DatingPersonaState } from './types';
import { Personality } from './vibe/Personality';
import { usePersonalityProfile } from './vibe/usePersonalityProfile';

interface Props {
  datingState: DatingPersonaState | null;
  /** This and the next two are about the dating state. */
  isLoading: boolean;
  loadError: boolean;
  onRetry?: () => void;
  personaId?: Id | null;
}

/** What the server has made out about the player's way of dating. */
export function VibeTab({ datingState, isLoading, loadError, onRetry, personaId }: Props) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const { data: profile, isFetching, isError, refetch } = usePersonalityProfile(personaId);

  if (isLoading) return <Notice spinner="large" text={t('persona.analyzing')} />;
  if (!datingState) {
    return loadError && onRetry ? (
      <LoadErrorState
        message={t('persona.loadVibeErrorMessage')}
        onRetry={onRetry}
        testID="vibe-load-error"
      />
    ) : (
      <Notice text={t('persona.emptyCreatePersona')} />
    );
  }

  return (
    <View style={styles.tab}>
      <Text style={[styles.heading, { color: colors.text.secondary }]} accessibilityRole="header">
        Vibe
      </Text>
      {isFetching ? (
        <Notice spinner="small" text={t('persona.loadingInsights')} />
      ) : isError ? (
        <Notice text="Failed to load personality profile">
          <Button title={t('common.retry')} size="small" onPress={() => void refetch()} />
        </Notice>
      ) : (
        profile && <Personality profile={profile} datingState={datingState} />
      )}
    </View>
  );
}

interface NoticeProps {
  spinner?: 'small' | 'large';
  text: string;
  children?: ReactNode;
}

function Notice({ spinner, text, children }: NoticeProps) {
  const { colors } = useTheme();
  return (
    <View style={styles.notice}>
      {spinner && <ActivityIndicator size={spinner} color={colors.primary} />}
      <Text style={[styles.noticeText, { color: colors.text.secondary }]}>{text}</Text>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  tab: { gap: SPACING.md },
  heading: { ...TYPOGRAPHY.label, letterSpacing: 1.5, textTransform: 'uppercase' },
  notice: { alignItems: 'center', gap: SPACING.md, padding: SPACING.xxl },
  noticeText: { ...TYPOGRAPHY.body, textAlign: 'center' },
});
