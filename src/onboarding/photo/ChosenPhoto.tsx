import Ionicons from '@expo/vector-icons/Ionicons';
import type { ComponentProps } from 'react';
import { ActivityIndicator, Pressable, StyleSheet, View } from 'react-native';

import { useTranslation } from '@/i18n/translator';
import { OptimizedImage } from '@/ui/OptimizedImage';
import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';

import { PHOTO_SIZE, PhotoCircle } from './PhotoCircle';
import type { useProfilePhoto } from './useProfilePhoto';

interface ChosenPhotoProps {
  photo: ReturnType<typeof useProfilePhoto>;
  photoUrl: string;
}

export function ChosenPhoto({ photo, photoUrl }: ChosenPhotoProps) {
  const { t } = useTranslation();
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
        <PillButton
          icon="camera-outline"
          label={t('onboarding.changePhoto')}
          color={colors.text.primary}
          ground={colors.background.secondary}
          onPress={() => void handlePickPhoto()}
          disabled={isRemoving}
          isBusy={isPicking}
          accessibilityLabel="Change photo"
          testID="onboarding-profile-change-photo-button"
        />
        <PillButton
          icon="trash-outline"
          label={t('onboarding.remove')}
          color={colors.status.error}
          ground={`${colors.status.error}1A`}
          onPress={() => void handleRemovePhoto()}
          disabled={isRemoving}
          isBusy={isRemoving}
          accessibilityLabel="Remove photo"
          testID="onboarding-profile-remove-photo-button"
        />
      </View>
    </View>
  );
}

interface PillButtonProps {
  icon: ComponentProps<typeof Ionicons>['name'];
  label: string;
  color: string;
  ground: string;
  onPress: () => void;
  disabled: boolean;
  isBusy?: boolean;
  accessibilityLabel: string;
  testID: string;
}

function PillButton({ icon, label, color, ground, isBusy, ...button }: PillButtonProps) {
  return (
    <Pressable
      {...button}
      style={({ pressed }) => [styles.pill, { backgroundColor: ground }, pressed && styles.pressed]}
      accessibilityRole="button"
      aria-busy={isBusy}
    >
      {isBusy ? (
        <ActivityIndicator size="small" color={color} />
      ) : (
        <>
          <Ionicons name={icon} size={18} color={color} />
          <Text style={[styles.pillLabel, { color }]}>{label}</Text>
        </>
      )}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  column: { alignItems: 'center', gap: SPACING.md },
  photo: { width: PHOTO_SIZE, height: PHOTO_SIZE, borderRadius: BORDER_RADIUS.round },
  buttons: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'center',
    gap: SPACING.md,
  },
  pill: {
    minHeight: 40,
    minWidth: 96,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: SPACING.sm,
    paddingHorizontal: SPACING.lg,
    borderRadius: BORDER_RADIUS.round,
  },
  pressed: { opacity: 0.7 },
  pillLabel: { fontFamily: 'DMSans-Medium', fontSize: 14 },
});
