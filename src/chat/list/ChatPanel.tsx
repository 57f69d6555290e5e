import Ionicons from '@expo/vector-icons/Ionicons';
import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useEffect } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import { takeBack } from '@/core/backButton';
import { navigationService } from '@/core/navigation';
import { useStore } from '@/core/Store';
import { useLayoutMode } from '@/core/useLayoutMode';
import { useTranslation } from '@/i18n/translator';
import { Avatar } from '@/ui/Avatar';
import { SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

import { ChatDetailScreen } from '../ChatDetailScreen';
import { useMatchState } from '../matchState';
import { useMessageList } from '../MessagesProvider';
import type { MatchRef } from '../types';

import type { ChatList } from './ChatList';

/** The chosen chat, beside the list, or in its place once the tablet has been turned upright. */
export function ChatPanel({ list }: { list: ChatList }) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const match = useStore(list, (state) => state.inlineChat);

  if (match) return <InlineChat key={match.matchId} list={list} match={match} />;
  return (
    <View style={styles.placeholder}>
      <Ionicons name="chatbubble-outline" size={48} color={colors.text.tertiary} aria-hidden />
      <Text style={[styles.hint, { color: colors.text.secondary }]}>
        {t('matches.selectConversation')}
      </Text>
    </View>
  );
}

function InlineChat({ list, match }: { list: ChatList; match: MatchRef }) {
  const { colors } = useTheme();
  const { isWide } = useLayoutMode();
  const { matchId, ...character } = match;
  const { characterId } = character;
  useCatchingUp(list, matchId);

  const close = useCallback(() => list.set({ inlineChat: null }), [list]);
  useBackButton(close, !isWide);
  useEffect(() => {
    navigationService.setChatInTab(characterId, matchId, isWide ? undefined : close);
    return () => navigationService.setChatInTab(null);
  }, [characterId, matchId, isWide, close]);

  return (
    <View style={styles.panel}>
      {isWide && (
        <Pressable
          style={[styles.header, { borderBottomColor: colors.border.light }]}
          onPress={() => navigationService.navigate('CharacterProfile', character)}
          accessibilityRole="button"
          accessibilityLabel={`View ${match.characterName}'s profile`}
        >
          <Avatar name={match.characterName} source={match.characterAvatar} size={36} />
          <Text style={[styles.name, { color: colors.text.primary }]} numberOfLines={1}>
            {match.characterName}
          </Text>
        </Pressable>
      )}
      <ChatDetailScreen {...match} isInline={isWide} onBack={close} />
    </View>
  );
}

/** Android's own would leave the tab. */
function useBackButton(goBack: () => void, isOn: boolean): void {
  useFocusEffect(useCallback(() => (isOn ? takeBack(goBack) : undefined), [goBack, isOn]));
}

/** The list never loses its focus here, and would go on showing how things stood before. */
function useCatchingUp(list: ChatList, matchId: string): void {
  const newestId = useStore(useMessageList(matchId), ([newest]) => newest?.message_id);
  const { data: standing } = useMatchState(matchId, (match) => ({
    level: match.relationship_level,
    isResting: match.stamina?.is_resting,
    isInDate: match.active_date?.has_entered,
  }));
  useEffect(() => list.catchUp(), [list, newestId, standing]);
  // Not all that the visit has changed is known here.
  useEffect(() => () => list.catchUp(), [list]);
}

const styles = StyleSheet.create({
  panel: { flex: 1 },
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACING.md,
    paddingVertical: 10,
    paddingHorizontal: SPACING.lg,
    borderBottomWidth: 1,
  },
  name: { ...TYPOGRAPHY.heading, flex: 1 },
  placeholder: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: SPACING.md,
    padding: SPACING.xxl,
  },
  hint: { ...TYPOGRAPHY.lead, textAlign: 'center' },
});
