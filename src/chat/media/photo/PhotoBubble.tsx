/*
 * Draws a photo message as a bubble in the chat and shows it full screen after a tap. The bubble
 * starts with a remembered size or, failing that, the whole box, and takes its fitted size when
 * the image reports one on loading. Deleting starts in the viewer and goes to the server first,
 * then to the parent and to the listeners of the photo event. Whether the viewer is open is the
 * one piece of state kept here.
 */
import { useState } from 'react';
import { ActivityIndicator, Pressable, StyleSheet, View } from 'react-native';

import { APIService } from '@/api/apiService';
import { useTranslation } from '@/i18n/translator';
import { COLORS, OVERLAY_COLORS } from '@/ui/colors';
import { ImageViewerModal, type ViewerImage } from '@/ui/ImageViewerModal';
import { OptimizedImage } from '@/ui/OptimizedImage';
import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

import { bubbleShape, heldPress } from '../../bubbles/Bubble';
import { MessageTime } from '../../bubbles/MessageTime';
import { ReactionBadges, reactionsOf } from '../../bubbles/ReactionBadges';
import { GalleryEventEmitter } from '../../photoDeleted';
import type { ChatMessage } from '../../types';
import { OnceNeeded } from '../OnceNeeded';

import { fitImageSize, useNaturalSize } from './photoSize';

export interface PhotoBubbleProps {
  message: ChatMessage;
  onLongPress: (message: ChatMessage) => void;
  /** Without it a character's photo can't be deleted here. The user's own never can. */
  onImageDeleted?: (messageId: number) => void;
}

export function PhotoBubble({ message, onLongPress, onImageDeleted }: PhotoBubbleProps) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const { message_id, match_id, contents } = message;
  const { image_url, local_uri, sending } = contents;
  // The server's address wins as soon as there is one; until then the picked file is drawn.
  const url = image_url || local_uri || '';
  const isOwn = message.sender_type === 'user';
  // A caption of nothing but spaces trims to an empty string, so it counts as none both in the
  // label and under the photo. A character's caption is not drawn here.
  const caption = isOwn ? contents.caption?.trim() : undefined;
  const reactions = reactionsOf(message);
  const label = caption ? `Photo: ${caption}` : 'Photo';

  const { natural, onLoad } = useNaturalSize(url, local_uri);
  // With a box of 280 by 300, a photo of 1200 by 1600 is scaled by min(1, 0.233, 0.1875) and drawn
  // at 225 by 300. It is taller than it is wide and taller than the box, so it also gets the mark
  // in the corner.
  const { width, height, isTruncated } = fitImageSize(natural);
  const [isViewing, setIsViewing] = useState(false);

  // The order matters: if the server refuses, the await throws, the viewer stays open and nobody
  // is told that the photo has gone. After a success the viewer closes before the parent hears,
  // since the parent may then take this bubble away.
  const deleteChatPhoto = async () => {
    await APIService.deleteGalleryPhoto(match_id, message_id);
    setIsViewing(false);
    onImageDeleted?.(message_id);
    GalleryEventEmitter.emitPhotoDeleted(match_id, message_id);
  };

  // The veil lies over the photo while the message is being sent or while no size is known, and
  // only sending adds the darker ground and the words. The viewer is a sibling of the pressable
  // bubble and not its child. It gets a delete action only for a character's photo, and only if
  // the parent listens for deletions.
  return (
    <>
      <Pressable
        {...heldPress(() => onLongPress(message))}
        onPress={() => setIsViewing(true)}
        accessibilityRole="button"
        accessibilityLabel={isOwn ? t('matches.youPrefix') + label : label}
        // Android goes on saying "busy" until it hears otherwise.
        aria-busy={Boolean(sending)}
        style={({ pressed }) => [
          styles.bubble,
          bubbleShape(isOwn),
          { width, backgroundColor: isOwn ? colors.primary : colors.surface },
          !isOwn && styles.lifted,
          pressed && styles.pressed,
        ]}
      >
        <View style={[styles.area, { height }]}>
          <OptimizedImage
            source={url}
            contentFit="contain"
            // What was picked stays until the server's copy has come.
            placeholder={image_url && local_uri ? { uri: local_uri } : undefined}
            placeholderContentFit="contain"
            onLoad={onLoad}
            style={StyleSheet.absoluteFill}
            testID="chat-photo"
          />
          {(sending || !natural) && (
            <View style={[styles.veil, sending && styles.sendingVeil]} testID="chat-photo-veil">
              <ActivityIndicator size="small" color={COLORS.white} />
              {sending && <Text style={styles.sending}>{t('image.sending')}</Text>}
            </View>
          )}
          {isTruncated && <Text style={[styles.overPhoto, styles.cutMark]}>⤢</Text>}
          <MessageTime timestamp={message.timestamp} style={[styles.overPhoto, styles.time]} />
        </View>
        {!!caption && <Text style={styles.caption}>{caption}</Text>}
        {reactions.length > 0 && (
          <ReactionBadges
            reactions={reactions}
            isOwn={isOwn}
            style={[styles.reactions, !!caption && styles.underCaption]}
          />
        )}
      </Pressable>
      <OnceNeeded isNeeded={isViewing}>
        <ImageViewerModal
          visible={isViewing}
          images={[viewerImage(message_id, url)]}
          initialIndex={0}
          onClose={() => setIsViewing(false)}
          onDelete={!isOwn && onImageDeleted ? deleteChatPhoto : undefined}
        />
      </OnceNeeded>
    </>
  );
}

