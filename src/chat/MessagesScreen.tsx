import { useFocusEffect } from '@react-navigation/native';
import { useCallback } from 'react';
import { ActivityIndicator, FlatList, Pressable, StyleSheet, View } from 'react-native';

import { navigationService } from '@/core/navigation';
import { useTranslation } from '@/i18n/translator';
import { EmptyState } from '@/ui/EmptyState';
import { GradientButton } from '@/ui/GradientButton';
import { LoadErrorState } from '@/ui/LoadErrorState';
import { OptimizedImage } from '@/ui/OptimizedImage';
import { SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

import type { ChatSummary } from './types';
import { useChats } from './useChats';

export function MessagesScreen() {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const { data: chats, isError, refetch } = useChats();
  useFocusEffect(useCallback(() => void refetch(), [refetch]));

  if (isError && !chats) {
    return <LoadErrorState message={t('matches.loadError')} onRetry={() => void refetch()} />;
  }
  if (chats?.length === 0) {
    return (
      <EmptyState title={t('matches.emptyTitle')} message={t('matches.emptySubtitle')}>
        <GradientButton
          title={t('matches.startSwiping')}
          onPress={() => navigationService.navigateToTab('Swipe')}
        />
      </EmptyState>
    );
  }
  return (
    <FlatList
      data={chats}
      keyExtractor={({ match_id }) => match_id}
      renderItem={({ item }) => <ChatRow chat={item} />}
      ListEmptyComponent={<ActivityIndicator style={styles.loading} color={colors.primary} />}
    />
  );
}

function ChatRow({ chat }: { chat: ChatSummary }) {
  const { colors } = useTheme();
  const { match_id, character_id, character_name, avatar_url, unread_count, last_message } = chat;
  const open = () =>
    navigationService.navigateToChat({
      matchId: match_id,
      characterId: character_id,
      characterName: character_name,
      characterAvatar: avatar_url ?? undefined,
    });
  return (
    <Pressable
      style={styles.row}
      onPress={open}
      accessibilityRole="button"
      testID={`chat-${character_id}`}
    >
      <OptimizedImage source={avatar_url} preset="listAvatar" style={styles.avatar} />
      <View style={styles.texts}>
        <Text style={[styles.name, { color: colors.text.primary }]}>{character_name}</Text>
        <Text
          style={[
            TYPOGRAPHY.body,
            { color: unread_count > 0 ? colors.text.primary : colors.text.secondary },
          ]}
          numberOfLines={1}
        >
          {last_message?.content}
        </Text>
      </View>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  loading: { marginTop: SPACING.xxl },
  row: { flexDirection: 'row', gap: SPACING.md, padding: SPACING.lg },
  avatar: { width: 56, height: 56, borderRadius: 28 },
  texts: { flex: 1, justifyContent: 'center', gap: 2 },
  name: { fontFamily: 'DMSans-SemiBold', fontSize: 16, fontWeight: '600' },
});
