import type { NativeStackScreenProps } from '@react-navigation/native-stack';

import type { RootStackParamList } from '@/core/navigation.types';
import { ScreenHeader } from '@/ui/ScreenHeader';

export function DateReplayScreen({
  route,
}: NativeStackScreenProps<RootStackParamList, 'DateReplay'>) {
  return <ScreenHeader title={route.params.characterName} />;
}
