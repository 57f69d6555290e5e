import type { NativeStackScreenProps } from '@react-navigation/native-stack';

import type { RootStackParamList } from '@/core/navigation.types';
import { ScreenHeader } from '@/ui/ScreenHeader';

export function CreatorProfileScreen({
  route,
}: NativeStackScreenProps<RootStackParamList, 'CreatorProfile'>) {
  return <ScreenHeader title={`@${route.params.username}`} />;
}
