import { APIService } from '@/api/apiService';
import { extractErrorMessage } from '@/api/errorText';
import { Store } from '@/core/Store';
import { translator } from '@/i18n/translator';
import { showAlert } from '@/ui/alerts';

import type { Character } from '../types';

const LIMIT = 100;

interface ListState {
  characters: Character[];
  isLoading: boolean;
  error: string | null;
}

/** The characters of one category. A load that fails leaves those of the last one. */
export class CategoryList extends Store<ListState> {
  private run = 0;

  constructor(private readonly categoryKey: string) {
    super({ characters: [], isLoading: true, error: null });
  }

  open(): () => void {
    void this.load();
    return () => void this.run++;
  }

  readonly load = async (): Promise<void> => {
    const run = ++this.run;
    const session = APIService.sessionSignal;
    this.set({ isLoading: true, error: null });
    try {
      const reply = await APIService.getCharacters({ categories: this.categoryKey, limit: LIMIT });
      if (run === this.run) this.set({ characters: reply.characters, isLoading: false });
    } catch (failure) {
      if (run !== this.run || session.aborted) return;
      const error = extractErrorMessage(failure, translator.t('category.failedToLoadCharacters'));
      this.set({ error, isLoading: false });
      void showAlert(translator.t('category.errorTitle'), error);
    }
  };
}
