/*
 * Loads the list page by page with a cursor from the server. refresh starts over and loadMore
 * appends, both through loadPage, where the latest call wins. The state begins as loading although
 * nothing is requested yet, so the owner has to call refresh once.
 */
import { APIService } from '@/api/apiService';
import { logger } from '@/core/logger';
import { Store } from '@/core/Store';

import { characterCreationApi } from '../characterCreationApi';
import type { CustomCharacter } from '../types';

const MY_CHARACTERS_PAGE_SIZE = 24;

interface PagesState {
  items: CustomCharacter[];
  loading: 'first' | 'more' | null;
  hasFailed: boolean;
}

/** The player's own characters, read a page at a time. */
export class CharacterPages extends Store<PagesState> {
  private cursor: string | null = null;
  private loads = 0;

  constructor() {
    super({ items: [], loading: 'first', hasFailed: false });
  }

  readonly refresh = (): void => void this.loadPage();

  readonly loadMore = (): void => {
    // The cursor is null before the first page and after the last, so both cases do nothing. After
    // a failure it is unchanged, and the same page can be asked for again.
    if (this.cursor && !this.get().loading) void this.loadPage(this.cursor);
  };

  private async loadPage(cursor?: string): Promise<void> {
    const session = APIService.sessionSignal;
    // A page that was asked for before the latest refresh continues a list that is gone.
    const turn = ++this.loads;
    const isOvertaken = () => turn !== this.loads || session.aborted;

    this.set({ loading: cursor ? 'more' : 'first', hasFailed: false });
    try {
      const limit = MY_CHARACTERS_PAGE_SIZE;
      const page = await characterCreationApi.getMyCharactersPage({ limit, cursor });
      if (isOvertaken()) return;
      this.cursor = page.next_cursor;
      // A refresh replaces the old items only now, when its page has arrived, so they stay visible
      // until then.
      const before = cursor ? this.get().items : [];
      this.set({ items: [...before, ...page.characters], loading: null });
    } catch (failure) {
      if (isOvertaken()) return;
      logger.error('MyCustomsGridScreen: getMyCharactersPage failed', failure);
      this.set({ loading: null, hasFailed: true });
    }
  }
}
