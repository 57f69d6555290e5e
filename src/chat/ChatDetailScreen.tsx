import type { NativeStackScreenProps } from '@react-navigation/native-stack';
import { FlatList, StyleSheet, View } from 'react-native';

import type { RootStackParamList } from '@/core/navigation.types';
import { useTranslation } from '@/i18n/translator';
import { LoadErrorState } from '@/ui/LoadErrorState';
import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { ScreenHeader } from '@/ui/ScreenHeader';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

import type { ChatMessage } from './types';
import { useChats, useLatestMessages } from './useChats';

export function ChatDetailScreen({
  route,
}: NativeStackScreenProps<RootStackParamList, 'ChatDetail'>) {
  const { t } = useTranslation();
  const { params } = route;
  const { data: chats } = useChats();
  // A notification may know only the character.
  const chat = chats?.find(({ match_id, character_id }) =>
    params.matchId ? match_id === params.matchId : character_id === params.characterId,
  );
  const matchId = params.matchId ?? chat?.match_id;
  const { data, isError, refetch } = useLatestMessages(matchId);
  return (
    <>
      <ScreenHeader title={params.characterName ?? chat?.character_name} />
      {isError && !data ? (
        <LoadErrorState message={t('chat.failedToLoadMessages')} onRetry={() => void refetch()} />
      ) : (
        <FlatList
          key={matchId}
          inverted
          data={data?.messages}
          keyExtractor={({ message_id }) => String(message_id)}
          renderItem={({ item }) => <Message message={item} />}
          contentContainerStyle={styles.list}
        />
      )}
    </>
  );
}

function Message({ message: { sender_type, contents } }: { message: ChatMessage }) {
  const { colors } = useTheme();
  const { myMessage, myMessageText, otherMessage, otherMessageText } = colors.chat;
  const isMine = sender_type === 'user';
  return (
    <View
      style={[
        styles.bubble,
        isMine
          ? { alignSelf: 'flex-end', backgroundColor: myMessage }
          : { alignSelf: 'flex-start', backgroundColor: otherMessage },
      ]}
    >
      <Text style={[TYPOGRAPHY.body, { color: isMine ? myMessageText : otherMessageText }]}>
        {contents.text}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  list: { padding: SPACING.lg, gap: SPACING.sm },
  bubble: { maxWidth: '80%', padding: SPACING.md, borderRadius: BORDER_RADIUS.lg },
});
