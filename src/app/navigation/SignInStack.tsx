import { createNativeStackNavigator } from '@react-navigation/native-stack';

import type { RootStackParamList } from '@/core/navigation.types';
import { LoginScreen } from '@/onboarding/LoginScreen';
import { useTheme } from '@/ui/ThemeProvider';

const Stack = createNativeStackNavigator<RootStackParamList>();

/** Apart from `RootStack`, which would bring every screen of the game along. */
export function SignInStack() {
  const { colors } = useTheme();
  return (
    <Stack.Navigator
      screenOptions={{
        headerShown: false,
        contentStyle: { backgroundColor: colors.background.primary },
      }}
    >
      <Stack.Screen name="Login" component={LoginScreen} />
    </Stack.Navigator>
  );
}
