/*
 * Shows the swipe screen for the route's category.
 */
import type { NativeStackScreenProps } from '@react-navigation/native-stack';

import type { ExploreStackParamList } from '@/core/navigation.types';

import { SwipeScreen } from './SwipeScreen';

export function CategorySwipeScreen({
  route: { params },
  navigation,
}: NativeStackScreenProps<ExploreStackParamList, 'CategorySwipe'>) {
  // The key mounts a fresh SwipeScreen for another category, so no state carries over.
  return <SwipeScreen key={params.categoryId} {...params} onBack={() => navigation.goBack()} />;
}
