/*
 * Frames the replay of one date and gives it a way out. The match and date ids form the replay's
 * key, so new params on the same route, say m/41 to m/42, start it afresh with no state carried
 * over.
 */
import type { NativeStackScreenProps } from '@react-navigation/native-stack';
import { useCallback } from 'react';
import { SafeAreaView } from 'react-native-safe-area-context';

import type { RootStackParamList } from '@/core/navigation.types';
import { useTheme } from '@/ui/ThemeProvider';

import { Replay } from './replay/Replay';

export function DateReplayScreen({
  route: { params },
  navigation,
}: NativeStackScreenProps<RootStackParamList, 'DateReplay'>) {
  const { colors } = useTheme();
  // One tap too many would close the chat beneath as well.
  const leave = useCallback(() => {
    // After the first goBack the screen has lost its focus, so a second call does nothing.
    if (navigation.isFocused()) navigation.goBack();
  }, [navigation]);

  return (
    <SafeAreaView
      edges={['top', 'left', 'right']}
      style={{ flex: 1, backgroundColor: colors.background.primary }}
    >
      <Replay key={`${params.matchId}/${params.dateInstanceId}`} {...params} leave={leave} />
    </SafeAreaView>
  );
}
