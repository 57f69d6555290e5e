import type { CheckInStatus } from '../../types';

export type TrackTileState = 'claimed' | 'today' | 'tomorrow' | 'upcoming';

export const trackTileStates = ({ track, next_day }: CheckInStatus, claimable: boolean) =>
  track.map(({ day }): TrackTileState => {
    if (day === next_day) return claimable ? 'today' : 'tomorrow';
    return day < next_day ? 'claimed' : 'upcoming';
  });

/** The track starts again while the streak goes on, and its days count on with the streak. */
export const trackDayOffset = ({ streak, next_day }: CheckInStatus) =>
  Math.max(0, streak - (next_day - 1));

export const claimedCount = (states: TrackTileState[]) =>
  states.filter((state) => state === 'claimed').length;
