/*
 * Picks what stands in the chat for a photo message. A generated photo that still awaits approval
 * goes to a component of its own, which reports acceptance back through a callback built here.
 * Other messages get a line with a waiting notice, a failure notice or the photo itself, chosen by
 * sender and status.
 */
import { useTranslation } from '@/i18n/translator';

import { Line } from '../bubbles/Line';
import type { ImageApprovalResult } from '../types';

import { AIImageApprovalMessage } from './AIImageApprovalMessage';
import { EndNotice, WaitingNotice } from './Notices';
import { PhotoBubble, type PhotoBubbleProps } from './photo/PhotoBubble';
import type { PaidMediaProps } from './usePaidMessage';

export interface ImageMessageProps extends Omit<PaidMediaProps, 'matchId'>, PhotoBubbleProps {
  /** An accepted photo has brought XP. */
  onImageApproved?: (bonusXp: number, levelUp: boolean, newLevel?: number) => void;
  onGemUnlock?: () => void;
}

/** Every photo of the chat: the user's, the character's, a couple selfie, an offer. */
export function ImageMessage({ onImageApproved, onGemUnlock, ...props }: ImageMessageProps) {
  const { message, characterName, characterAvatar, isFirstInGroup } = props;
  const { ai_generated, pending_approval, couple_selfie, status } = message.contents;
  const { t } = useTranslation();

  if (ai_generated && pending_approval) {
    const onApproved = ({ bonus_xp, level_up, new_level }: ImageApprovalResult) => {
      // An approval that brings 0 XP skips the XP callback, while the gem callback runs either
      // way. A null level becomes undefined, which is what the optional parameter accepts.
      if (bonus_xp > 0) onImageApproved?.(bonus_xp, level_up, new_level ?? undefined);
      onGemUnlock?.();
    };
    return <AIImageApprovalMessage {...props} onApproved={onApproved} />;
  }

  const isOwn = message.sender_type === 'user';
  return (
    <Line {...{ characterName, characterAvatar, isFirstInGroup, isOwn }}>
      {!isOwn && couple_selfie && status === 'generating' ? (
        <WaitingNotice text={t('chat.generatingCoupleSelfie')} />
      ) : status === 'failed' || status === 'rejected' ? (
        <EndNotice icon="image-outline" text={t('image.photoCouldntBeSent')} isOwn={isOwn} />
      ) : (
        <PhotoBubble {...props} />
      )}
    </Line>
  );
}
