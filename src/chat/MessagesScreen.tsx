/*
 * Shows the match list and the chat side by side on a wide screen, and one at a time on a narrow
 * one. The list object from useChatList is handed to both, so what is picked in the one decides
 * what the other shows. Until the chats are known, a spinner takes the place of both.
 */
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { useStore } from '@/core/Store';
import { useLayoutMode } from '@/core/useLayoutMode';
import { useTheme } from '@/ui/ThemeProvider';

import { ChatPanel } from './list/ChatPanel';
import { MatchList } from './list/MatchList';
import { useChatList } from './list/useChatList';
import { useMessages } from './MessagesProvider';

export function MessagesScreen() {
  const { colors } = useTheme();
  const { top } = useSafeAreaInsets();
  const { isWide } = useLayoutMode();
  const list = useChatList();
  const isKnown = useMessages(({ chats }) => chats !== null);
  const hasFailed = useStore(list, (state) => state.hasFailed);
  // On a narrow screen the open chat hides the list by style alone, so the list stays mounted
  // behind it.
  const isCovered = useStore(list, (state) => state.inlineChat !== null) && !isWide;

  // A failed load must get past the spinner, since chats may then stay null.
  if (!isKnown && !hasFailed)
    return <ActivityIndicator style={styles.fill} size="large" color={colors.primary} />;
  // One tree for both layouts, so that list and chat stay as they are when a tablet is turned.
  return (
    // The wide layout has no header above its tabs.
    <View style={[styles.columns, isWide && { paddingTop: top }]}>
      <View style={[isWide ? styles.list : styles.fill, isCovered && styles.covered]}>
        <MatchList list={list} />
      </View>
      {isWide && <View style={[styles.divider, { backgroundColor: colors.border.light }]} />}
      {(isWide || isCovered) && <ChatPanel list={list} />}
    </View>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  columns: { flex: 1, flexDirection: 'row' },
  list: { width: 300 },
  covered: { display: 'none' },
  divider: { width: 1 },
});
