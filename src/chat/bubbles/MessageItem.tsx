import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { DateResultCard } from '@/dates/DateResultCard';
import { SPACING } from '@/ui/scales';

import { ImageMessage, type ImageMessageProps } from '../media/ImageMessage';
import { VoiceMessage, type VoiceMessageProps } from '../media/VoiceMessage';
import { isBlank } from '../text/spans';
import { SystemMessagePill } from '../text/SystemMessagePill';

import { DateRequestBubble, DateResponseBubble } from './DateBubbles';
import { CaptionBubble, TextBubble } from './TextBubble';

export interface MessageItemProps
  extends ImageMessageProps, Pick<VoiceMessageProps, 'audioPlayback'> {
  onDateResultPress?: (dateInstanceId: number) => void;
  /** A photo was paid for; `onGemUnlock` tells of voice notes only. */
  onImageGemUnlock?: () => void;
  /** Of a text bubble's line. */
  testID?: string;
}

/** One row of the chat. It is drawn again only for another property, so hand it lasting callbacks. */
export const MessageItem = memo(function MessageItem(props: MessageItemProps) {
  const { message, characterName, characterAvatar, isFirstInGroup, onLongPress } = props;
  const bubble = { message, characterName, characterAvatar, isFirstInGroup, onLongPress };

  switch (message.type) {
    case 'image': {
      const hasCaption =
        message.sender_type === 'character' && !isBlank(message.contents.caption ?? '');
      return (
        <>
          <ImageMessage
            {...props}
            isFirstInGroup={hasCaption ? false : isFirstInGroup}
            onGemUnlock={props.onImageGemUnlock}
          />
          {hasCaption && <CaptionBubble {...bubble} />}
        </>
      );
    }
    case 'date':
      return (
        <View style={styles.card}>
          <DateResultCard
            dateResult={message.contents}
            onPress={(id) => props.onDateResultPress?.(id)}
          />
        </View>
      );
    case 'date_request':
      return <DateRequestBubble {...bubble} />;
    case 'date_response':
      return <DateResponseBubble {...bubble} />;
    case 'audio':
      return <VoiceMessage {...props} />;
    default:
      return message.sender_type === 'system' ? (
        <SystemMessagePill message={message} />
      ) : (
        <TextBubble {...bubble} testID={props.testID} />
      );
  }
});

const styles = StyleSheet.create({
  card: { paddingVertical: SPACING.sm, paddingHorizontal: SPACING.md },
});
