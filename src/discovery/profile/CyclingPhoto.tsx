import { Pressable, StyleSheet } from 'react-native';

import { OptimizedImage, type OptimizedImageProps } from '@/ui/OptimizedImage';

import { useCyclePhoto } from '../parts/useCyclePhoto';
import type { AvatarCycle } from '../useAvatarCycle';

interface CyclingPhotoProps extends Pick<
  OptimizedImageProps,
  'preset' | 'contentFit' | 'contentPosition'
> {
  avatars: readonly string[];
  cycle: AvatarCycle;
  name?: string;
}

/** Fills its parent with the cycle's photo. A tap shows the next. */
export function CyclingPhoto({ avatars, cycle, name, ...picture }: CyclingPhotoProps) {
  const { url, onLoad } = useCyclePhoto(avatars, cycle);
  const canTurn = avatars.length > 1;
  return (
    <Pressable
      style={StyleSheet.absoluteFill}
      onPress={cycle.advance}
      disabled={!canTurn}
      accessible={canTurn}
      accessibilityRole={canTurn ? 'button' : undefined}
      accessibilityLabel={canTurn ? `Next photo${name ? ` of ${name}` : ''}` : undefined}
    >
      <OptimizedImage
        {...picture}
        source={url}
        style={StyleSheet.absoluteFill}
        onLoad={onLoad}
        testID="cycling-photo"
      />
    </Pressable>
  );
}
