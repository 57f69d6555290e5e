/*
 * Pairs each of the reveal's two sounds with a haptic. The haptic's promise is not awaited, so the
 * sound doesn't wait for it.
 */
import { notificationSuccess, selectionChanged } from '@/ui/haptics';
import { useSound } from '@/ui/useSound';

export function useCheckInSfx(active: boolean) {
  const click = useSound(require('@assets/sounds/typing-click.wav'), 0.35, active);
  const fanfare = useSound(require('@assets/sounds/checkin-win.mp3'), 0.8, active);
  return {
    tick: () => {
      void selectionChanged();
      click();
    },
    win: () => {
      void notificationSuccess();
      fanfare();
    },
  };
}
