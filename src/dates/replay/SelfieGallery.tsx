import { ActivityIndicator, Pressable, StyleSheet, View } from 'react-native';

import { useTranslation } from '@/i18n/translator';
import type { ViewerImage } from '@/ui/ImageViewerModal';
import { OptimizedImage } from '@/ui/OptimizedImage';
import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

interface SelfieGalleryProps {
  /** The selfies that are ready. */
  photos: ViewerImage[];
  /** Ready or not. */
  hasSelfies: boolean;
  isLoading: boolean;
  onOpen: (index: number) => void;
}

export function SelfieGallery({ photos, hasSelfies, isLoading, onOpen }: SelfieGalleryProps) {
  const { t } = useTranslation();
  const { colors } = useTheme();

  if (isLoading) {
    return <Waiting text={t('dateReplay.loadingSelfies')} testID="date-replay-selfies-loading" />;
  }
  if (!hasSelfies) {
    return (
      <Text
        style={[styles.empty, { color: colors.text.secondary }]}
        testID="date-replay-selfies-empty"
      >
        {t('dateReplay.noSelfies')}
      </Text>
    );
  }
  if (photos.length === 0) {
    return (
      <Waiting text={t('dateReplay.selfieGenerating')} testID="date-replay-selfies-generating" />
    );
  }
  return (
    <>
      <Text
        style={[TYPOGRAPHY.subheading, { color: colors.text.primary }]}
        accessibilityRole="header"
      >
        {t('dateReplay.dateSelfies')}
      </Text>
      <View style={styles.grid} testID="date-replay-selfie-gallery">
        {photos.map(({ image_id, url }, index) => (
          <Pressable
            key={image_id}
            onPress={() => onOpen(index)}
            style={[styles.thumbnail, { backgroundColor: colors.background.secondary }]}
            accessibilityRole="button"
            accessibilityLabel={`View date selfie ${index + 1}`}
            testID={`date-replay-selfie-${index}`}
          >
            <OptimizedImage
              source={url}
              preset="messageThumbnail"
              style={styles.thumbnail}
              accessibilityLabel=""
            />
          </Pressable>
        ))}
      </View>
    </>
  );
}

function Waiting({ text, testID }: { text: string; testID: string }) {
  const { colors } = useTheme();
  return (
    <View style={styles.waiting} testID={testID}>
      <ActivityIndicator size="small" color={colors.primary} />
      <Text style={[styles.waitingText, { color: colors.text.secondary }]}>{text}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  empty: { ...TYPOGRAPHY.story, fontSize: 14, lineHeight: 20, textAlign: 'center' },
  grid: { flexDirection: 'row', flexWrap: 'wrap', gap: SPACING.sm },
  thumbnail: { width: 100, height: 100, borderRadius: BORDER_RADIUS.md },
  waiting: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: SPACING.sm,
  },
  waitingText: { ...TYPOGRAPHY.note, flexShrink: 1 },
});
