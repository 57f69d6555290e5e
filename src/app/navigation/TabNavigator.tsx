import {
  createBottomTabNavigator,
  type BottomTabNavigationOptions,
} from '@react-navigation/bottom-tabs';
import { getFocusedRouteNameFromRoute } from '@react-navigation/native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { chatInTab } from '@/core/navigation';
import type { MainTabParamList } from '@/core/navigation.types';
import { useStore } from '@/core/Store';
import { useLayoutMode } from '@/core/useLayoutMode';
import { useTranslation } from '@/i18n/translator';
import { SPACING } from '@/ui/scales';
import { useTheme } from '@/ui/ThemeProvider';
import { usePayment } from '@/wallet/PaymentProvider';

import { MainHeader } from './MainHeader';
import { SCREENS } from './screens';
import { Sidebar } from './Sidebar';
import { StoreTabDance } from './StoreTabDance';
import { TabIcon } from './TabIcon';
import { TabLabel } from './TabLabel';
import { TABS, type TabName } from './tabs';
import { useTabNews } from './useTabNews';

const TAB_BAR_HEIGHT = 60;
const WHOLE_SCREEN = { headerShown: false, tabBarStyle: { display: 'none' } } as const;

const Tab = createBottomTabNavigator<MainTabParamList>();

/** Phones have a header above and the tabs below; a wide tablet has both in a side bar. */
export function TabNavigator() {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const { bottom } = useSafeAreaInsets();
  const { isWide } = useLayoutMode();
  const isDailyCheckInClaimable = usePayment((wallet) => wallet.isDailyCheckInClaimable);
  const { news, markExploreSeen } = useTabNews();
  const isChatInTab = useStore(chatInTab, ({ characterId }) => characterId !== undefined);

  const tabBarStyle = {
    height: TAB_BAR_HEIGHT + bottom,
    paddingTop: SPACING.sm,
    paddingBottom: Math.max(bottom, SPACING.sm),
    borderTopWidth: 1,
    borderTopColor: colors.border.light,
    backgroundColor: colors.tabBarBg,
  };

  const optionsOf = (tab: TabName): BottomTabNavigationOptions => {
    const title = t(TABS[tab].title);
    const count = news[tab];
    return {
      title,
      tabBarButtonTestID: `tab-${tab.toLowerCase()}`,
      // The bar draws every icon twice, selected and not, and a screen reader would read both counts.
      tabBarAccessibilityLabel:
        typeof count === 'number' && count > 0 ? `${title}, ${count}` : title,
      tabBarIcon: ({ focused, color }) => {
        const icon = (
          <TabIcon
            tab={tab}
            isFocused={focused}
            color={color}
            news={count}
            newsTestID={
              tab === 'Explore' ? 'tab-explore-unseen-grant-dot' : `tab-${tab.toLowerCase()}-news`
            }
          />
        );
        return tab === 'Store' && !focused ? (
          <StoreTabDance active={isDailyCheckInClaimable} testID="store-tab-dance">
            {icon}
          </StoreTabDance>
        ) : (
          icon
        );
      },
    };
  };

  return (
    <Tab.Navigator
      initialRouteName="Swipe"
      backBehavior="initialRoute"
      tabBar={
        isWide
          ? (props) => <Sidebar {...props} news={news} onExplore={markExploreSeen} />
          : undefined
      }
      screenOptions={{
        headerShown: !isWide,
        header: () => <MainHeader />,
        sceneStyle: { backgroundColor: colors.background.primary },
        tabBarPosition: isWide ? 'left' : 'bottom',
        tabBarStyle,
        tabBarActiveTintColor: colors.tabBarActive,
        tabBarInactiveTintColor: colors.text.tertiary,
        tabBarIconStyle: { height: 24 },
        tabBarLabel: (props) => <TabLabel {...props} />,
      }}
    >
      <Tab.Screen
        name="Explore"
        getComponent={SCREENS.Explore}
        options={({ route }) => ({
          ...optionsOf('Explore'),
          ...(getFocusedRouteNameFromRoute(route) === 'CharacterCreation' && WHOLE_SCREEN),
        })}
        listeners={({ navigation }) => ({
          tabPress: (event) => {
            // The default would open the tab with the parameters of its last visit.
            if (!navigation.isFocused()) event.preventDefault();
            navigation.navigate('Explore', { screen: 'ExploreGrid', pop: true });
            markExploreSeen();
          },
        })}
      />
      <Tab.Screen name="Swipe" getComponent={SCREENS.Swipe} options={optionsOf('Swipe')} />
      <Tab.Screen
        name="Matches"
        getComponent={SCREENS.Matches}
        options={{ ...optionsOf('Matches'), ...(isChatInTab && !isWide && WHOLE_SCREEN) }}
        listeners={{ tabPress: () => chatInTab.get().leave?.() }}
      />
      <Tab.Screen name="Profile" getComponent={SCREENS.Profile} options={optionsOf('Profile')} />
      <Tab.Screen name="Store" getComponent={SCREENS.Store} options={optionsOf('Store')} />
    </Tab.Navigator>
  );
}
