import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useState } from 'react';

import { VoicePlayer } from './VoicePlayer';

export type AudioPlaybackController = VoicePlayer;

/**
 * The screen's one player, silent while the screen is out of view. It never causes a drawing: each
 * bubble selects its own note's state.
 */
export function useAudioPlayback(): AudioPlaybackController {
  const [player] = useState(() => new VoicePlayer());
  useFocusEffect(useCallback(() => player.open(), [player]));
  return player;
}
