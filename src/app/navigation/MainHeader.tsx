/*
 * Lays out the bar above the tabs, with the wordmark at one side and the two badges at the other.
 * Its colours follow the theme.
 */
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { NotificationBadge } from '@/notifications/NotificationBadge';
import { SPACING } from '@/ui/scales';
import { useTheme } from '@/ui/ThemeProvider';
import { GemBalanceBadge } from '@/wallet/GemBalanceBadge';

import { HeaderLogo } from './HeaderLogo';

/**
 * Without the inset of the status bar. A height includes its padding in React Native, so the inset
 * is added to both: with an inset of 24 the header is 80 high, and its content starts at 24.
 */
const HEIGHT = 56;

/** The header of every tab: the wordmark, the bell and the gems. */
export function MainHeader() {
  const { colors } = useTheme();
  const { top } = useSafeAreaInsets();
  return (
    <View
      style={[
        styles.header,
        {
          height: HEIGHT + top,
          paddingTop: top,
          backgroundColor: colors.tabBarBg,
          borderBottomColor: colors.border.light,
        },
      ]}
    >
      <HeaderLogo />
      <View style={styles.badges}>
        <NotificationBadge />
        <GemBalanceBadge />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: SPACING.lg,
    borderBottomWidth: 1,
  },
  badges: { flexDirection: 'row', alignItems: 'center', gap: SPACING.sm },
});
