/*
 * Picks what the profile step shows in place of the photo: a notice while offline, a progress bar
 * during an upload, the chosen photo, or an invitation to add one. The hook's result arrives as a
 * prop and is passed on, so everything here is derived from it and from isOnline. The hint below
 * the photo is common to the three online views; the offline notice brings its own text.
 */
import Ionicons from '@expo/vector-icons/Ionicons';
import { ActivityIndicator, Pressable, StyleSheet, View } from 'react-native';
import Animated from 'react-native-reanimated';

import { useTranslation } from '@/i18n/translator';
import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

import { ChosenPhoto } from './ChosenPhoto';
import { PHOTO_SIZE, PhotoCircle } from './PhotoCircle';
import type { useProfilePhoto } from './useProfilePhoto';

interface ProfilePhotoProps {
  photo: ReturnType<typeof useProfilePhoto>;
  isOnline: boolean;
}

/**
 * The order of the cases matters. A replacement upload has both a progress and an old photoUrl,
 * and the progress must win. It is compared with null because an upload starts at 0, which a plain
 * truth test would take for no upload.
 */
export function ProfilePhoto({ photo, isOnline }: ProfilePhotoProps) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  // Being offline comes before everything else, so it hides a photo already chosen as well as the
  // buttons, which need the server.
  if (!isOnline) return <OfflineNotice />;
  return (
    <View style={styles.column}>
      {photo.uploadProgress !== null ? (
        <Upload progress={photo.uploadProgress} />
      ) : photo.photoUrl ? (
        <ChosenPhoto photo={photo} photoUrl={photo.photoUrl} />
      ) : (
        <AddPhoto isBusy={photo.isPicking} onPress={() => void photo.handlePickPhoto()} />
      )}
      <Text style={[styles.hint, { color: colors.text.secondary }]}>
        {t('onboarding.photoHint')}
      </Text>
    </View>
  );
}

function OfflineNotice() {
  const { t } = useTranslation();
  const { colors } = useTheme();
  return (
    <View style={styles.column} testID="onboarding-profile-offline-message">
      <PhotoCircle isDashed>
        <Ionicons name="cloud-offline-outline" size={48} color={colors.text.tertiary} />
      </PhotoCircle>
      <Text style={[styles.hint, { color: colors.text.secondary }]}>
        {t('onboarding.photoUploadOffline')}
      </Text>
    </View>
  );
}

/**
 * The whole column is one button, so a tap on the caption counts as well as one on the circle. The
 * badge is placed relative to PhotoCircle, whose child it is; the circle doesn't clip, so the
 * badge may reach over its edge.
 */
function AddPhoto({ isBusy, onPress }: { isBusy: boolean; onPress: () => void }) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  return (
    <Pressable
      style={({ pressed }) => [styles.column, pressed && styles.pressed]}
      onPress={onPress}
      accessibilityRole="button"
      accessibilityLabel="Add profile photo"
      testID="onboarding-profile-add-photo-button"
    >
      <PhotoCircle isDashed>
        {isBusy ? (
          <ActivityIndicator size="large" color={colors.primary} />
        ) : (
          <Ionicons name="camera-outline" size={48} color={colors.text.tertiary} />
        )}
        <View
          style={[
            styles.badge,
            { backgroundColor: colors.primary, borderColor: colors.background.primary },
          ]}
        >
          <Ionicons name="add" size={20} color={colors.white} />
        </View>
      </PhotoCircle>
      <Text style={[styles.action, { color: colors.text.primary }]}>
        {t('onboarding.addPhoto')}
      </Text>
    </Pressable>
  );
}

/**
 * Expects a percentage from 0 to 100, used both for the label and as the width of the bar: 50
 * fills 80 of the track's 160. The width glides over 200 ms, the same time that lies between two
 * steps of the hook's ticker, so the bar seems to move without a stop.
 */
function Upload({ progress }: { progress: number }) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  return (
    <View style={styles.column}>
      <PhotoCircle>
        <ActivityIndicator size="large" color={colors.primary} />
      </PhotoCircle>
      <Text style={[styles.action, { color: colors.text.secondary }]}>
        {t('onboarding.uploading')}
      </Text>
      <View
        style={[styles.track, { backgroundColor: colors.background.secondary }]}
        accessible
        accessibilityLabel={`Upload progress: ${progress}%`}
        testID="onboarding-profile-upload-progress"
      >
        <Animated.View
          style={[
            styles.filled,
            { width: `${progress}%`, backgroundColor: colors.primary },
            { transitionProperty: 'width', transitionDuration: 200 },
          ]}
        />
      </View>
    </View>
  );
}

/**
 * The badge uses end, not right, so it changes sides in right-to-left layouts. The track hides its
 * overflow to round the ends of the bar inside it.
 */
const styles = StyleSheet.create({
  column: { alignItems: 'center', gap: SPACING.md },
  badge: {
    position: 'absolute',
    end: 6,
    bottom: 6,
    width: 36,
    height: 36,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 3,
    borderRadius: BORDER_RADIUS.round,
  },
  pressed: { opacity: 0.7 },
  action: TYPOGRAPHY.subheading,
  hint: { ...TYPOGRAPHY.note, textAlign: 'center' },
  track: {
    width: PHOTO_SIZE,
    height: 4,
    overflow: 'hidden',
    borderRadius: BORDER_RADIUS.round,
  },
  filled: { height: '100%' },
});
