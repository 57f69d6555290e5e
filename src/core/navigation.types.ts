import type { NavigatorScreenParams } from '@react-navigation/native';

/*
 * Navigators need type aliases, and only interfaces can be added to from outside. So the routes stand
 * in interfaces, and a feature adds the routes that carry its own records:
 *
 *   declare module '@/core/navigation.types' {
 *     interface RootStackRoutes { CharacterDetail: { character: Character } }
 *   }
 */
export interface RootStackRoutes {
  Login: undefined;
  Onboarding: undefined;
  MainTabs: NavigatorScreenParams<MainTabParamList> | undefined;
  ChatDetail: ChatDetailParams;
  Category: { categoryKey: string; categoryLabel: string };
  DateReplay: {
    matchId: string;
    characterId: string;
    dateInstanceId: number;
    characterName: string;
    characterAvatar?: string;
  };
  CharacterGallery: {
    characterId: string;
    characterName: string;
    matchId?: string;
    characterAvatar?: string;
  };
  CharacterProfile: { characterId: string; characterName: string; characterAvatar?: string };
  CreatorProfile: { username: string };
  Settings: { initialTab?: 'profile' | 'settings' } | undefined;
}

export interface ExploreStackRoutes {
  ExploreGrid: { initialSegment?: 'tropes' | 'genres' | 'customs' } | undefined;
  CategorySwipe: { categoryId: number; categoryName: string; categoryKey: string };
  CustomsGrid: undefined;
}

export type RootStackParamList = Pick<RootStackRoutes, keyof RootStackRoutes>;
export type ExploreStackParamList = Pick<ExploreStackRoutes, keyof ExploreStackRoutes>;

export type MainTabParamList = {
  Explore: NavigatorScreenParams<ExploreStackParamList> | undefined;
  Swipe: undefined;
  /** Only the wide layout opens a chat inside the tab. */
  Matches:
    | {
        openChatMatchId?: string;
        openChatCharacterId?: string;
        openChatCharacterName?: string;
        openChatCharacterAvatar?: string;
        isNewMatch?: boolean;
      }
    | undefined;
  Profile: undefined;
  Store: { scrollTo?: 'gems' } | undefined;
};

/** A notification may know only the match or only the character. */
export type ChatDetailParams = {
  matchId?: string;
  characterId?: string;
  characterName?: string;
  characterAvatar?: string;
  /** The chat opens on a fresh match. */
  isNewMatch?: boolean;
};

declare global {
  namespace ReactNavigation {
    // eslint-disable-next-line @typescript-eslint/no-empty-object-type -- tells useNavigation() the routes
    interface RootParamList extends RootStackParamList {}
  }
}
