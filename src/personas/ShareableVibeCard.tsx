import type { Ref } from 'react';
import { StyleSheet, View } from 'react-native';

import { settings } from '@/platform/settings';
import { COLORS } from '@/ui/colors';
import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { TYPOGRAPHY } from '@/ui/typography';

import { RadarChart } from './RadarChart';
import type { DatingPersonaState, PersonaArchetype } from './types';

interface Props {
  archetype: PersonaArchetype;
  traits: DatingPersonaState['traits'];
  /** For a host that captures the card as a picture. */
  ref?: Ref<View>;
}

export function ShareableVibeCard({ archetype, traits, ref }: Props) {
  return (
    <View ref={ref} collapsable={false} style={styles.card}>
      <View style={styles.header}>
        <Text style={styles.icon}>{archetype.icon}</Text>
        <Text style={styles.name}>{archetype.name}</Text>
      </View>
      <Text style={styles.tagline}>“{archetype.tagline}”</Text>
      <View style={styles.chart}>
        <RadarChart traits={traits} size={280} animated={false} />
      </View>
      <View style={styles.branding}>
        <Text style={styles.invitation}>Discover your vibe at</Text>
        <Text style={styles.address}>{settings.webAppUrl.replace(/^https?:\/\//, '')}</Text>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  card: {
    width: 340,
    alignItems: 'center',
    gap: SPACING.sm,
    padding: SPACING.xl,
    borderRadius: BORDER_RADIUS.xxl,
    backgroundColor: COLORS.surface,
    boxShadow: `0 4px 16px ${COLORS.shadow.light}`,
  },
  header: { maxWidth: '100%', flexDirection: 'row', alignItems: 'center', gap: SPACING.sm },
  icon: { fontSize: 36 },
  name: { flexShrink: 1, fontFamily: 'DMSans-Bold', fontSize: 28, color: COLORS.text.primary },
  tagline: { ...TYPOGRAPHY.story, textAlign: 'center', color: COLORS.text.secondary },
  chart: { paddingVertical: SPACING.xxl },
  branding: {
    alignSelf: 'stretch',
    alignItems: 'center',
    paddingTop: SPACING.lg,
    borderTopWidth: 1,
    borderTopColor: COLORS.border.light,
  },
  invitation: { ...TYPOGRAPHY.caption, color: COLORS.text.tertiary },
  address: { ...TYPOGRAPHY.subheading, color: COLORS.primary },
});
