import { useNavigation } from '@react-navigation/native';
import { Pressable, StyleSheet, View } from 'react-native';

import type { RootStackParamList } from '@/core/navigation.types';
import { useStore } from '@/core/Store';
import { useTranslation } from '@/i18n/translator';
import { LoadingNotice, Notice } from '@/ui/Notice';
import { SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

import type { Character } from '../types';

import { BioSection } from './BioSection';
import type { Profile } from './Profile';
import { ActiveDateSection, NarrationSection, ProfileContentSections } from './sections';

interface ProfileInfoProps {
  profile: Profile;
  params: RootStackParamList['CharacterProfile'];
}

/** All that stands under, or beside, the photos. */
export function ProfileInfo({ profile, params }: ProfileInfoProps) {
  const { t } = useTranslation();
  const navigation = useNavigation();
  const { character, match, isLoading, hasFailed, isSavingNarration, ...lists } = useStore(
    profile,
    (state) => state,
  );

  if (isLoading) {
    return (
      <LoadingNotice accessibilityLabel="Loading profile" testID="character-profile-loading" />
    );
  }
  if (!character || hasFailed) {
    return (
      <Notice
        text={t('character.unableToLoadProfile')}
        accessibilityLabel="Unable to load profile information"
        testID="character-profile-error"
      />
    );
  }

  // A creator's page also leads to those whom the player hasn't matched.
  if (!match) return <Introduction character={character} />;

  return (
    <View style={styles.info}>
      <Introduction character={character} />
      <ProfileContentSections
        {...lists}
        characterName={params.characterName}
        onViewAllPhotos={() =>
          navigation.navigate('CharacterGallery', { ...params, matchId: match.match_id })
        }
      />
      {match.active_date && <ActiveDateSection date={match.active_date} />}
      <NarrationSection
        characterName={params.characterName}
        value={match.always_narrate === true}
        disabled={isSavingNarration}
        onValueChange={(wanted) => void profile.setAlwaysNarrate(wanted)}
      />
    </View>
  );
}

function Introduction({ character }: { character: Character }) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const navigation = useNavigation();
  const { tagline, description, is_user_created, creator_username: username } = character;
  return (
    <View style={styles.introduction}>
      {!!tagline && (
        <Text
          style={[TYPOGRAPHY.heading, { color: colors.text.primary }]}
          testID="character-profile-tagline"
        >
          {tagline}
        </Text>
      )}
      {is_user_created && !!username && (
        <Pressable
          style={styles.link}
          onPress={() => navigation.navigate('CreatorProfile', { username })}
          hitSlop={SPACING.md}
          accessibilityRole="link"
          accessibilityLabel={`Created by @${username}`}
          testID="character-profile-created-by"
        >
          <Text style={[TYPOGRAPHY.label, { color: colors.primary }]}>
            {t('character.createdBy', { username })}
          </Text>
        </Pressable>
      )}
      {!!description && <BioSection description={description} />}
    </View>
  );
}

const styles = StyleSheet.create({
  info: { gap: SPACING.xl },
  introduction: { gap: SPACING.sm },
  link: { alignSelf: 'flex-start' },
});
