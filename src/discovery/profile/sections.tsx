import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import type { ActiveDate } from '@/chat/types';
import { useTranslation } from '@/i18n/translator';
import { COLORS } from '@/ui/colors';
import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { Switch } from '@/ui/Switch';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

import { PhotoGridPreview } from '../PhotoGridPreview';
import { SecretCard } from '../SecretCard';

import type { ProfileState } from './Profile';

function Section({ title, children }: { title: string; children: ReactNode }) {
  const { colors } = useTheme();
  return (
    <View style={styles.section}>
      <Text style={[TYPOGRAPHY.title, { color: colors.text.primary }]} accessibilityRole="header">
        {title}
      </Text>
      {children}
    </View>
  );
}

interface ContentProps extends Pick<ProfileState, 'lorebookSecrets' | 'secrets' | 'galleryImages'> {
  characterName: string;
  onViewAllPhotos: () => void;
}

export function ProfileContentSections({
  lorebookSecrets,
  secrets,
  galleryImages,
  characterName: name,
  onViewAllPhotos,
}: ContentProps) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  return (
    <>
      {lorebookSecrets.length > 0 && (
        <Section title={t('character.secretsUnlocked')}>
          {lorebookSecrets.map((secret) => (
            <SecretCard key={secret.fact_id} secret={secret} />
          ))}
        </Section>
      )}
      {secrets.length > 0 && (
        <Section title={t('character.momentsShared')}>
          {secrets.map((moment) => (
            <SecretCard key={moment.fact_id} secret={moment} icon="heart" />
          ))}
        </Section>
      )}
      {galleryImages && (
        <Section title={t('character.photos')}>
          {galleryImages.length > 0 ? (
            <PhotoGridPreview
              images={galleryImages}
              onViewAll={onViewAllPhotos}
              characterName={name}
            />
          ) : (
            <Text style={[styles.noPhotos, { color: colors.text.secondary }]}>
              {t('character.noPhotosSentYet', { name })}
            </Text>
          )}
        </Section>
      )}
    </>
  );
}

export function ActiveDateSection({ date }: { date: ActiveDate }) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const { title, current_turn: turn } = date;
  return (
    <Section title={t('character.activeDate')}>
      <View
        style={styles.date}
        accessible
        accessibilityLabel={`Active date: ${title}, Turn ${turn}`}
        testID="character-profile-active-date"
      >
        <Text style={[TYPOGRAPHY.subheading, { color: colors.text.primary }]}>{title}</Text>
        <Text style={[TYPOGRAPHY.note, { color: colors.text.secondary }]}>
          {t('character.turn', { turn })}
        </Text>
      </View>
    </Section>
  );
}

interface NarrationProps {
  characterName: string;
  value: boolean;
  disabled: boolean;
  onValueChange: (value: boolean) => void;
}

export function NarrationSection({ characterName: name, ...control }: NarrationProps) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const label = t('character.alwaysNarrateLabel');
  return (
    <Section title={t('character.narrationSectionTitle')}>
      <View style={styles.setting}>
        <View style={styles.settingWords}>
          <Text style={[TYPOGRAPHY.subheading, { color: colors.text.primary }]}>{label}</Text>
          <Text style={[TYPOGRAPHY.note, { color: colors.text.secondary }]}>
            {t('character.alwaysNarrateDescription', { name })}
          </Text>
        </View>
        <Switch
          {...control}
          accessibilityLabel={label}
          testID="character-profile-always-narrate-switch"
        />
      </View>
    </Section>
  );
}

const styles = StyleSheet.create({
  section: { gap: SPACING.md },
  noPhotos: { ...TYPOGRAPHY.body, paddingVertical: SPACING.md, textAlign: 'center' },
  date: {
    gap: SPACING.xs,
    padding: SPACING.lg,
    borderWidth: 1,
    borderColor: COLORS.primary,
    borderRadius: BORDER_RADIUS.md,
    backgroundColor: `${COLORS.primary}1A`,
  },
  setting: { flexDirection: 'row', alignItems: 'center', gap: SPACING.lg },
  settingWords: { flex: 1, gap: 2 },
});
