import { createNativeStackNavigator } from '@react-navigation/native-stack';

import type { ChatDetailParams, RootStackParamList } from '@/core/navigation.types';

import { SCREENS } from './screens';
import { useStackOptions } from './useStackOptions';

const Stack = createNativeStackNavigator<RootStackParamList>();

interface RootStackProps {
  stage: 'onboarding' | 'main';
}

/** Holds only the routes of the stage. */
export function RootStack({ stage }: RootStackProps) {
  const options = useStackOptions();
  return (
    <Stack.Navigator screenOptions={options}>
      {stage === 'onboarding' && (
        <Stack.Screen name="Onboarding" getComponent={SCREENS.Onboarding} />
      )}
      {stage === 'main' && (
        <>
          <Stack.Screen name="MainTabs" getComponent={getMainTabs} />
          <Stack.Screen
            name="CharacterDetail"
            getComponent={SCREENS.CharacterDetail}
            options={DIALOG}
          />
          <Stack.Screen name="Category" getComponent={SCREENS.Category} />
          <Stack.Screen name="ChatDetail" getComponent={SCREENS.ChatDetail} getId={getChatId} />
          <Stack.Screen name="DateReplay" getComponent={SCREENS.DateReplay} />
          <Stack.Screen
            name="CharacterGallery"
            getComponent={SCREENS.CharacterGallery}
            options={MODAL}
          />
          <Stack.Screen
            name="CharacterProfile"
            getComponent={SCREENS.CharacterProfile}
            options={MODAL}
          />
          <Stack.Screen name="CreatorProfile" getComponent={SCREENS.CreatorProfile} />
          <Stack.Screen name="Settings" getComponent={SCREENS.Settings} />
        </>
      )}
    </Stack.Navigator>
  );
}

const MODAL = { presentation: 'modal' } as const;

/** On a tablet it leaves the screen below in sight. */
const DIALOG = {
  presentation: 'transparentModal',
  contentStyle: { backgroundColor: 'transparent' },
} as const;

/** A screen for each character: in a shared one, what was typed for one would go to the next. */
const getChatId = ({ params }: { params: ChatDetailParams }) =>
  params.characterId || `match:${params.matchId}`;

const getMainTabs = () => (require('./MainTabs') as typeof import('./MainTabs')).MainTabs;
