import { navigationService } from '@/core/navigation';
import { translator } from '@/i18n/translator';
import { cancelStaminaRecoveryNotification } from '@/notifications/localReminders';
import { showConfirm } from '@/ui/alerts';
import { showTopToast } from '@/ui/showTopToast';

import type { ChatSummary, MatchRef } from '../types';

import type { ChatList } from './ChatList';

/** A tap on the row that is picked for deletion only takes that back. */
export function openChatRow(list: ChatList, chat: ChatSummary, isWide: boolean): void {
  const wasSelected = list.get().selectedId === chat.match_id;
  list.set({ selectedId: null });
  if (wasSelected) return;
  const match: MatchRef = {
    matchId: chat.match_id,
    characterId: chat.character_id,
    characterName: chat.character_name,
    characterAvatar: chat.avatar_url ?? undefined,
  };
  if (isWide) list.set({ inlineChat: match });
  else navigationService.navigateToChat(match);
}

export async function endRelationship(
  list: ChatList,
  chat: ChatSummary,
  userId: string | null,
): Promise<void> {
  const { t } = translator;
  const name = chat.character_name;
  const isSure = await showConfirm(
    t('matches.endRelationshipTitle'),
    t('matches.endRelationshipMessage', { name }),
    t('common.delete'),
    t('common.cancel'),
  );
  if (!isSure) return list.set({ selectedId: null });

  const outcome = await list.deleteChat(chat.match_id);
  if (outcome === 'ended') {
    if (userId) void cancelStaminaRecoveryNotification(userId, chat.character_id);
    const message = t('matches.relationshipEndedMessage', { name });
    showTopToast('info', t('matches.relationshipEndedTitle'), message);
  } else if (outcome === 'failed') {
    showTopToast('error', t('matches.errorTitle'), t('matches.deleteError'));
  }
}
