/*
 * Shows a rail of the player's own characters and takes a tap on it to the wizard or to the
 * character's detail. The query only decides here whether the rail is drawn at all.
 */
import { useFocusEffect } from '@react-navigation/native';
import { useQuery } from '@tanstack/react-query';
import { useCallback } from 'react';
import { StyleSheet, View } from 'react-native';

import { MyCharactersRailHeader } from '@/creation/MyCharactersRailHeader';
import { myCharactersQuery } from '@/creation/queries';
import type { CustomCharacter } from '@/creation/types';

import { GRID_GAP, GRID_PADDING } from './grid';
import { useExploreNavigation } from './navigation';

/** A short way to the player's characters. Without any it would only repeat the create tile. */
export function OwnCharacters() {
  const navigation = useExploreNavigation();
  // `cancelRefetch: false` below joins a request that is already under way, so the first focus
  // doesn't restart the one that mounting has begun.
  const { data, refetch } = useQuery(myCharactersQuery);
  // The player may be coming back from the wizard.
  useFocusEffect(useCallback(() => void refetch({ cancelRefetch: false }), [refetch]));

  const create = useCallback(() => navigation.navigate('CharacterCreation'), [navigation]);
  const open = useCallback(
    (character: CustomCharacter) => navigation.navigate('MyCharacterDetail', { character }),
    [navigation],
  );

  // Covers a list that hasn't loaded as well as an empty one. It has to stay below the hooks,
  // which React needs in the same order at every render.
  if (!data?.characters.length) return null;
  return (
    <View style={styles.edgeToEdge}>
      <MyCharactersRailHeader onCreatePress={create} onCharacterPress={open} />
    </View>
  );
}

/**
 * The negative margin takes back the padding of the scroll view around it.
 */
const styles = StyleSheet.create({
  edgeToEdge: { marginHorizontal: -GRID_PADDING, marginBottom: GRID_GAP },
});
