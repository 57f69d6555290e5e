import Ionicons from '@expo/vector-icons/Ionicons';
import type { ComponentProps, ReactNode } from 'react';
import { ActivityIndicator, Pressable, StyleSheet, View } from 'react-native';
import Animated from 'react-native-reanimated';

import { useTranslation } from '@/i18n/translator';
import OptimizedImage from '@/ui/OptimizedImage';
import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';

import type { useProfilePhoto } from './useProfilePhoto';

const SIZE = 160;

interface ProfilePhotoProps {
  photo: ReturnType<typeof useProfilePhoto>;
  isOnline: boolean;
}

export function ProfilePhoto({ photo, isOnline }: ProfilePhotoProps) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  if (!isOnline) return <OfflineNotice />;
  return (
    <View style={styles.column}>
      {photo.uploadProgress !== null ? (
        <Upload progress={photo.uploadProgress} />
      ) : photo.photoUrl ? (
        <ChosenPhoto photo={photo} photoUrl={photo.photoUrl} />
      ) : (
        <AddPhoto onPress={() => void photo.handlePickPhoto()} />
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
      <Circle isDashed>
        <Ionicons name="cloud-offline-outline" size={48} color={colors.text.tertiary} />
      </Circle>
      <Text style={[styles.hint, { color: colors.text.secondary }]}>
        {t('onboarding.photoUploadOffline')}
      </Text>
    </View>
  );
}

function AddPhoto({ onPress }: { onPress: () => void }) {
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
      <Circle isDashed>
        <Ionicons name="camera-outline" size={48} color={colors.text.tertiary} />
        <View
          style={[
            styles.badge,
            { backgroundColor: colors.primary, borderColor: colors.background.primary },
          ]}
        >
          <Ionicons name="add" size={20} color={colors.white} />
        </View>
      </Circle>
      <Text style={[styles.action, { color: colors.text.primary }]}>
        {t('onboarding.addPhoto')}
      </Text>
    </Pressable>
  );
}

function Upload({ progress }: { progress: number }) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  return (
    <View style={styles.column}>
      <Circle>
        <ActivityIndicator size="large" color={colors.primary} />
      </Circle>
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

interface ChosenPhotoProps {
  photo: ProfilePhotoProps['photo'];
  photoUrl: string;
}

function ChosenPhoto({ photo, photoUrl }: ChosenPhotoProps) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const { isRemoving, handlePickPhoto, handleRemovePhoto } = photo;
  return (
    <View style={styles.column}>
      <OptimizedImage
        source={photoUrl}
        preset="profileAvatar"
        style={styles.circle}
        accessibilityLabel="Profile photo preview"
        fallback={
          <Circle>
            <Ionicons name="person" size={64} color={colors.text.tertiary} />
          </Circle>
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

function Circle({ isDashed = false, children }: { isDashed?: boolean; children: ReactNode }) {
  const { colors } = useTheme();
  return (
    <View
      style={[
        styles.circle,
        { backgroundColor: colors.surface, borderColor: colors.text.tertiary },
        isDashed && styles.dashed,
      ]}
    >
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  column: { alignItems: 'center', gap: SPACING.md },
  circle: {
    width: SIZE,
    height: SIZE,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: BORDER_RADIUS.round,
  },
  dashed: { borderWidth: 2, borderStyle: 'dashed' },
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
  action: { fontFamily: 'DMSans-SemiBold', fontSize: 16 },
  hint: { fontFamily: 'DMSans-Regular', fontSize: 14, textAlign: 'center' },
  track: {
    width: SIZE,
    height: 4,
    overflow: 'hidden',
    borderRadius: BORDER_RADIUS.round,
  },
  filled: { height: '100%' },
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
  pillLabel: { fontFamily: 'DMSans-Medium', fontSize: 14 },
});
