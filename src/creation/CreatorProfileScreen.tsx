/*
 * Shows a creator's characters as a grid of two columns under a header, for the username in the
 * route. The query's result decides between a loading notice, an error notice and the list, and a
 * tap on a tile opens that character's profile with the name and picture already at hand. An
 * unknown creator is no error here: the list is drawn empty, with the header and a notice in it.
 */
import type { NativeStackScreenProps } from '@react-navigation/native-stack';
import { useQuery } from '@tanstack/react-query';
import { useCallback } from 'react';
import { FlatList, Pressable, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { isNotFound } from '@/api/failures';
import type { RootStackParamList } from '@/core/navigation.types';
import { useTranslation } from '@/i18n/translator';
import { DirectionalIcon } from '@/ui/DirectionalIcon';
import { LoadingNotice, Notice } from '@/ui/Notice';
import { SPACING } from '@/ui/scales';
import { useTheme } from '@/ui/ThemeProvider';

import { creatorProfileQuery } from './queries';
import { CharacterTile } from './tiles/CharacterTile';
import { CreatorHeader } from './tiles/CreatorHeader';
import type { CreatorCharacter } from './types';

type Props = NativeStackScreenProps<RootStackParamList, 'CreatorProfile'>;

export function CreatorProfileScreen({ navigation, route }: Props) {
  const { username } = route.params;
  const { t } = useTranslation();
  const { colors } = useTheme();
  const { top, bottom } = useSafeAreaInsets();
  // TanStack Query keeps the last good data beside the error of a failed refetch. Reading `data`
  // alone would therefore leave old tiles on the screen after a creator has gone.
  const { data, error, isPending } = useQuery(creatorProfileQuery(username));
  // An unknown handle reads as a creator without characters, whatever was known of it before.
  const profile = error ? undefined : data;

  // Kept stable between renders, so that the tiles don't get a new `onPress` each time. A picture
  // URL that is null or empty is passed on as undefined.
  const open = useCallback(
    ({ character_id, name, reference_image_url }: CreatorCharacter) =>
      navigation.navigate('CharacterProfile', {
        characterId: character_id,
        characterName: name,
        characterAvatar: reference_image_url || undefined,
      }),
    [navigation],
  );

  // The order of the cases matters: a not-found error has to get past the second one to reach the
  // list, where `profile` is undefined and the empty notice shows. Any other error stops at the
  // error notice.
  return (
    <View style={[styles.screen, { paddingTop: top + SPACING.sm }]}>
      <Pressable
        style={styles.back}
        onPress={() => navigation.goBack()}
        accessibilityRole="button"
        accessibilityLabel="Go back"
        testID="creator-profile-back"
      >
        <DirectionalIcon name="chevron-back" size={28} color={colors.text.primary} />
      </Pressable>
      {isPending ? (
        <LoadingNotice testID="creator-profile-loading" />
      ) : error && !isNotFound(error) ? (
        <Notice text={t('character.couldntLoadCreatorProfile')} testID="creator-profile-error" />
      ) : (
        <FlatList
          data={profile?.characters}
          numColumns={2}
          showsVerticalScrollIndicator={false}
          contentContainerStyle={[styles.list, { paddingBottom: bottom + SPACING.xl }]}
          keyExtractor={({ character_id }) => `creator-profile-${character_id}`}
          renderItem={({ item, index }) => (
            <View style={styles.cell}>
              <CharacterTile
                character={item}
                onPress={open}
                testID={`creator-profile-tile-${index}`}
              />
            </View>
          )}
          ListHeaderComponent={
            <CreatorHeader username={username} avatarUrl={profile?.default_avatar_url} />
          }
          ListEmptyComponent={<Notice text={t('character.creatorNoCharacters')} />}
          testID={profile?.characters.length ? 'creator-profile-list' : 'creator-profile-not-found'}
        />
      )}
    </View>
  );
}

/**
 * Each cell pads its tile by half a gap, so two neighbours stand a whole gap apart, and the list
 * takes that half off its own side padding. Were `md` 12 and `lg` 16, the list would pad 10 and
 * the cell 6, which puts the outer tiles 16 from the edge.
 */
const HALF_GAP = SPACING.md / 2;

const styles = StyleSheet.create({
  screen: { flex: 1 },
  back: {
    width: 44,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
    marginStart: SPACING.sm,
  },
  // Across a whole tablet, two square tiles would each be higher than the screen.
  list: {
    width: '100%',
    maxWidth: 640,
    alignSelf: 'center',
    paddingHorizontal: SPACING.lg - HALF_GAP,
  },
  cell: { width: '50%', padding: HALF_GAP },
});
