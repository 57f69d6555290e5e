import type { MainTabParamList } from '@/core/navigation.types';

export type TabName = keyof MainTabParamList;

/** The unselected tab shows the outline of its icon. */
export const TABS = {
  Explore: { icon: 'compass', title: 'tabs.explore' },
  Swipe: { icon: 'heart', title: 'tabs.swipe' },
  Matches: { icon: 'chatbubble', title: 'tabs.matches' },
  Profile: { icon: 'person', title: 'tabs.profile' },
  Store: { icon: 'storefront', title: 'tabs.store' },
} as const satisfies Record<TabName, object>;
