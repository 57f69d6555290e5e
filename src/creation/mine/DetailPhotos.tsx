import { useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { PhotoGridPreview } from '@/discovery/PhotoGridPreview';
import { useTranslation } from '@/i18n/translator';
import { ImageViewerModal, type ViewerImage } from '@/ui/ImageViewerModal';
import { SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

import type { CustomCharacter } from '../types';

interface DetailPhotosProps {
  character: CustomCharacter;
  urls?: readonly string[];
}

/** Nothing is locked for a character's creator. */
export function DetailPhotos({ character: { character_id, name }, urls }: DetailPhotosProps) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const [isViewing, setIsViewing] = useState(false);
  const images = useMemo(
    () =>
      (urls ?? []).map((url, index): ViewerImage => ({
        image_id: `${character_id}-${index}`,
        url,
        image_type: 'gallery',
        is_unlocked: true,
        requires_gem_unlock: false,
        gem_cost: null,
        unlock_level: null,
      })),
    [character_id, urls],
  );

  return (
    <View style={styles.section}>
      <Text style={[TYPOGRAPHY.heading, { color: colors.text.primary }]} accessibilityRole="header">
        {t('character.photos')}
      </Text>
      {images.length > 0 ? (
        <PhotoGridPreview
          images={images}
          onViewAll={() => setIsViewing(true)}
          characterName={name}
        />
      ) : (
        <Text style={[TYPOGRAPHY.body, { color: colors.text.secondary }]}>
          {t('character.noPhotosYetName', { name })}
        </Text>
      )}
      <ImageViewerModal
        visible={isViewing}
        images={images}
        initialIndex={0}
        onClose={() => setIsViewing(false)}
      />
    </View>
  );
}

const styles = StyleSheet.create({ section: { gap: SPACING.md } });
