/*
 * Shows the player's current photo with one button to change it and one to remove it. The
 * component keeps no state: the busy flags and both handlers come from the useProfilePhoto result
 * that its parent passes down, so the picking and removal shown here are those of the whole photo
 * step. If the image can't be shown, a person icon in a PhotoCircle of the same size takes its
 * place and the buttons don't move.
 */
import Ionicons from '@expo/vector-icons/Ionicons';
import { StyleSheet, View } from 'react-native';

import { useTranslation } from '@/i18n/translator';
import { Button } from '@/ui/Button';
import { OptimizedImage } from '@/ui/OptimizedImage';
import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { useTheme } from '@/ui/ThemeProvider';

import { PHOTO_SIZE, PhotoCircle } from './PhotoCircle';
import type { useProfilePhoto } from './useProfilePhoto';

interface ChosenPhotoProps {
  photo: ReturnType<typeof useProfilePhoto>;
  photoUrl: string;
}

export function ChosenPhoto({ photo, photoUrl }: ChosenPhotoProps) {
  const { t } = useTranslation();
  // The remove button's background is the error colour with 1A appended, an alpha of 26/255 or
  // about 10%. That works only while the theme gives this colour as six hex digits; a name or an
  // rgb() string would become an invalid colour.
  const { colors } = useTheme();
  const { isPicking, isRemoving, handlePickPhoto, handleRemovePhoto } = photo;
  return (
    <View style={styles.column}>
      <OptimizedImage
        source={photoUrl}
        preset="profileAvatar"
        style={styles.photo}
        accessibilityLabel="Profile photo preview"
        fallback={
          <PhotoCircle>
            <Ionicons name="person" size={64} color={colors.text.tertiary} />
          </PhotoCircle>
        }
      />
      <View style={styles.buttons}>
        <Button
          variant="quiet"
          size="small"
          pill
          icon="camera-outline"
          title={t('onboarding.changePhoto')}
          style={styles.pill}
          onPress={() => void handlePickPhoto()}
          disabled={isRemoving}
          busy={isPicking}
          accessibilityLabel="Change photo"
          testID="onboarding-profile-change-photo-button"
        />
        <Button
          variant="quiet"
          size="small"
          pill
          icon="trash-outline"
          title={t('onboarding.remove')}
          style={[styles.pill, { backgroundColor: `${colors.status.error}1A` }]}
          textStyle={{ color: colors.status.error }}
          onPress={() => void handleRemovePhoto()}
          busy={isRemoving}
          accessibilityLabel="Remove photo"
          testID="onboarding-profile-remove-photo-button"
        />
      </View>
    </View>
  );
}

/**
 * The photo takes the diameter of PhotoCircle, its fallback. The buttons wrap, so long
 * translations put them below each other instead of squeezing them.
 */
const styles = StyleSheet.create({
  column: { alignItems: 'center', gap: SPACING.md },
  photo: { width: PHOTO_SIZE, height: PHOTO_SIZE, borderRadius: BORDER_RADIUS.round },
  buttons: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'center',
    gap: SPACING.md,
  },
  pill: { minHeight: 40, minWidth: 96 },
});
