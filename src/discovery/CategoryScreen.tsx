import type { NativeStackScreenProps } from '@react-navigation/native-stack';

import type { RootStackParamList } from '@/core/navigation.types';
import { ScreenHeader } from '@/ui/ScreenHeader';

export function CategoryScreen({ route }: NativeStackScreenProps<RootStackParamList, 'Category'>) {
  return <ScreenHeader title={route.params.categoryLabel} />;
}
