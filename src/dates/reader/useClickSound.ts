import { useSound } from '@/ui/useSound';

/** Gives the function that clicks. */
export const useClickSound = (isEnabled: boolean) =>
  useSound(require('@assets/sounds/typing-click.wav'), 0.3, isEnabled);
