/*
 * Shows a picked photo on a full screen, with a field for a caption and a button that sends it at
 * its price. The caption lives here, while the photo, the visibility and the loading state come
 * from the parent. Sending and closing both empty the caption before they call back. Sending
 * doesn't close the preview by itself: that is up to whoever owns visible.
 */
import Ionicons from '@expo/vector-icons/Ionicons';
import { useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { cutText } from '@/core/cutText';
import { useTranslation } from '@/i18n/translator';
import { keyboard } from '@/platform/keyboard';
import { Button } from '@/ui/Button';
import { COLORS, OVERLAY_COLORS } from '@/ui/colors';
import { Modal } from '@/ui/Modal';
import { OptimizedImage } from '@/ui/OptimizedImage';
import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { TextInput } from '@/ui/TextInput';
import { ModalToastLayer } from '@/ui/ToastLayer';
import { TYPOGRAPHY } from '@/ui/typography';
import type { PickedImage } from '@/ui/useImagePicker';

import { barStyles } from './barStyles';

/**
 * Given to the field as maxLength and also applied to each change by cutText, so the state doesn't
 * rely on the field alone.
 */
const MAX_CAPTION = 200;

interface ImagePreviewModalProps {
  visible: boolean;
  /**
   * Null draws nothing at all, even when visible is true.
   */
  image: PickedImage | null;
  gemCost: number;
  /**
   * Locks the caption and the send button and dims the latter. The close button keeps working.
   */
  isLoading: boolean;
  /** Trimmed, and empty when there is none. */
  onSend: (caption: string) => void;
  onClose: () => void;
  captionPlaceholder?: string;
}

/** A last look at a photo, with its price on the button. */
export function ImagePreviewModal({
  visible,
  image,
  gemCost,
  isLoading,
  onSend,
  onClose,
  captionPlaceholder,
}: ImagePreviewModalProps) {
  const { t } = useTranslation();
  // The modal reaches beneath the system bars, so the insets keep the close button and the caption
  // bar clear of them. The bottom inset is also taken off the keyboard offset: with an inset of 34
  // the bar already has that much padding, which would otherwise show as a gap above the keyboard.
  const { top, bottom } = useSafeAreaInsets();
  const [caption, setCaption] = useState('');
  // Comes after the hooks, since React needs them to run in the same order at each drawing.
  if (!image) return null;

  // The component can stay mounted between two photos, so a caption that isn't emptied would turn
  // up under the next one.
  const close = () => {
    setCaption('');
    onClose();
  };
  // Emptying the state first loses nothing: caption is a constant of this drawing and still holds
  // the text. "  Hi " is sent as "Hi", and blanks alone as an empty string.
  const send = () => {
    setCaption('');
    onSend(caption.trim());
  };

  return (
    <Modal
      visible={visible}
      animationType="slide"
      onRequestClose={close}
      statusBarTranslucent
      navigationBarTranslucent
      aria-label="Image preview"
      testID="image-preview"
    >
      <keyboard.AvoidingView style={styles.screen} keyboardVerticalOffset={-bottom}>
        <OptimizedImage
          source={image.uri}
          contentFit="contain"
          style={styles.photo}
          accessibilityLabel=""
          fallback={<View style={styles.photo} />}
        />
        <View style={[styles.bar, { paddingBottom: bottom + SPACING.md }]}>
          <TextInput
            value={caption}
            onChangeText={(text) => setCaption(cutText(text, MAX_CAPTION))}
            maxLength={MAX_CAPTION}
            editable={!isLoading}
            returnKeyType="done"
            placeholder={captionPlaceholder ?? t('chat.captionPlaceholder')}
            placeholderTextColor="rgba(255, 255, 255, 0.5)"
            style={styles.caption}
            accessibilityLabel="Caption"
          />
          <Button
            pill
            title={`💎 ${gemCost}`}
            disabled={isLoading}
            onPress={send}
            style={[styles.send, isLoading && styles.waiting]}
            textStyle={styles.price}
            accessibilityLabel={`Send photo for ${gemCost} gems`}
          />
        </View>
        <Pressable
          style={[barStyles.button, styles.close, { top: top + SPACING.md }]}
          hitSlop={SPACING.md}
          onPress={close}
          accessibilityRole="button"
          accessibilityLabel="Close image preview"
        >
          <Ionicons name="close" size={28} color={COLORS.white} />
        </Pressable>
      </keyboard.AvoidingView>
      <ModalToastLayer isOpen={visible} />
    </Modal>
  );
}

/**
 * The photo takes the height that the bar leaves. In the bar the caption takes the width beside
 * the button, and its minWidth of 0 lets it shrink below a browser's default width for inputs.
 * Both are 44 high, so they line up.
 */
const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: COLORS.black },
  photo: { flex: 1 },
  close: {
    position: 'absolute',
    start: SPACING.lg,
    backgroundColor: OVERLAY_COLORS.backgroundMedium,
  },
  bar: {
    flexDirection: 'row',
    gap: SPACING.md,
    paddingHorizontal: SPACING.lg,
    paddingTop: SPACING.md,
  },
  caption: {
    ...TYPOGRAPHY.body,
    flex: 1,
    minWidth: 0,
    height: 44,
    paddingHorizontal: SPACING.lg,
    borderRadius: BORDER_RADIUS.round,
    color: COLORS.white,
    backgroundColor: 'rgba(255, 255, 255, 0.15)',
  },
  send: { minHeight: 44 },
  waiting: { opacity: 0.6 },
  price: { fontSize: 15 },
});
