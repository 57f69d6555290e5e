/*
 * Sets up the native stack of the explore tab, from the grid down to a category, the player's own
 * characters and their creation. The screens share one set of options.
 */
import { createNativeStackNavigator } from '@react-navigation/native-stack';

import type { ExploreStackParamList } from '@/core/navigation.types';
import { CharacterCreationStack } from '@/creation/CharacterCreationStack';
import { MyCharacterDetailScreen } from '@/creation/MyCharacterDetailScreen';
import { MyCustomsGridScreen } from '@/creation/MyCustomsGridScreen';
import { CategorySwipeScreen } from '@/discovery/CategorySwipeScreen';
import { ExploreScreen } from '@/discovery/ExploreScreen';

import { useStackOptions } from './useStackOptions';

/**
 * Made once, outside the component: a new navigator on each draw would be a new component type,
 * and React would mount all its screens anew.
 */
const Stack = createNativeStackNavigator<ExploreStackParamList>();

export function ExploreStack() {
  const options = useStackOptions();
  // No initial route is named, so the first screen listed is where the stack opens.
  return (
    <Stack.Navigator screenOptions={options}>
      <Stack.Screen name="ExploreGrid" component={ExploreScreen} />
      <Stack.Screen name="CategorySwipe" component={CategorySwipeScreen} />
      <Stack.Screen name="CustomsGrid" component={MyCustomsGridScreen} />
      <Stack.Screen name="MyCharacterDetail" component={MyCharacterDetailScreen} />
      <Stack.Screen name="CharacterCreation" component={CharacterCreationStack} />
    </Stack.Navigator>
  );
}
