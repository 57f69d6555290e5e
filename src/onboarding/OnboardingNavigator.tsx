import {
  createStackNavigator,
  type StackCardInterpolationProps,
  type StackNavigationOptions,
} from '@react-navigation/stack';
import { Easing, StyleSheet, View } from 'react-native';

import { noteTouch } from '@/ui/impatientTaps';

import { useDeepLinkInterceptor } from './links/useDeepLinkInterceptor';
import { BirthdayScreen } from './steps/BirthdayScreen';
import { GenderScreen } from './steps/GenderScreen';
import { NameScreen } from './steps/NameScreen';
import { PreferencesScreen } from './steps/PreferencesScreen';
import { ProfileScreen } from './steps/ProfileScreen';
import type { OnboardingRoutes } from './steps/routes';
import { SizzleReelScreen } from './steps/SizzleReelScreen';

const Stack = createStackNavigator<OnboardingRoutes>();

/** From the right edge over the card beneath, in every language. */
const slideFromRight = ({ current, layouts }: StackCardInterpolationProps) => ({
  cardStyle: {
    transform: [
      {
        translateX: current.progress.interpolate({
          inputRange: [0, 1],
          outputRange: [layouts.screen.width, 0],
        }),
      },
    ],
  },
});

/** Short: a card takes no touches until it has arrived. */
const slide = {
  animation: 'timing',
  config: { duration: 250, easing: Easing.out(Easing.cubic) },
} as const;

const screenOptions: StackNavigationOptions = {
  headerShown: false,
  gestureEnabled: false,
  animation: 'slide_from_right',
  cardStyleInterpolator: slideFromRight,
  transitionSpec: { open: slide, close: slide },
  // Without it a card in the browser is as high as what it holds.
  cardStyle: { flex: 1 },
};

export function OnboardingStack() {
  useDeepLinkInterceptor();
  return (
    <View style={styles.clip} onStartShouldSetResponderCapture={noteTouch}>
      <Stack.Navigator initialRouteName="Preferences" screenOptions={screenOptions}>
        <Stack.Screen name="Preferences" component={PreferencesScreen} />
        <Stack.Screen name="SizzleReel" component={SizzleReelScreen} />
        <Stack.Screen name="Name" component={NameScreen} />
        <Stack.Screen name="Gender" component={GenderScreen} />
        <Stack.Screen name="Birthday" component={BirthdayScreen} />
        <Stack.Screen name="Profile" component={ProfileScreen} />
      </Stack.Navigator>
    </View>
  );
}

const styles = StyleSheet.create({
  // A phone's browser would zoom out to show the card that waits beyond the edge.
  clip: { flex: 1, overflow: 'hidden' },
});

export function OnboardingNavigator() {
  return <OnboardingStack />;
}
