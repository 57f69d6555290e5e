import { StyleSheet, View } from 'react-native';

import { useTranslation } from '@/i18n/translator';
import { OptimizedImage } from '@/ui/OptimizedImage';
import { useTheme } from '@/ui/ThemeProvider';

import { bubbleShape } from '../bubbles/Bubble';
import { Line } from '../bubbles/Line';

import { EndNotice, WaitingNotice } from './Notices';
import { PhotoOffer, type OfferListeners } from './photo/PhotoOffer';
import { usePaidMessage, type PaidMediaProps } from './usePaidMessage';

const END_TEXTS = {
  declined: 'image.photoDeclined',
  expired: 'image.photoExpired',
  failed: 'image.photoCouldntBeSent',
  rejected: 'image.photoCouldntBeSent',
} as const;

/** A photo that a character offers, and that is made only once the user has accepted it. */
export function AIImageApprovalMessage(props: PaidMediaProps & OfferListeners) {
  const { characterName, characterAvatar, isFirstInGroup } = props;
  const speaker = { characterName, characterAvatar, isFirstInGroup };
  const { t } = useTranslation();
  const { colors } = useTheme();
  const { paid, message } = usePaidMessage(props);
  const { status, image_url, gem_cost } = message.contents;

  switch (status) {
    case 'generating':
      return (
        <Line {...speaker}>
          <WaitingNotice text={t('image.sendingPhoto')} />
        </Line>
      );
    case 'ready':
      if (!image_url) return null;
      return (
        <Line {...speaker}>
          <View
            style={[styles.frame, bubbleShape(), { backgroundColor: colors.chat.otherMessage }]}
          >
            <OptimizedImage
              source={image_url}
              preset="messageImage"
              accessibilityLabel="Photo"
              style={StyleSheet.absoluteFill}
            />
          </View>
        </Line>
      );
    case 'declined':
    case 'expired':
    case 'failed':
    case 'rejected':
      return (
        <Line {...speaker}>
          <EndNotice icon="image-outline" text={t(END_TEXTS[status])} />
        </Line>
      );
    default:
      return <PhotoOffer {...props} paid={paid} price={gem_cost ?? 0} />;
  }
}

const styles = StyleSheet.create({
  frame: { width: 200, height: 200, minWidth: 150, maxWidth: '70%', overflow: 'hidden' },
});
