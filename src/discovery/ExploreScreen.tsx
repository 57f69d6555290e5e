import type { NativeStackScreenProps } from '@react-navigation/native-stack';
import { useCallback, useEffect, useState } from 'react';
import { StyleSheet, View, type LayoutChangeEvent } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { analyticsLog } from '@/analytics/analyticsLog';
import { logger } from '@/core/logger';
import type { ExploreStackParamList } from '@/core/navigation.types';
import { useLayoutMode } from '@/core/useLayoutMode';
import { useTranslation } from '@/i18n/translator';
import { keyValueStore } from '@/platform/keyValueStore';
import { LoadingNotice, Notice } from '@/ui/Notice';
import { useTheme } from '@/ui/ThemeProvider';

import { isGenreKey } from './categories';
import { CategoryTile, type NamedCategory } from './explore/CategoryTile';
import { CommunityTiles } from './explore/CommunityTiles';
import { gridOf } from './explore/grid';
import { Sections, Segments } from './explore/layouts';
import { useActiveDraft } from './explore/useActiveDraft';
import { useCategories } from './explore/useCategories';
import { useSegment } from './explore/useSegment';
import { DISCOVERY_FLAGS } from './keys';
import type { ExploreCategory } from './types';

type Props = NativeStackScreenProps<ExploreStackParamList, 'ExploreGrid'>;

export function ExploreScreen({ navigation, route }: Props) {
  const { t } = useTranslation();
  const isDark = useTheme().theme === 'dark';
  const { isWide } = useLayoutMode();
  const { top } = useSafeAreaInsets();
  const { groups, status, isFetching, refetch } = useCategories();
  const draft = useActiveDraft();
  const choice = useSegment(isWide, route.params?.initialSegment);
  const [width, setWidth] = useState(0);
  const { tileWidth } = gridOf(width, isWide);

  useEffect(() => {
    keyValueStore
      .set(DISCOVERY_FLAGS.exploreVisited, 'true')
      .catch(() => logger.warn('ExploreScreen: failed to persist explore_tab_visited'));
  }, []);

  // A browser gives a covered screen no width, and the list would lose its place.
  const measure = ({ nativeEvent: { layout } }: LayoutChangeEvent) =>
    layout.width > 0 && setWidth(layout.width);

  const openDeck = useCallback(
    ({ id, categoryKey, label }: NamedCategory) => {
      const axis = isGenreKey(categoryKey) ? 'genres' : 'tropes';
      analyticsLog.trackExploreTileTap(axis, categoryKey, id);
      navigation.navigate('CategorySwipe', { categoryId: id, categoryName: label, categoryKey });
    },
    [navigation],
  );

  const tileOf = ({ id, key, label }: ExploreCategory, testID: string) => (
    <CategoryTile
      key={id}
      id={id}
      categoryKey={key}
      label={label}
      tileWidth={tileWidth}
      isDarkMode={isDark}
      onPress={openDeck}
      testID={testID}
    />
  );
  const community = <CommunityTiles draft={draft} tileWidth={tileWidth} />;

  return (
    // The wide layout has no header to keep it clear of the status bar.
    <View
      style={[styles.screen, isWide && { paddingTop: top }]}
      onLayout={measure}
      testID="explore-screen"
    >
      {status === 'pending' || width === 0 ? (
        <LoadingNotice text={t('explore.loadingCategories')} />
      ) : status === 'error' ? (
        <Notice
          text={t('explore.failedToLoadCategories')}
          retry={{
            onPress: () => void refetch(),
            busy: isFetching,
            accessibilityLabel: 'Retry loading categories',
            testID: 'explore-retry-button',
          }}
        />
      ) : groups.tropes.length + groups.genres.length === 0 ? (
        <Notice text={t('explore.emptyAllExplored')} />
      ) : isWide ? (
        <Sections groups={groups} tileOf={tileOf} community={community} />
      ) : (
        <Segments groups={groups} tileOf={tileOf} community={community} choice={choice} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({ screen: { flex: 1 } });
