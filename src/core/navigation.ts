import {
  CommonActions,
  createNavigationContainerRef,
  type LinkingOptions,
} from '@react-navigation/native';

import { links } from '@/platform/links';

import { logger } from './logger';
import type { ChatDetailParams, MainTabParamList, RootStackParamList } from './navigation.types';
import { Store } from './Store';

export const navigationRef = createNavigationContainerRef<RootStackParamList>();

/** Open already, these come back to the front and close what lies above them. */
const RETURNING_ROUTES = ['MainTabs', 'ChatDetail'];

function navigate(name: string, params?: object): boolean {
  if (!navigationRef.isReady()) {
    logger.warn('Navigation attempted before navigator was ready');
    return false;
  }
  const pop = RETURNING_ROUTES.includes(name);
  navigationRef.dispatch(CommonActions.navigate(name, popNested(params), { pop }));
  return true;
}

/** Each inner navigator has to be told anew, or it opens its screen a second time. */
function popNested(params?: { screen?: string; params?: object }): object | undefined {
  return params?.screen ? { ...params, pop: true, params: popNested(params.params) } : params;
}

/** The chat that a tablet shows in the tab of matches, which has no route to tell whose it is. */
interface ChatInTab extends Pick<ChatDetailParams, 'matchId' | 'characterId'> {
  /** Only where it covers the list, which it leads back to. */
  leave?: () => void;
}
export const chatInTab = new Store<ChatInTab>({});

/** Each may know only the match or only the character. */
const isSameChat = (open: ChatDetailParams, wanted: ChatDetailParams): boolean =>
  open.matchId && wanted.matchId
    ? open.matchId === wanted.matchId
    : Boolean(open.characterId) && open.characterId === wanted.characterId;

function openChat(wanted: ChatDetailParams): ChatDetailParams | undefined {
  if (!navigationRef.isReady()) return undefined;
  return navigationRef
    .getRootState()
    ?.routes.filter(({ name }) => name === 'ChatDetail')
    .map(({ params }): ChatDetailParams => ({ ...params }))
    .find((open) => isSameChat(open, wanted));
}

/** Moves the user from outside any screen, and from everywhere to the tabs and to a chat. */
export const navigationService = {
  navigationRef,

  navigate<Name extends keyof RootStackParamList>(
    name: Name,
    params?: RootStackParamList[Name],
  ): void {
    navigate(name, params);
  },

  navigateToTab(screen: keyof MainTabParamList): void {
    if (screen === 'Matches') chatInTab.get().leave?.();
    navigate('MainTabs', { screen });
  },

  /** To the one that is open, or else to a new screen: two would each lead the same talk and date. */
  navigateToChat(params: ChatDetailParams): void {
    if (isSameChat(chatInTab.get(), params)) {
      return navigationService.navigate('MainTabs', { screen: 'Matches' });
    }
    const { matchId, characterId, characterName, characterAvatar, isNewMatch } = params;
    const chat = { matchId, characterId, characterName, characterAvatar, isNewMatch };
    if (navigate('ChatDetail', openChat(chat) ?? chat)) {
      logger.info(`Navigated to chat with ${characterName}`);
    }
  },

  navigateToMessages(): void {
    navigationService.navigateToTab('Matches');
    logger.info('Navigated to Matches tab');
  },

  /** Takes a draft of a character in the making; without one the wizard starts a new character. */
  navigateToCharacterCreation(initialDraft?: object): void {
    // Not as the first screen of the tab: the way out leads to its grid.
    const wizard = { screen: 'CharacterCreation', initial: false, params: { initialDraft } };
    navigate('MainTabs', { screen: 'Explore', params: wizard });
  },

  isReady: (): boolean => navigationRef.isReady(),

  getCurrentRoute: (): string | undefined =>
    navigationRef.isReady() ? navigationRef.getCurrentRoute()?.name : undefined,

  getCurrentParams: (): object | undefined =>
    navigationRef.isReady() ? navigationRef.getCurrentRoute()?.params : undefined,

  setChatInTab(characterId: string | null, matchId?: string, leave?: () => void): void {
    chatInTab.set({ characterId: characterId ?? undefined, matchId, leave });
  },

  /** On a screen of its own, or in the tab. */
  isChatInView(characterId: string): boolean {
    const route = navigationService.getCurrentRoute();
    if (route === 'Matches') return characterId === chatInTab.get().characterId;
    const open: ChatDetailParams = { ...navigationService.getCurrentParams() };
    return route === 'ChatDetail' && open.characterId === characterId;
  },
};

export const linkingConfig: LinkingOptions<RootStackParamList> = {
  prefixes: [links.prefix],
  // The way back from a link that opened the app leads to the tabs.
  config: { initialRouteName: 'MainTabs', screens: { CreatorProfile: 'u/:username' } },
  // The parameters of a route, access tokens among them, don't belong into the browser's address.
  getPathFromState: () => '/',
};
