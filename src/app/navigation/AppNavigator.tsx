import { useEffect } from 'react';
import { View } from 'react-native';

import { useAuth } from '@/account/AuthProvider';
import { modalCoordinator } from '@/core/modalCoordinator';
import { useTheme } from '@/ui/ThemeProvider';

import { SignedInApp } from './signedInCode';
import { SignInStack } from './SignInStack';

/** Shows the sign-in, or the app of whoever is signed in. */
export function AppNavigator() {
  const { isAuthenticated, isLoading } = useAuth();
  const { colors } = useTheme();

  useEffect(() => {
    if (!isAuthenticated) modalCoordinator.markSessionBoundary();
  }, [isAuthenticated]);

  if (isLoading) return <View style={{ flex: 1, backgroundColor: colors.background.primary }} />;
  // All that belongs to a sign-in lives in SignedInApp and ends with it.
  return isAuthenticated ? <SignedInApp /> : <SignInStack />;
}
