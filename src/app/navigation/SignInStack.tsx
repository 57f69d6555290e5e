import { createNativeStackNavigator } from '@react-navigation/native-stack';

import type { RootStackParamList } from '@/core/navigation.types';
import { LoginScreen } from '@/onboarding/LoginScreen';

import { useStackOptions } from './useStackOptions';

const Stack = createNativeStackNavigator<RootStackParamList>();

/** Apart from `RootStack`, which would bring every screen of the game along. */
export function SignInStack() {
  const options = useStackOptions();
  return (
    <Stack.Navigator screenOptions={options}>
      <Stack.Screen name="Login" component={LoginScreen} />
    </Stack.Navigator>
  );
}