/**
 * Gives a chat photo the shape that the viewer takes for its images. The photo is already in the
 * chat, so it is marked as unlocked and without a price, and the numeric message id becomes a
 * string.
 */
const viewerImage = (messageId: number, url: string): ViewerImage => ({
  image_id: String(messageId),
  url,
  image_type: 'chat',
  is_unlocked: true,
  requires_gem_unlock: false,
  gem_cost: null,
  unlock_level: null,
});

/**
 * Later styles win where they are combined: time follows overPhoto and so moves the end inset from
 * SPACING.md to SPACING.sm. In the same way underCaption removes the top padding of the reactions,
 * because the caption above already leaves a gap. The veil takes no pointer events, so a tap or a
 * long press still reaches the bubble beneath it.
 */
const styles = StyleSheet.create({
  bubble: { overflow: 'hidden' },
  lifted: { boxShadow: `0 1px 2px ${COLORS.shadow.light}` },
  pressed: { opacity: 0.9 },
  area: { backgroundColor: COLORS.background.dark },
  veil: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    gap: SPACING.sm,
    backgroundColor: OVERLAY_COLORS.backgroundLight,
    pointerEvents: 'none',
  },
  sendingVeil: { backgroundColor: 'rgba(0, 0, 0, 0.45)' },
  sending: { ...TYPOGRAPHY.label, color: COLORS.white },
  overPhoto: {
    position: 'absolute',
    end: SPACING.md,
    color: OVERLAY_COLORS.text,
    textShadowColor: OVERLAY_COLORS.backgroundHeavy,
    textShadowOffset: { width: 0, height: 1 },
    textShadowRadius: 3,
  },
  cutMark: { top: SPACING.sm, fontSize: 18 },
  // A shadow alone doesn't carry white letters on a pale photo.
  time: {
    bottom: SPACING.sm,
    end: SPACING.sm,
    paddingHorizontal: 6,
    borderRadius: BORDER_RADIUS.round,
    backgroundColor: OVERLAY_COLORS.backgroundLight,
    fontSize: 12,
  },
  caption: {
    ...TYPOGRAPHY.body,
    paddingVertical: SPACING.sm,
    paddingHorizontal: SPACING.md,
    color: COLORS.white,
  },
  reactions: { paddingVertical: SPACING.sm, paddingHorizontal: SPACING.md },
  underCaption: { paddingTop: 0 },
});
