/** The screens by their routes. Required, not imported: in tests too, each loads when it first opens. */
// prettier-ignore
export const SCREENS = {
  Onboarding: () => (require('@/onboarding/OnboardingNavigator') as typeof import('@/onboarding/OnboardingNavigator')).OnboardingNavigator,

  Explore: () => (require('./ExploreStack') as typeof import('./ExploreStack')).ExploreStack,
  Swipe: () => (require('@/discovery/SwipeScreen') as typeof import('@/discovery/SwipeScreen')).SwipeScreen,
  Matches: () => (require('@/chat/MessagesScreen') as typeof import('@/chat/MessagesScreen')).MessagesScreen,
  Profile: () => (require('@/personas/ProfileScreen') as typeof import('@/personas/ProfileScreen')).ProfileScreen,
  Store: () => (require('@/store/StoreScreen') as typeof import('@/store/StoreScreen')).StoreScreen,

  CharacterDetail: () => (require('@/discovery/CharacterDetailScreen') as typeof import('@/discovery/CharacterDetailScreen')).CharacterDetailScreen,
  Category: () => (require('@/discovery/CategoryScreen') as typeof import('@/discovery/CategoryScreen')).CategoryScreen,
  ChatDetail: () => (require('@/chat/ChatDetailScreen') as typeof import('@/chat/ChatDetailScreen')).ChatDetailScreen,
  DateReplay: () => (require('@/dates/DateReplayScreen') as typeof import('@/dates/DateReplayScreen')).DateReplayScreen,
  CharacterGallery: () => (require('@/discovery/CharacterGalleryScreen') as typeof import('@/discovery/CharacterGalleryScreen')).CharacterGalleryScreen,
  CharacterProfile: () => (require('@/discovery/CharacterProfileScreen') as typeof import('@/discovery/CharacterProfileScreen')).CharacterProfileScreen,
  CreatorProfile: () => (require('@/creation/CreatorProfileScreen') as typeof import('@/creation/CreatorProfileScreen')).CreatorProfileScreen,
  Settings: () => (require('@/personas/SettingsScreen') as typeof import('@/personas/SettingsScreen')).SettingsScreen,
};
