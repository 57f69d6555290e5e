import type { BottomTabBarProps } from '@react-navigation/bottom-tabs';
import { useState, type ReactNode } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import { NotificationBadge } from '@/notifications/NotificationBadge';
import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { useTheme } from '@/ui/ThemeProvider';
import { GemBalanceBadge } from '@/wallet/GemBalanceBadge';

import { SidebarTooltip } from './SidebarTooltip';
import { TabIcon } from './TabIcon';
import type { TabName } from './tabs';
import type { TabNews } from './useTabNews';

const SIDEBAR_WIDTH = 72;
const BADGE_SCALE = 0.85;
/** The store has no mark here. */
const TABS_WITH_NEWS: readonly TabName[] = ['Explore', 'Matches', 'Profile'];

interface SidebarProps extends BottomTabBarProps {
  news: TabNews;
  onExplore: () => void;
}

/** Takes the place of tab bar and header on a tablet held in landscape. */
export function Sidebar({ state, navigation, insets, news, onExplore }: SidebarProps) {
  const { colors } = useTheme();

  return (
    <View
      style={[
        styles.bar,
        {
          paddingTop: insets.top,
          paddingBottom: insets.bottom,
          backgroundColor: colors.background.secondary,
        },
      ]}
    >
      <View style={styles.badges}>
        <BarBadge>
          <NotificationBadge />
        </BarBadge>
        <BarBadge>
          <GemBalanceBadge style={styles.balance} />
        </BarBadge>
      </View>
      <View style={styles.tabs} role="tablist">
        {state.routes.map((route, index) => {
          const tab = route.name as TabName;
          const isFocused = index === state.index;
          const open = () => {
            navigation.navigate(tab);
            if (tab === 'Explore') onExplore();
          };
          return (
            <SidebarTooltip key={route.key} label={tab}>
              <Pressable
                style={[styles.tab, isFocused && { backgroundColor: colors.background.tertiary }]}
                onPress={open}
                accessibilityRole="tab"
                aria-selected={isFocused}
                accessibilityLabel={tab}
                testID={`sidebar-tab-${tab.toLowerCase()}`}
              >
                <TabIcon
                  tab={tab}
                  isFocused={isFocused}
                  color={isFocused ? colors.tabBarActive : colors.text.tertiary}
                  news={TABS_WITH_NEWS.includes(tab) && news[tab]}
                />
              </Pressable>
            </SidebarTooltip>
          );
        })}
      </View>
    </View>
  );
}

/** Draws a badge small, and smaller still where many gems or a large font would leave the bar. */
function BarBadge({ children }: { children: ReactNode }) {
  const [width, setWidth] = useState(0);
  const scale = Math.min(BADGE_SCALE, (SIDEBAR_WIDTH - 2 * SPACING.xs) / width);
  return (
    <View
      style={[styles.badge, { transform: [{ scale }] }]}
      onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
    >
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  bar: { width: SIDEBAR_WIDTH, alignItems: 'center' },
  badges: {
    alignItems: 'center',
    gap: SPACING.sm,
    paddingTop: SPACING.md,
    paddingBottom: SPACING.sm,
  },
  // It is as wide as it likes before it is scaled.
  badge: { marginHorizontal: -SIDEBAR_WIDTH },
  balance: { paddingHorizontal: SPACING.sm },
  tabs: { flex: 1, justifyContent: 'center', gap: SPACING.xs },
  tab: {
    width: 48,
    height: 48,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: BORDER_RADIUS.md,
  },
});
