/*
 * Draws an archetype in a panel: icon and heading, the quoted tagline, and at times a line of
 * status. `is_revealed` decides both the heading and the source of the status. A revealed
 * archetype shows its name and says that it evolves; one that isn't shows a general heading
 * instead, though its icon and tagline appear all the same.
 */
import { StyleSheet } from 'react-native';

import { useTranslation } from '@/i18n/translator';
import { getRelativeTime } from '@/notifications/relativeTime';
import { SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

import type { PersonaArchetype, PersonalityProfile } from './types';
import { Panel } from './vibe/Panel';

interface Props {
  archetype: PersonaArchetype;
  /**
   * Has an effect only while the archetype is not revealed.
   */
  dataCollectionStatus?: PersonalityProfile['data_collection_status'];
  /**
   * Has an effect only once the archetype is revealed; without a timestamp the text leaves out the
   * time.
   */
  lastUpdated?: PersonalityProfile['last_updated'];
  testID?: string;
}

export function ArchetypeCard({ archetype, dataCollectionStatus, lastUpdated, testID }: Props) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const { icon, name, tagline, is_revealed } = archetype;

  const evolving = lastUpdated?.timestamp
    ? t('persona.evolvingUpdated', { time: getRelativeTime(t, new Date(lastUpdated.timestamp)) })
    : t('persona.evolving');
  // False or undefined outside the early stage, and then an archetype that isn't revealed has no
  // status line at all.
  const learning = dataCollectionStatus?.is_early_stage && t('persona.learningFromConversations');
  const status = is_revealed ? evolving : learning;

  return (
    <Panel style={styles.card} testID={testID}>
      <Text style={[styles.name, { color: colors.text.primary }]}>
        {icon} {is_revealed ? name : t('persona.discovering')}
      </Text>
      <Text style={[styles.tagline, { color: colors.text.primary }]}>“{tagline}”</Text>
      {status && <Text style={[styles.status, { color: colors.text.secondary }]}>{status}</Text>}
    </Panel>
  );
}

const styles = StyleSheet.create({
  card: { gap: SPACING.sm, padding: SPACING.xl },
  name: { ...TYPOGRAPHY.headline, textAlign: 'center' },
  tagline: { ...TYPOGRAPHY.story, textAlign: 'center' },
  status: { ...TYPOGRAPHY.caption, textAlign: 'center' },
});
