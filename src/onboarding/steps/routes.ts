import type { StackNavigationProp } from '@react-navigation/stack';

export type OnboardingRoutes = {
  Preferences: undefined;
  SizzleReel: undefined;
  Name: undefined;
  Gender: undefined;
  Birthday: undefined;
  Profile: undefined;
};

export type OnboardingNavigation = StackNavigationProp<OnboardingRoutes>;
