/*
 * Keeps a RevealSequence for the current reveal, feeds it the newest inputs and gives its state
 * and controls to the component. When active changes, a new sequence is made and the cleanup stops
 * the old one.
 */
import { useEffect, useMemo } from 'react';

import { useStore } from '@/core/Store';

import { RevealSequence, type RevealInputs } from './RevealSequence';

export function useRevealSequence({ active, ...inputs }: RevealInputs & { active: boolean }) {
  // eslint-disable-next-line react-hooks/exhaustive-deps -- each reveal starts with a fresh one
  const sequence = useMemo(() => new RevealSequence(inputs), [active]);
  // Without a dependency list this runs after every render, which is how a reward that arrives
  // late reaches the sequence.
  useEffect(() => sequence.update(inputs));
  useEffect(() => sequence.stop, [sequence]);

  const { phase, shakeBurst } = useStore(sequence, (state) => state);
  const { open, skip, reelLanded } = sequence;
  // A skip needs a reward to land on, so it isn't offered before the reward is there.
  const canSkip = inputs.hasReward && phase !== 'idle' && phase !== 'landed';
  return { phase, shakeBurst, canSkip, open, skip, reelLanded };
}
