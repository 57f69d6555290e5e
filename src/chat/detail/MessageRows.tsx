import { useRef } from 'react';
import { FlatList, StyleSheet, View } from 'react-native';

import { useStore } from '@/core/Store';

import { MessageItem } from '../bubbles/MessageItem';
import type { ChatMessage } from '../types';

import { useChatContext } from './ChatContext';
import { NewestEnd, NoMessages, OldestEnd } from './listEnds';
import { useIsBroken } from './useIsBroken';
import { useRowProps } from './useRowProps';
import { useScrollToNewest } from './useScrollToNewest';

/** Who reads further up keeps their place when a message comes. Who is at the end follows it. */
const KEEP_PLACE = { minIndexForVisible: 0, autoscrollToTopThreshold: 80 };

const keyOf = ({ message_id }: ChatMessage) => String(message_id);

/** Upside down: the newest message is the first, and older pages are added where nothing moves. */
export function MessageRows() {
  const chat = useChatContext();
  const messages = useStore(chat.messages, (all) => all);
  const isBroken = useIsBroken();
  const rowProps = useRowProps();
  const list = useRef<FlatList<ChatMessage>>(null);
  useScrollToNewest(list, messages[0]);

  return (
    <View style={styles.area}>
      <FlatList
        ref={list}
        inverted
        data={messages}
        keyExtractor={keyOf}
        renderItem={({ item, index }) => (
          // The place changes with every new message, so the row itself must not know it.
          <View testID={`chat-message-${index}`}>
            <MessageItem
              {...rowProps}
              message={item}
              isFirstInGroup={messages[index + 1]?.sender_type !== item.sender_type}
            />
          </View>
        )}
        ListHeaderComponent={NewestEnd}
        ListFooterComponent={OldestEnd}
        onEndReached={chat.conversation.readOlder}
        onEndReachedThreshold={0.3}
        maintainVisibleContentPosition={KEEP_PLACE}
        nestedScrollEnabled
        removeClippedSubviews={false}
        keyboardShouldPersistTaps="handled"
        style={isBroken && styles.dimmed}
        testID="chat-message-list"
      />
      {messages.length === 0 && <NoMessages />}
    </View>
  );
}

const styles = StyleSheet.create({
  area: { flex: 1 },
  dimmed: { opacity: 0.5 },
});
