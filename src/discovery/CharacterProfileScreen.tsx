/*
 * Shows a character's profile, either as a scrolling page under a photo carousel or as
 * side-by-side panels on a wide screen. A Profile store loads the data; the screen reads character
 * and match from it and falls back on the route params until they arrive. Both layouts share the
 * same info block, so they differ just in how photos, name and progress are placed.
 */
import type { NativeStackScreenProps } from '@react-navigation/native-stack';
import { useEffect, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import type { RootStackParamList } from '@/core/navigation.types';
import { useStore } from '@/core/Store';
import { useLayoutMode } from '@/core/useLayoutMode';
import { SPACING } from '@/ui/scales';
import { useTheme } from '@/ui/ThemeProvider';
import { XPProgressBar } from '@/wallet/XPProgressBar';

import { AvatarCarousel } from './AvatarCarousel';
import { CategoryPills } from './CategoryPills';
import { NameRow } from './profile/NameRow';
import { Profile } from './profile/Profile';
import { ProfileInfo } from './profile/ProfileInfo';
import { WidePanels } from './WidePanels';

type Props = NativeStackScreenProps<RootStackParamList, 'CharacterProfile'>;

export function CharacterProfileScreen(props: Props) {
  // A changed characterId remounts the whole profile, so the store and the state of the last
  // character are dropped together.
  return <OneProfile key={props.route.params.characterId} {...props} />;
}

function OneProfile({ navigation, route: { params } }: Props) {
  const { colors } = useTheme();
  const { isWide } = useLayoutMode();
  const { bottom } = useSafeAreaInsets();
  // The initialiser runs once per mount, so the store survives later renders. It may ignore
  // changes of the id because the key above forces a new mount.
  const [profile] = useState(() => new Profile(params.characterId));
  // The return value of open serves as the clean-up on unmount.
  useEffect(() => profile.open(), [profile]);
  const character = useStore(profile, (state) => state.character);
  const match = useStore(profile, (state) => state.match);

  const known = params.characterAvatar ? [params.characterAvatar] : [];
  // An empty avatar list counts as none, so the picture the caller passed stays instead of an
  // empty carousel.
  const avatars = character?.avatars?.length ? character.avatars : known;
  const name = character?.name ?? params.characterName;
  // Undefined without a match and without stamina alike. The wide heading passes that on as
  // unknown and makes no claim of presence.
  const isResting = match?.stamina?.is_resting;
  // Without a match this is null or undefined; spreading it adds no props, and the wide layout
  // leaves the bar out.
  const progress = match && {
    level: match.relationship_level,
    xp: match.relationship_xp,
    xpToNextLevel: match.xp_to_next_level,
    themeColor: match.theme_color,
  };
  const goBack = () => navigation.goBack();
  const info = <ProfileInfo profile={profile} params={params} />;

  if (isWide) {
    // The carousel of the narrow layout receives name, categories and progress as props, whereas
    // the wide panels take them as this ready-made heading.
    const heading = (
      <>
        <NameRow
          name={name}
          isOnline={isResting === undefined ? undefined : !isResting}
          color={colors.text.primary}
          presenceColor={colors.text.secondary}
        />
        {progress && <XPProgressBar {...progress} />}
        <CategoryPills categories={character?.categories} />
      </>
    );
    return (
      <WidePanels
        avatars={avatars}
        name={name}
        onBack={goBack}
        heading={heading}
        testID="character-profile-wide"
      >
        {info}
      </WidePanels>
    );
  }

  return (
    <ScrollView
      contentContainerStyle={{ paddingBottom: bottom }}
      showsVerticalScrollIndicator={false}
    >
      <AvatarCarousel
        avatars={avatars}
        onBack={goBack}
        characterName={name}
        isOnline={match ? !isResting : undefined}
        categories={character?.categories}
        {...progress}
      />
      <View style={styles.info}>{info}</View>
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  info: { paddingHorizontal: SPACING.lg, paddingVertical: SPACING.xl },
});
