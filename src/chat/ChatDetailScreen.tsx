import { useNavigation } from '@react-navigation/native';
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';

import type { ChatDetailParams } from '@/core/navigation.types';
import { useTranslation } from '@/i18n/translator';
import { LoadErrorState } from '@/ui/LoadErrorState';

import { ChatBody } from './detail/ChatBody';
import { ChatHeader } from './detail/ChatHeader';
import { ChatProvider } from './detail/ChatProvider';
import { ChatToasts } from './detail/ChatToasts';
import { DraftKeeper } from './detail/DraftKeeper';
import { HeaderBar } from './detail/HeaderBar';
import { Loading } from './detail/Loading';
import { useMatchRef } from './detail/useMatchRef';

interface ChatDetailProps extends ChatDetailParams {
  /** Beside the chat list, which has a header for it. */
  isInline?: boolean;
  /** For a chat that is no screen of its own, and named in the properties. */
  onBack?: () => void;
  route?: { params: ChatDetailParams };
}

export function ChatDetailScreen({ isInline = false, onBack, route, ...props }: ChatDetailProps) {
  const { t } = useTranslation();
  const params = route?.params ?? props;
  const { match, hasFailed, retry } = useMatchRef(params);
  const navigation = useNavigation();
  const isKnown = Boolean(params.matchId && params.characterId);
  // Whoever leads here next may know only what this one's opener didn't.
  useEffect(() => {
    if (match && !isKnown) navigation.setParams(match);
  }, [match, isKnown, navigation]);

  return (
    <View style={styles.screen}>
      {match ? (
        <ChatProvider key={match.matchId} match={match}>
          <ChatHeader isInline={isInline} onBack={onBack} />
          <ChatBody />
          <ChatToasts />
          {!route && <DraftKeeper />}
        </ChatProvider>
      ) : (
        <>
          {!isInline && <HeaderBar {...params} />}
          {hasFailed ? (
            <LoadErrorState message={t('chat.failedToLoadMessages')} onRetry={retry} />
          ) : (
            <Loading />
          )}
        </>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
});
