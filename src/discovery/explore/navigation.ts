/*
 * Gives the explore components a navigation object typed for `ExploreGrid`, so that route names
 * and their parameters are checked.
 */
import { useNavigation } from '@react-navigation/native';
import type { NativeStackNavigationProp } from '@react-navigation/native-stack';

import type { ExploreStackParamList } from '@/core/navigation.types';

export const useExploreNavigation = () =>
  useNavigation<NativeStackNavigationProp<ExploreStackParamList, 'ExploreGrid'>>();
