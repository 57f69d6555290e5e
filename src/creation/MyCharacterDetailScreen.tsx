/*
 * Shows one of the player's own characters, with its photos, words, actions and dialogs. The route
 * brings a character that can be drawn at once, while an OwnCharacter store loads the fuller
 * detail on each focus and takes the place of the route's values where it has them. Share and chat
 * go through that store, which the actions and dialogs also receive. The same blocks are arranged
 * in panels on a wide layout and in a scroll view on a narrow one.
 */
import { useFocusEffect } from '@react-navigation/native';
import type { NativeStackScreenProps } from '@react-navigation/native-stack';
import { useQueryClient } from '@tanstack/react-query';
import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { usePostHogTracking } from '@/analytics/usePostHogTracking';
import type { ExploreStackParamList } from '@/core/navigation.types';
import { useStore } from '@/core/Store';
import { useLayoutMode } from '@/core/useLayoutMode';
import { AvatarCarousel } from '@/discovery/AvatarCarousel';
import { CategoryPills } from '@/discovery/CategoryPills';
import { WidePanels } from '@/discovery/WidePanels';
import { SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

import { creationKeys } from './keys';
import { DetailActions } from './mine/DetailActions';
import { DetailDialogs } from './mine/DetailDialogs';
import { DetailPhotos } from './mine/DetailPhotos';
import { OwnCharacter } from './mine/OwnCharacter';
import { openOwnedChat } from './openOwnedChat';
import { PopularityBadge } from './PopularityBadge';

type Props = NativeStackScreenProps<ExploreStackParamList, 'MyCharacterDetail'>;

export function MyCharacterDetailScreen(props: Props) {
  // OneCharacter keeps its store in state, and state outlives a change of route params. The key
  // forces a fresh mount for another id. Without it the new character would be drawn with the old
  // one's detail and visibility.
  return <OneCharacter key={props.route.params.character.character_id} {...props} />;
}

function OneCharacter({ navigation, route }: Props) {
  const { character } = route.params;
  const { character_id: characterId, name, tagline, reference_image_url } = character;
  const { colors } = useTheme();
  const { isWide } = useLayoutMode();
  const { bottom } = useSafeAreaInsets();
  const { trackShareIntentTapped } = usePostHogTracking();
  const cache = useQueryClient();
  // The initialiser runs once, so the store lasts as long as the mount. Its callback marks the
  // list of own characters as stale, which makes mounted queries under that key fetch again.
  const [own] = useState(
    () =>
      new OwnCharacter(character, () =>
        cache.invalidateQueries({ queryKey: creationKeys.myCharacters }),
      ),
  );
  // useFocusEffect runs again whenever it is given a different function. The store's own method
  // can be passed bare because the store never changes here. An inline arrow would be new at each
  // render and would load each time.
  useFocusEffect(own.load);
  const detail = useStore(own, (state) => state.detail);
  const visibility = useStore(own, (state) => state.visibility);

  const portrait = reference_image_url ? [reference_image_url] : [];
  // An empty gallery counts as none: a detail with [] and a character with a reference image give
  // one photo. With neither, the list is empty.
  const photos = detail?.gallery_image_urls?.length ? detail.gallery_image_urls : portrait;
  // Undefined hides the likes of a character that isn't public. The ?? lets a loaded 0 win over
  // the route's count: 0 against 12 gives 0, where || would give 12.
  const likes = visibility === 'public' ? (detail?.like_count ?? character.like_count) : undefined;
  // A reply that comes after the player has left takes them nowhere.
  const goBack = () => navigation.isFocused() && navigation.goBack();

  function share(): void {
    trackShareIntentTapped({ characterId, characterName: name, visibility });
    own.set({ dialog: 'share' });
  }

  // Called back by findChat, possibly after a wait, so a player who has moved on is not pulled
  // into the chat. The avatar is the reference image, not the first gallery photo, and is
  // undefined when the character has none.
  function openChat(matchId: string, isNewMatch: boolean): void {
    if (!navigation.isFocused()) return;
    const characterAvatar = portrait[0];
    openOwnedChat(
      { matchId, characterId, characterName: name, characterAvatar, isNewMatch },
      isWide,
    );
  }

  // Used by both layouts. The words' wrapper is left out when it would be empty, because the gap
  // between sections would still be drawn around it. The !! turns an empty string into false, as
  // React Native does not accept bare strings inside a View.
  const info = (
    <View style={styles.sections}>
      {!!(tagline || detail?.description) && (
        <View style={styles.words}>
          {!!tagline && (
            <Text
              style={[TYPOGRAPHY.heading, { color: colors.text.primary }]}
              testID="my-character-detail-tagline"
            >
              {tagline}
            </Text>
          )}
          {!!detail?.description && (
            <Text
              style={[TYPOGRAPHY.body, { color: colors.text.secondary }]}
              testID="my-character-detail-description"
            >
              {detail.description}
            </Text>
          )}
        </View>
      )}
      {!isWide && <DetailPhotos character={character} urls={detail?.gallery_image_urls} />}
      <DetailActions
        own={own}
        name={name}
        onShare={share}
        onChat={() => void own.findChat(openChat)}
      />
    </View>
  );

  // Goes to the wide panels only. On a narrow layout the carousel is given the same name, tags and
  // likes as props, so a change here usually needs one there too.
  const heading = (
    <>
      {likes !== undefined && <PopularityBadge variant="tile" likeCount={likes} />}
      <Text
        style={[styles.name, { color: colors.text.primary }]}
        numberOfLines={1}
        accessibilityRole="header"
      >
        {name}
      </Text>
      <CategoryPills categories={detail?.tags} />
    </>
  );

  return (
    <View style={styles.screen} testID="my-character-detail-screen">
      {isWide ? (
        <WidePanels
          avatars={photos}
          name={name}
          onBack={goBack}
          heading={heading}
          testID="my-character-detail-wide"
        >
          {info}
        </WidePanels>
      ) : (
        <ScrollView
          contentContainerStyle={{ paddingBottom: bottom + SPACING.xl }}
          showsVerticalScrollIndicator={false}
        >
          <AvatarCarousel
            avatars={photos}
            onBack={goBack}
            characterName={name}
            categories={detail?.tags}
            popularityLikeCount={likes}
            isUnderHeader
          />
          <View style={styles.underPhoto}>{info}</View>
        </ScrollView>
      )}
      <DetailDialogs own={own} name={name} onDiscarded={goBack} />
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  underPhoto: { paddingTop: SPACING.xl, paddingHorizontal: SPACING.lg },
  sections: { gap: SPACING.xl },
  words: { gap: SPACING.sm },
  name: { fontFamily: 'DMSans-Bold', fontSize: 28 },
});
