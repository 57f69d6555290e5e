import { StyleSheet, View } from 'react-native';

import { OptimizedImage } from '@/ui/OptimizedImage';
import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';

import { Initial } from './Portrait';

interface CreatorHeaderProps {
  /**
   * Given without the @, which the header adds to the visible text and to the avatar's label.
   */
  username: string;
  avatarUrl?: string | null;
}

export function CreatorHeader({ username, avatarUrl }: CreatorHeaderProps) {
  const { colors } = useTheme();
  return (
    <View style={styles.header} testID="creator-profile-header">
      <View
        style={[styles.avatar, { backgroundColor: colors.background.tertiary }]}
        testID="creator-profile-avatar-wrap"
      >
        {avatarUrl ? (
          <OptimizedImage
            source={avatarUrl}
            preset="profileAvatar"
            style={StyleSheet.absoluteFill}
            accessibilityLabel={`@${username} avatar`}
            testID="creator-profile-avatar-image"
          />
        ) : (
          <Initial name={username} size={40} testID="creator-profile-avatar-placeholder" />
        )}
      </View>
      <Text
        style={[styles.handle, { color: colors.text.primary }]}
        numberOfLines={1}
        accessibilityRole="header"
        testID="creator-profile-username"
      >
        @{username}
      </Text>
    </View>
  );
}

/**
 * The fixed avatar size matters because its content is laid over it absolutely, and overflow
 * 'hidden' cuts that content to the circle. writingDirection 'ltr' keeps the @ in front of the
 * handle in right-to-left languages.
 */
const styles = StyleSheet.create({
  header: { alignItems: 'center', gap: SPACING.md, paddingBottom: SPACING.xl },
  avatar: { width: 96, height: 96, borderRadius: BORDER_RADIUS.round, overflow: 'hidden' },
  handle: { fontFamily: 'DMSans-Bold', fontSize: 22, writingDirection: 'ltr' },
});
