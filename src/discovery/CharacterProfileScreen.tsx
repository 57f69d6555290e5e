import type { NativeStackScreenProps } from '@react-navigation/native-stack';

import type { RootStackParamList } from '@/core/navigation.types';
import { ScreenHeader } from '@/ui/ScreenHeader';

export function CharacterProfileScreen({
  route,
}: NativeStackScreenProps<RootStackParamList, 'CharacterProfile'>) {
  return <ScreenHeader title={route.params.characterName} />;
}
