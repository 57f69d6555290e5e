/*
 * Shows one character in full: photo, close button, name, tags, description and, at the bottom,
 * the action that the caller passes as children. The content is put together once and then set in
 * one of two frames, a page that fills the window or, in the wide layout, a centred dialog over a
 * backdrop. The sheet keeps no state of its own: the close button and the backdrop both call
 * `onClose`, and the caller decides what follows.
 */
import { StatusBar } from 'expo-status-bar';
import type { ReactNode } from 'react';
import { Pressable, ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { useLayoutMode } from '@/core/useLayoutMode';
import { COLORS, OVERLAY_COLORS } from '@/ui/colors';
import { OptimizedImage } from '@/ui/OptimizedImage';
import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { TYPOGRAPHY } from '@/ui/typography';

import { Initial } from '../parts/Initial';
import { PhotoButton } from '../parts/PhotoButton';
import type { Character } from '../types';

/** Keeps the face in a frame that is wider than high. */
const FACE = { top: '36%', left: '50%' } as const;

interface DetailSheetProps {
  character: Character;
  photo?: string;
  onClose: () => void;
  /** The button at the bottom. */
  children: ReactNode;
}

/** Dark in both themes. It fills a phone, and is a dialog on a wide tablet. */
export function DetailSheet({ character, photo, onClose, children }: DetailSheetProps) {
  const { name, description, char_metadata } = character;
  const { isWide } = useLayoutMode();
  // The hook draws the sheet again when the window is turned or resized, and the sizes below
  // follow: in a window 800 high the photo of the page takes 480, while the dialog's photo stays
  // at 300.
  const window = useWindowDimensions();
  // Used by the page only. The dialog is centred away from the edges, so its close button and its
  // action need no room for a notch or a home bar.
  const insets = useSafeAreaInsets();

  // Only the name, tags and description scroll; photo and action stay where they are. The close
  // button comes after the image so that it lies on top of it. The `!!` before the tags matters: a
  // bare length of 0 would be drawn as text outside a `Text`, which React Native doesn't allow.
  const content = (
    <>
      <View
        style={{ height: isWide ? 300 : window.height * 0.6 }}
        testID="character-detail-gallery"
      >
        <OptimizedImage
          source={photo}
          preset="galleryImage"
          contentPosition={FACE}
          style={StyleSheet.absoluteFill}
          accessibilityLabel={`${name} photo`}
          fallback={<Initial name={name} size={96} />}
        />
        <PhotoButton
          icon="close"
          style={{ top: SPACING.lg + (isWide ? 0 : insets.top), end: SPACING.lg }}
          onPress={onClose}
          accessibilityLabel="Close"
          accessibilityHint="Returns to previous screen"
          testID="character-detail-close-button"
        />
      </View>
      <ScrollView contentContainerStyle={styles.words}>
        <Text style={styles.name} accessibilityRole="header" testID="character-detail-name">
          {name}
        </Text>
        {!!char_metadata?.tags?.length && <Tags tags={char_metadata.tags} />}
        <Text style={styles.description} testID="character-detail-description">
          {description}
        </Text>
      </ScrollView>
      <View style={[styles.action, !isWide && { marginBottom: insets.bottom }]}>{children}</View>
    </>
  );

  // The backdrop is the dialog's sibling and not its parent, so a tap inside the dialog doesn't
  // close it; it comes first so that the dialog lies on top. The dialog takes 60% of the window up
  // to 600: 540 in a window of 900, and 600 from 1000 on. The light status bar belongs to the page
  // alone, which is black up to the top edge.
  return isWide ? (
    <View style={styles.stage}>
      <Pressable
        style={StyleSheet.absoluteFill}
        onPress={onClose}
        accessibilityRole="button"
        accessibilityLabel="Close dialog"
        testID="character-detail-backdrop"
      />
      <View
        style={[styles.dialog, { width: Math.min(600, 0.6 * window.width) }]}
        testID="character-detail-modal"
      >
        {content}
      </View>
    </View>
  ) : (
    <View style={styles.page}>
      <StatusBar style="light" />
      {content}
    </View>
  );
}

/**
 * To a screen reader the row is one element, read in one go as `Tags: shy, funny`. The keys are
 * positions because two tags may be the same, which would make the words clash as keys.
 */
function Tags({ tags }: { tags: string[] }) {
  return (
    <View
      style={styles.tags}
      accessible
      accessibilityLabel={`Tags: ${tags.join(', ')}`}
      testID="character-detail-tags"
    >
      {tags.map((tag, index) => (
        <View key={index} style={styles.tag} testID={`character-detail-tag-${index}`}>
          <Text style={[TYPOGRAPHY.label, { color: OVERLAY_COLORS.textFaded }]}>{tag}</Text>
        </View>
      ))}
    </View>
  );
}

/**
 * In `dialog`, `overflow` cuts the photo to the rounded corners, and `maxHeight` leaves some
 * backdrop to tap above and below. The `59` behind the primary colour is a hexadecimal alpha of
 * about 35%, which works only while that colour is written with six hexadecimal digits.
 */
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: COLORS.black },
  stage: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: OVERLAY_COLORS.backgroundMedium,
  },
  dialog: {
    maxHeight: '90%',
    borderRadius: BORDER_RADIUS.xl,
    overflow: 'hidden',
    backgroundColor: COLORS.black,
    boxShadow: '0 0 0 1px rgba(255, 255, 255, 0.15)',
  },
  words: { gap: SPACING.md, padding: SPACING.xl, paddingBottom: SPACING.sm },
  name: { fontFamily: 'DMSans-Bold', fontSize: 28, color: COLORS.white },
  tags: { flexDirection: 'row', flexWrap: 'wrap', gap: SPACING.sm },
  tag: {
    paddingHorizontal: SPACING.md,
    paddingVertical: SPACING.xs,
    borderRadius: BORDER_RADIUS.round,
    backgroundColor: `${COLORS.primary}59`,
  },
  description: { ...TYPOGRAPHY.lead, color: COLORS.text.tertiary },
  action: { paddingHorizontal: SPACING.xl, paddingVertical: SPACING.lg },
});
