/*
 * Draws a bell with the number of unread notifications, or nothing while the user is signed out.
 * The providers supply the sign-in state, the loading states and the count; the component keeps no
 * state of its own. While either the notifications or the chats are loading, a shimmer takes the
 * place of bell and bubble. A press opens the list through the notification provider.
 */
import { Pressable, StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';

import { useAuth } from '@/account/AuthProvider';
import { useMessages } from '@/chat/MessagesProvider';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { SkeletonShimmer } from '@/wallet/SkeletonShimmer';

import { useNotifications } from './NotificationProvider';
import { useUnreadCount } from './useUnreadCount';

interface Props {
  /**
   * Applied last, so it wins over the pill's own colours and sizes.
   */
  style?: StyleProp<ViewStyle>;
  testID?: string;
  /**
   * Runs after the list is told to open; it adds to the press and doesn't replace it.
   */
  onPress?: () => void;
}

/** The bell. It opens the list of what happened. */
export function NotificationBadge({ style, testID, onPress }: Props) {
  const { colors } = useTheme();
  const { isAuthenticated } = useAuth();
  const { isLoading, openModal } = useNotifications();
  const areChatsLoading = useMessages((messages) => messages.isLoading);
  const unreadCount = useUnreadCount();
  // Must stay below the hooks: React needs the same hooks on every draw, signed in or not.
  if (!isAuthenticated) return null;

  const press = () => {
    openModal();
    onPress?.();
  };
  return (
    <Pressable
      style={({ pressed }) => [
        styles.pill,
        { backgroundColor: colors.chat.otherMessage },
        pressed && styles.pressed,
        style,
      ]}
      onPress={press}
      accessibilityRole="button"
      accessibilityLabel={labelOf(unreadCount)}
      testID={testID ?? 'notification-badge-status'}
    >
      {isLoading || areChatsLoading ? (
        <SkeletonShimmer width={20} testID={testID && `${testID}-skeleton`} />
      ) : (
        <View>
          <Text style={styles.bell}>🔔</Text>
          {unreadCount > 0 && (
            <View style={[styles.bubble, { backgroundColor: colors.swipe.reject }]}>
              <Text style={[styles.count, { color: colors.white }]} maxFontSizeMultiplier={1}>
                {unreadCount > 99 ? '99+' : unreadCount}
              </Text>
            </View>
          )}
        </View>
      )}
    </Pressable>
  );
}

/**
 * A screen reader hears the exact number where the bubble stops at 99: 120 shows as '99+' but is
 * read as '120 unread notifications'.
 */
const labelOf = (count: number) =>
  count === 0
    ? 'No new notifications'
    : `${count} unread ${count === 1 ? 'notification' : 'notifications'}. Tap to view.`;

/**
 * The bubble is positioned absolutely, so a longer number doesn't widen the pill. Its least width
 * equals its height, which makes one digit a circle and '99+' a longer capsule.
 */
const styles = StyleSheet.create({
  pill: {
    minWidth: 44,
    minHeight: 30,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 12,
    borderRadius: 16,
  },
  pressed: { opacity: 0.7 },
  bell: { fontSize: 14 },
  bubble: {
    position: 'absolute',
    top: -8,
    end: -12,
    minWidth: 16,
    height: 16,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 4,
    borderRadius: 8,
  },
  count: { fontFamily: 'DMSans-Bold', fontSize: 10, lineHeight: 13, fontWeight: 'bold' },
});
