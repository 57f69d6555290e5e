import { useCallback, useMemo } from 'react';
import { FlatList, RefreshControl, ScrollView, StyleSheet } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { useUserId } from '@/account/useOwned';
import { useStore } from '@/core/Store';
import { useLayoutMode } from '@/core/useLayoutMode';
import { useTranslation } from '@/i18n/translator';
import { LoadErrorState } from '@/ui/LoadErrorState';
import { useTheme } from '@/ui/ThemeProvider';

import { useMessages } from '../MessagesProvider';
import type { ChatSummary } from '../types';

import type { ChatList } from './ChatList';
import { ChatRow } from './ChatRow';
import { NoChats } from './NoChats';
import { endRelationship, openChatRow } from './rowActions';
import { sortChats } from './sortChats';
import { SortHeader } from './SortHeader';

const NONE: ChatSummary[] = [];
const END_GAP = 20;
const KEEP_PLACE = { minIndexForVisible: 0, autoscrollToTopThreshold: 10 };

/** The chats, or why there are none. */
export function MatchList({ list }: { list: ChatList }) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const { isWide } = useLayoutMode();
  const { bottom } = useSafeAreaInsets();
  const state = useStore(list, (all) => all);
  const { sortMode, selectedId, deletingId, inlineChat, timeTick } = state;
  const chats = useMessages((messages) => messages.chats) ?? NONE;
  const sorted = useMemo(() => sortChats(chats, sortMode), [chats, sortMode]);
  const open = useCallback((chat: ChatSummary) => openChatRow(list, chat, isWide), [list, isWide]);
  const userId = useUserId();
  const end = useCallback(
    (chat: ChatSummary) => void endRelationship(list, chat, userId),
    [list, userId],
  );

  const refreshControl = (
    <RefreshControl
      refreshing={state.isRefreshing}
      onRefresh={list.refresh}
      colors={[colors.primary]}
      progressBackgroundColor={colors.surface}
    />
  );

  if (chats.length === 0 && !state.hasFailed) return <NoChats list={list} />;
  if (chats.length === 0) {
    return (
      <ScrollView
        contentContainerStyle={styles.fill}
        refreshControl={refreshControl}
        accessibilityLabel={t('matches.loadError')}
        testID="matches-error-container"
      >
        {/* Its button is for those who can't pull: a mouse, a screen reader. */}
        <LoadErrorState message={t('matches.loadError')} onRetry={() => void list.refresh()} />
      </ScrollView>
    );
  }
  return (
    <FlatList
      data={sorted}
      keyExtractor={({ match_id }) => match_id}
      renderItem={({ item, index }) => (
        <ChatRow
          item={item}
          index={index}
          isSelected={item.match_id === selectedId}
          isActiveChat={isWide && item.character_id === inlineChat?.characterId}
          isDeleting={item.match_id === deletingId}
          timeTick={timeTick}
          onPress={open}
          onLongPress={list.toggleDeleteSelection}
          onDelete={end}
        />
      )}
      ListHeaderComponent={<SortHeader list={list} />}
      refreshControl={refreshControl}
      // The wide layout has no bar below its tabs.
      contentContainerStyle={{ paddingBottom: END_GAP + (isWide ? bottom : 0) }}
      windowSize={7}
      maxToRenderPerBatch={8}
      initialNumToRender={12}
      maintainVisibleContentPosition={KEEP_PLACE}
      testID="matches-list"
    />
  );
}

const styles = StyleSheet.create({
  fill: { flexGrow: 1 },
});
