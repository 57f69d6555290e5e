import type { NativeStackScreenProps } from '@react-navigation/native-stack';

import type { RootStackParamList } from '@/core/navigation.types';
import { ScreenHeader } from '@/ui/ScreenHeader';

export function CharacterGalleryScreen({
  route,
}: NativeStackScreenProps<RootStackParamList, 'CharacterGallery'>) {
  return <ScreenHeader title={route.params.characterName} />;
}
