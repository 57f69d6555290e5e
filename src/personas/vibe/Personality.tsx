import { useState } from 'react';
import { Pressable, StyleSheet } from 'react-native';

import { useTranslation } from '@/i18n/translator';
import { SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

import { ArchetypeCard } from '../ArchetypeCard';
import { GhostedRadarChart } from '../GhostedRadarChart';
import { LockedSectionPlaceholder } from '../LockedSectionPlaceholder';
import { RadarChart } from '../RadarChart';
import { isCalculating } from '../traits';
import type { DatingPersonaState, PersonalityProfile, VibeSectionKey } from '../types';

import { NarrativeAccordion } from './NarrativeAccordion';
import { RadarModal } from './RadarModal';
import { sectionText, VIBE_SECTIONS } from './sections';

interface Props {
  profile: PersonalityProfile;
  datingState: DatingPersonaState;
}

const RADAR_SIZE = 220;

export function Personality({ profile, datingState }: Props) {
  const { t } = useTranslation();
  const [collapsed, setCollapsed] = useState<Partial<Record<VibeSectionKey, boolean>>>({});

  return (
    <>
      <ArchetypeCard
        archetype={profile.archetype}
        dataCollectionStatus={profile.data_collection_status}
        lastUpdated={profile.last_updated}
        testID="archetype-card"
      />
      <Radar profile={profile} datingState={datingState} />
      {VIBE_SECTIONS.map(({ key, title, level }) => {
        const content = sectionText(key, profile.sections[key]);
        return (
          content && (
            <NarrativeAccordion
              key={key}
              title={t(title)}
              content={content}
              level={level}
              isExpanded={!collapsed[key]}
              onToggle={() => setCollapsed((before) => ({ ...before, [key]: !before[key] }))}
              testID={`narrative-accordion-${key}`}
            />
          )
        );
      })}
      {profile.locked_sections?.map(({ unlock_level: level }, index) => (
        <LockedSectionPlaceholder
          key={index}
          unlockLevel={level}
          testID={`locked-placeholder-lvl-${level}`}
        />
      ))}
    </>
  );
}

function Radar({ profile, datingState: { traits } }: Props) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const [isOpen, setOpen] = useState(false);
  const isGhosted = isCalculating(profile.traits);

  return (
    <>
      <Pressable
        onPress={() => setOpen(true)}
        style={({ pressed }) => [styles.radar, pressed && styles.pressed]}
        // The ghosted chart has buttons of its own, which one around them would hide.
        accessible={!isGhosted}
        accessibilityRole={isGhosted ? undefined : 'button'}
        testID="vibe-radar"
      >
        {isGhosted ? (
          <GhostedRadarChart
            traits={profile.traits}
            size={RADAR_SIZE}
            testID="ghosted-radar-chart"
          />
        ) : (
          <>
            <RadarChart traits={traits} size={RADAR_SIZE} iconOnly animated={false} />
            <Text style={[TYPOGRAPHY.caption, { color: colors.text.secondary }]}>
              {t('persona.tapToExpand')}
            </Text>
          </>
        )}
      </Pressable>
      <RadarModal
        visible={isOpen}
        onClose={() => setOpen(false)}
        traits={traits}
        traitsV2={profile.traits}
      />
    </>
  );
}

const styles = StyleSheet.create({
  radar: { alignItems: 'center', gap: SPACING.sm, paddingVertical: SPACING.sm },
  pressed: { opacity: 0.8 },
});
