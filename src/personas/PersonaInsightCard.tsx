/*
 * Loads the insight for one persona and draws it in a panel with icon, title and text. While a
 * request is running a skeleton of the same layout takes its place, and after a failure or an
 * empty result nothing is drawn.
 */
import { useQuery } from '@tanstack/react-query';
import { StyleSheet, View } from 'react-native';

import { APIService } from '@/api/apiService';
import type { Id } from '@/api/types';
import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

import { personaKeys } from './keys';
import { ASKED_ONCE } from './personaQueries';
import { Panel } from './vibe/Panel';

/** Takes no room where there is no insight to be had. */
export function PersonaInsightCard({ personaId }: { personaId: Id }) {
  const { colors } = useTheme();
  // The id is part of the query key, so a change of persona starts a separate query and does not
  // show the last persona's insight. The shared options are spread first, so they cannot replace
  // the key or the function.
  const { data, isFetching, isError } = useQuery({
    ...ASKED_ONCE,
    queryKey: personaKeys.insight(personaId),
    queryFn: () => APIService.getPersonaInsight(personaId),
  });

  // Fetching is checked first, so a repeated request shows the skeleton again, even after an error
  // or over data already loaded.
  if (isFetching) return <Skeleton />;
  if (isError || !data) return null;
  return (
    <Panel style={styles.card}>
      <View style={styles.header}>
        <Text style={styles.icon}>{data.icon}</Text>
        <Text style={[styles.title, { color: colors.text.primary }]}>{data.title}</Text>
      </View>
      <Text style={[styles.content, { color: colors.text.secondary }]}>{data.content}</Text>
    </Panel>
  );
}

/**
 * Uses the same card and header styles as the loaded insight, so the padding and gaps stay the
 * same when the text arrives.
 */
function Skeleton() {
  const { colors, theme } = useTheme();
  // In the dark the secondary background is the card's own colour.
  const backgroundColor = colors.background[theme === 'dark' ? 'tertiary' : 'secondary'];
  const bone = { backgroundColor, borderRadius: BORDER_RADIUS.round };
  return (
    <Panel style={styles.card} aria-busy testID="persona-insight-skeleton">
      <View style={styles.header}>
        <View style={[bone, { width: 24, height: 24 }]} />
        <View style={[bone, { width: 120, height: 18 }]} />
      </View>
      <View style={[bone, { height: 16 }]} />
      <View style={[bone, { width: '70%', height: 16 }]} />
    </Panel>
  );
}

const styles = StyleSheet.create({
  card: { gap: SPACING.sm, padding: SPACING.lg },
  header: { flexDirection: 'row', alignItems: 'center', gap: SPACING.sm },
  icon: { fontSize: 24 },
  title: { ...TYPOGRAPHY.subheading, flex: 1 },
  content: { ...TYPOGRAPHY.body, lineHeight: 22 },
});
