/*
 * Shows the player's own characters as a paged grid. A CharacterPages store holds the items, the
 * kind of loading under way and whether it failed. Gaining focus refreshes it, and nearing the end
 * of the list asks for more. The measured width of the screen decides the number of columns and
 * the side of a tile, so no grid is drawn until layout has reported one. A tile opens the detail
 * screen, and an empty result offers to create a character.
 */
import { useFocusEffect } from '@react-navigation/native';
import type { NativeStackScreenProps } from '@react-navigation/native-stack';
import { useCallback, useState, type ReactNode } from 'react';
import { ActivityIndicator, FlatList, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import type { ExploreStackParamList } from '@/core/navigation.types';
import { useStore } from '@/core/Store';
import { useLayoutMode } from '@/core/useLayoutMode';
import { CustomsTile } from '@/discovery/CustomsTile';
import { useTranslation } from '@/i18n/translator';
import { ErrorNotice, LoadingNotice } from '@/ui/Notice';
import { SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';
import { useAppRefresh } from '@/ui/useAppForeground';

import { CharacterPages } from './mine/CharacterPages';
import { GridHeader } from './mine/GridHeader';
import { OwnTile } from './tiles/OwnTile';
import type { CustomCharacter } from './types';
import { useIsCreationFree } from './useIsCreationFree';

/**
 * PADDING and GAP serve both the styles below and the width sums in the component. Changing a
 * style without them would make the tiles too wide or too narrow for their row.
 */
const PADDING = SPACING.lg;
const GAP = SPACING.md;

type Props = NativeStackScreenProps<ExploreStackParamList, 'CustomsGrid'>;

export function MyCustomsGridScreen({ navigation }: Props) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const { isWide } = useLayoutMode();
  const { top, bottom } = useSafeAreaInsets();
  const isFree = useIsCreationFree();
  // One store per mount, kept in state so that refresh and loadMore act on the same pages
  // throughout.
  const [pages] = useState(() => new CharacterPages());
  const { items, loading, hasFailed } = useStore(pages, (state) => state);
  // Needs a function that stays the same between renders, since useFocusEffect runs again for a
  // new one.
  useFocusEffect(pages.refresh);
  // Only a failure with nothing to show is retried. Where some items are already listed, they are
  // left as they are. The dependencies keep the callback from judging by old values.
  useAppRefresh(() => {
    if (hasFailed && items.length === 0) pages.refresh();
  }, [pages, hasFailed, items]);

  const [width, setWidth] = useState(0);
  const room = width - 2 * PADDING;
  // About 200 wide per tile, held between 2 and 4: a room of 700 gives 3 columns, 1000 gives 5 cut
  // to 4, and 350 gives 1 raised to 2. The lower bound also matters to FlatList, which rejects
  // columnWrapperStyle with a single column.
  const columns = isWide ? Math.min(4, Math.max(2, Math.floor(room / 200))) : 2;
  // Three columns have two gaps between them, so each side is a third of what is left of the room
  // after two gaps. Before the first layout width is 0 and this is negative, which body never lets
  // through to a tile.
  const side = (room - GAP * (columns - 1)) / columns;

  // The whole character travels in the route params, which lets the detail screen draw before its
  // own load is done.
  const open = useCallback(
    (character: CustomCharacter) => navigation.navigate('MyCharacterDetail', { character }),
    [navigation],
  );

  function body(): ReactNode {
    // The order of these cases matters. Loading takes the whole body only while there are no
    // items, so a refresh with items keeps the list on screen. The failure and empty cases come
    // last, once nothing is loading.
    if (width === 0 || (loading && items.length === 0)) {
      return <LoadingNotice testID="customs-grid-loading" />;
    }
    if (items.length > 0) {
      // FlatList cannot change numColumns while mounted and throws if it does. Using the column
      // count as the key mounts a new list instead, at the cost of the scroll position.
      return (
        <FlatList
          key={columns}
          data={items}
          numColumns={columns}
          showsVerticalScrollIndicator={false}
          contentContainerStyle={[styles.list, isWide && { paddingBottom: bottom + SPACING.xl }]}
          columnWrapperStyle={styles.row}
          keyExtractor={({ character_id }) => character_id}
          renderItem={({ item }) => (
            <OwnTile
              character={item}
              side={side}
              onPress={open}
              testID={`customs-grid-tile-${item.character_id}`}
            />
          )}
          onEndReached={pages.loadMore}
          onEndReachedThreshold={0.5}
          ListFooterComponent={
            loading === 'more' ? (
              <ActivityIndicator color={colors.primary} testID="customs-grid-footer-loading" />
            ) : null
          }
          testID="customs-grid-list"
        />
      );
    }
    // Reached with a known width, no items and no load running. The failure flag is what separates
    // a load that went wrong from a player who has no characters.
    return hasFailed ? (
      <ErrorNotice
        text={t('character.couldntLoadCharacters')}
        retry={{
          title: t('character.tryAgain'),
          onPress: pages.refresh,
          accessibilityLabel: 'Retry loading your characters',
          testID: 'customs-grid-retry',
        }}
        testID="customs-grid-error"
      />
    ) : (
      <View style={styles.middle} testID="customs-grid-empty">
        <Text style={[styles.heading, { color: colors.text.primary }]} accessibilityRole="header">
          {t('character.noCharactersYet')}
        </Text>
        <Text style={[styles.text, { color: colors.text.secondary }]}>
          {t('character.createFirstCharacter')}
        </Text>
        <CustomsTile
          label={t('character.createNew')}
          icon="add-circle-outline"
          dashed
          alert={isFree}
          tileWidth={Math.min(280, room)}
          onPress={() => navigation.navigate('CharacterCreation')}
          testID="customs-grid-empty-create"
        />
      </View>
    );
  }

  return (
    <View
      // The wide layout has neither a header above its tabs nor a bar below them.
      style={[styles.screen, isWide && { paddingTop: top }]}
      // A browser gives a covered screen no width, and the list would lose its place.
      onLayout={({ nativeEvent: { layout } }) => layout.width > 0 && setWidth(layout.width)}
      testID="customs-grid-screen"
    >
      <GridHeader onBack={() => navigation.goBack()} />
      {body()}
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  middle: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: GAP, padding: PADDING },
  heading: { ...TYPOGRAPHY.headline, textAlign: 'center' },
  text: { ...TYPOGRAPHY.body, marginBottom: SPACING.sm, textAlign: 'center' },
  list: { gap: GAP, paddingTop: SPACING.sm, paddingHorizontal: PADDING, paddingBottom: SPACING.xl },
  row: { gap: GAP },
});
