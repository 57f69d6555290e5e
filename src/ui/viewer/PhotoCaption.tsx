import Ionicons from '@expo/vector-icons/Ionicons';
import { ActivityIndicator, Pressable, StyleSheet, View } from 'react-native';

import { useTranslation } from '@/i18n/translator';

import { COLORS } from '../colors';
import { BORDER_RADIUS, SPACING } from '../scales';
import { Text } from '../Text';

import type { ViewerImage } from './types';

interface PhotoCaptionProps {
  image: ViewerImage;
  onUnlock?: (imageId: string) => void;
  isUnlocking: boolean;
}

/** What stands under a photo: its caption, its kind, and how to open a locked one. */
export function PhotoCaption({ image, onUnlock, isUnlocking }: PhotoCaptionProps) {
  const { t } = useTranslation();
  const canUnlock = onUnlock && !image.is_unlocked;

  return (
    <View style={styles.column}>
      {!!image.caption && <Text style={styles.caption}>{image.caption}</Text>}
      {!!image.image_type && (
        <View style={styles.badge}>
          <Text style={styles.badgeText}>{image.image_type}</Text>
        </View>
      )}
      {canUnlock && image.requires_gem_unlock && (
        <Pressable
          style={({ pressed }) => [styles.unlock, (pressed || isUnlocking) && styles.dimmed]}
          disabled={isUnlocking}
          onPress={() => onUnlock(image.image_id)}
          accessibilityRole="button"
          accessibilityLabel={t('image.unlockImageForGems', { count: image.gem_cost ?? 0 })}
          testID="image-viewer-modal-unlock-button"
        >
          {isUnlocking ? (
            <ActivityIndicator size="small" color={COLORS.white} />
          ) : (
            <>
              <Ionicons name="diamond" size={18} color={COLORS.white} />
              <Text style={styles.unlockText}>
                {t('image.unlockForGems', { cost: image.gem_cost ?? t('image.gems') })}
              </Text>
            </>
          )}
        </Pressable>
      )}
      {canUnlock && !image.requires_gem_unlock && image.unlock_level !== null && (
        <View style={styles.level}>
          <Ionicons name="heart" size={18} color={COLORS.primary} />
          <Text style={styles.levelText}>
            {t('image.reachLevelToUnlock', { level: image.unlock_level })}
          </Text>
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  column: { alignItems: 'center', gap: SPACING.md, paddingHorizontal: SPACING.xl },
  caption: {
    fontFamily: 'DMSans-Regular',
    fontSize: 16,
    lineHeight: 22,
    textAlign: 'center',
    color: COLORS.white,
  },
  badge: {
    paddingHorizontal: SPACING.md,
    paddingVertical: SPACING.xs,
    borderRadius: BORDER_RADIUS.round,
    backgroundColor: 'rgba(255, 255, 255, 0.15)',
  },
  badgeText: {
    fontFamily: 'DMSans-Medium',
    fontSize: 13,
    textTransform: 'capitalize',
    color: COLORS.white,
  },
  unlock: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: SPACING.sm,
    minWidth: 160,
    minHeight: 48,
    paddingHorizontal: SPACING.xl,
    borderRadius: BORDER_RADIUS.xxl,
    backgroundColor: COLORS.accent,
  },
  dimmed: { opacity: 0.8 },
  unlockText: { fontFamily: 'DMSans-SemiBold', fontSize: 16, color: COLORS.white },
  level: { flexDirection: 'row', alignItems: 'center', gap: SPACING.sm },
  levelText: { fontFamily: 'DMSans-Medium', fontSize: 15, color: COLORS.text.tertiary },
});
