import Ionicons from '@expo/vector-icons/Ionicons';
import { StyleSheet, View } from 'react-native';

import { useTranslation } from '@/i18n/translator';
import { Button } from '@/ui/Button';
import { OptimizedImage } from '@/ui/OptimizedImage';
import { BORDER_RADIUS } from '@/ui/scales';
import { useTheme } from '@/ui/ThemeProvider';

import type { Persona } from '../types';
import { useAvatarUpload } from '../useAvatarUpload';

import { noteSentAvatar, useAvatar } from './sentAvatar';

export function AvatarField({ persona, onUploaded }: { persona: Persona; onUploaded?(): void }) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const avatar = useAvatar(persona);
  const { isUploading, changeAvatar } = useAvatarUpload('profile', (uri) => {
    noteSentAvatar(persona, uri);
    onUploaded?.();
  });
  return (
    <View style={styles.field}>
      <OptimizedImage
        source={avatar}
        preset="characterCard"
        style={styles.circle}
        testID="profile-edit-avatar"
        fallback={
          <View style={[styles.circle, { backgroundColor: colors.background.secondary }]}>
            <Ionicons name="person" size={48} color={colors.text.tertiary} aria-hidden />
          </View>
        }
      />
      <Button
        variant="plain"
        title={t('profile.changeAvatar')}
        busy={isUploading}
        onPress={() => void changeAvatar(persona.persona_id)}
        textStyle={{ color: colors.primary }}
        accessibilityLabel={t('profile.changeAvatarLabel')}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  field: { alignItems: 'center' },
  circle: {
    width: 104,
    height: 104,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: BORDER_RADIUS.round,
  },
});
