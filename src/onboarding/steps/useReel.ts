import { useEffect, useState } from 'react';

import { impactLight } from '@/ui/haptics';

export const SIZZLE_SCENE_DURATIONS_MS = [3000, 4000, 3000];
const LAST_SCENE = SIZZLE_SCENE_DURATIONS_MS.length - 1;

interface ReelState {
  scene: number;
  /** The call to action, which follows the last scene. */
  showCTA: boolean;
}

/** Runs through the scenes by itself, and lets the user lead. */
export function useReel(isWaiting: boolean) {
  const [reel, setReel] = useState<ReelState>({ scene: 0, showCTA: false });

  useEffect(() => {
    if (isWaiting || reel.showCTA) return undefined;
    const timer = setTimeout(() => setReel(advanced), SIZZLE_SCENE_DURATIONS_MS[reel.scene]);
    return () => clearTimeout(timer);
  }, [reel, isWaiting]);

  return {
    ...reel,
    async advance() {
      await impactLight();
      setReel(advanced);
    },
    async stepBack() {
      if (!reel.showCTA && reel.scene > 0) await impactLight();
      setReel(steppedBack);
    },
    async jumpTo(scene: number) {
      await impactLight();
      setReel((current) =>
        current.scene === scene && !current.showCTA ? current : { scene, showCTA: false },
      );
    },
  };
}

function advanced(reel: ReelState): ReelState {
  if (reel.showCTA) return reel;
  return reel.scene === LAST_SCENE
    ? { ...reel, showCTA: true }
    : { scene: reel.scene + 1, showCTA: false };
}

function steppedBack(reel: ReelState): ReelState {
  if (reel.showCTA) return { ...reel, showCTA: false };
  return reel.scene === 0 ? reel : { scene: reel.scene - 1, showCTA: false };
}
