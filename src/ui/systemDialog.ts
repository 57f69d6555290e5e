import { Alert, type AlertButton } from 'react-native';

import { APIService } from '@/api/apiService';
import { foregroundCoordinator } from '@/core/foreground';

/** The newest last. */
const unanswered = new Set<{ session: AbortSignal; show: () => void }>();

/**
 * The system's own dialog, which closes only through its buttons. Android drops one that is replaced
 * by another or opened while the app is away, so each is kept until it has its answer.
 */
export function openSystemDialog(title: string, message: string, buttons: AlertButton[]): void {
  const answerable = buttons.map(({ onPress, ...button }) => ({
    ...button,
    onPress: () => {
      // Shown again over itself, it may be answered twice.
      if (!unanswered.delete(dialog)) return;
      onPress?.();
      showNewest();
    },
  }));
  const dialog = {
    session: APIService.sessionSignal,
    show: () => Alert.alert(title, message, answerable),
  };
  unanswered.add(dialog);
  dialog.show();
}

export const isSystemDialogOpen = (): boolean =>
  [...unanswered].some(({ session }) => !session.aborted);

function showNewest(): void {
  for (const dialog of unanswered) {
    // The screens that wait for its answer have gone with their player.
    if (dialog.session.aborted) unanswered.delete(dialog);
  }
  [...unanswered].at(-1)?.show();
}

foregroundCoordinator.onForeground(showNewest, 0);
