import type { ImageLoadEventData } from 'expo-image';
import { useState } from 'react';
import { ActivityIndicator, StyleSheet, useWindowDimensions, View } from 'react-native';

import { useTranslation } from '@/i18n/translator';

import { COLORS } from '../colors';
import { OptimizedImage } from '../OptimizedImage';
import { BORDER_RADIUS } from '../scales';

const SIDE_MARGINS = 40;
const HEIGHT_SHARE = 0.7;

/** One photo, as large as the window allows. Mount it anew for each photo. */
export function ViewerPage({ url }: { url: string }) {
  const { t } = useTranslation();
  const window = useWindowDimensions();
  const [isLoading, setIsLoading] = useState(true);
  const [ratio, setRatio] = useState<number | null>(null);

  const handleLoad = ({ source }: ImageLoadEventData) => {
    setIsLoading(false);
    if (source.width && source.height) setRatio(source.width / source.height);
  };

  const box = fitBox(window.width - SIDE_MARGINS, window.height * HEIGHT_SHARE, ratio);
  return (
    <View style={styles.page}>
      <OptimizedImage
        source={url}
        preset="galleryImage"
        // Shows the whole photo at its place already while the box still waits for its size.
        contentFit="contain"
        // Stays sharp when it is zoomed.
        allowDownscaling={false}
        style={[styles.image, box]}
        accessible
        accessibilityLabel={t('image.photo')}
        onLoad={handleLoad}
        onError={() => setIsLoading(false)}
      />
      {isLoading && (
        <View style={[StyleSheet.absoluteFill, styles.page]}>
          <ActivityIndicator size="large" color={COLORS.white} />
        </View>
      )}
    </View>
  );
}

function fitBox(maxWidth: number, maxHeight: number, ratio: number | null) {
  if (ratio === null) return { width: maxWidth, height: maxHeight };
  const width = Math.min(maxWidth, maxHeight * ratio);
  return { width, height: width / ratio };
}

const styles = StyleSheet.create({
  page: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  image: { borderRadius: BORDER_RADIUS.lg },
});
