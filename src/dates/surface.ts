/*
 * Picks the scene and the surface that a date shows, from scenes in any order. A missing list
 * gives undefined, and a scene without a status counts as ready.
 */
import type { DateSceneRecord, DateSurface } from './types';

type Scenes = readonly DateSceneRecord[] | null | undefined;

export const DEFAULT_ESTIMATED_TURNS = 5;

export const isReady = (scene: DateSceneRecord) => (scene.status ?? 'ready') === 'ready';

/**
 * With turns 0 and 1 ready and 2 generating, this gives turn 1.
 */
export function findLatestReadyScene(scenes: Scenes): DateSceneRecord | undefined {
  let latest: DateSceneRecord | undefined;
  for (const scene of scenes ?? []) {
    if (isReady(scene) && (!latest || scene.turn_number > latest.turn_number)) latest = scene;
  }
  return latest;
}

export function findGeneratingSceneAtCurrentTurn(
  scenes: Scenes,
  currentTurn: number,
): DateSceneRecord | undefined {
  return scenes?.find(
    (scene) => scene.status === 'generating' && scene.turn_number === currentTurn,
  );
}

export function selectDateSurface(hasEntered: boolean, hasReadyScene: boolean): DateSurface {
  if (!hasEntered) return 'chat';
  return hasReadyScene ? 'date-scene' : 'date-resume';
}
