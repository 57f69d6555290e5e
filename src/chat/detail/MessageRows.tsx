import { memo, useCallback, useRef } from 'react';
import { StyleSheet, View, VirtualizedList, type ListRenderItemInfo } from 'react-native';

import { useStore } from '@/core/Store';

import { MessageItem, type MessageItemProps } from '../bubbles/MessageItem';
import type { ChatMessage } from '../types';

import { useChatContext } from './ChatContext';
import { NewestEnd, NoMessages, OldestEnd } from './listEnds';
import { SpokenNews } from './SpokenNews';
import { useIsBroken } from './useIsBroken';
import { useRowProps } from './useRowProps';
import { useScrollToNewest } from './useScrollToNewest';

/** Who reads further up keeps their place when a message comes. Who is at the end follows it. */
const KEEP_PLACE = { minIndexForVisible: 0, autoscrollToTopThreshold: 80 };

// Made once, they are not drawn again with the list.
const NEWEST_END = <NewestEnd />;
const OLDEST_END = <OldestEnd />;

const itemAt = (messages: ChatMessage[], index: number) => messages[index]!;
const countOf = (messages: ChatMessage[]) => messages.length;

/** Upside down: the newest message is the first, and older pages are added where nothing moves. */
export function MessageRows() {
  const chat = useChatContext();
  const messages = useStore(chat.messages, (all) => all);
  const isBroken = useIsBroken();
  const rowProps = useRowProps();
  const list = useRef<VirtualizedList<ChatMessage>>(null);
  useScrollToNewest(list, messages[0]);

  const renderMessage = useCallback(
    ({ item, index }: ListRenderItemInfo<ChatMessage>) => (
      <Row
        {...rowProps}
        index={index}
        message={item}
        isFirstInGroup={messages[index + 1]?.sender_type !== item.sender_type}
      />
    ),
    [messages, rowProps],
  );

  return (
    <View style={styles.area}>
      {/* A FlatList would wrap `renderItem` anew, and so draw each cell again, at every batch. */}
      <VirtualizedList
        ref={list}
        inverted
        data={messages}
        keyExtractor={chat.messages.rowOf}
        getItem={itemAt}
        getItemCount={countOf}
        renderItem={renderMessage}
        ListHeaderComponent={NEWEST_END}
        ListFooterComponent={OLDEST_END}
        onEndReached={chat.conversation.readOlder}
        onEndReachedThreshold={0.3}
        maintainVisibleContentPosition={KEEP_PLACE}
        // Small batches each fit into a frame.
        maxToRenderPerBatch={4}
        updateCellsBatchingPeriod={16}
        windowSize={11}
        nestedScrollEnabled
        removeClippedSubviews={false}
        keyboardShouldPersistTaps="handled"
        style={isBroken && styles.dimmed}
        testID="chat-message-list"
      />
      {messages.length === 0 && <NoMessages />}
      <SpokenNews />
    </View>
  );
}

/** The place changes with every new message, so the message's own drawing must not know it. */
const Row = memo(function Row({ index, ...item }: MessageItemProps & { index: number }) {
  return (
    <View testID={`chat-message-${index}`}>
      <MessageItem {...item} />
    </View>
  );
});

const styles = StyleSheet.create({
  area: { flex: 1 },
  dimmed: { opacity: 0.5 },
});
