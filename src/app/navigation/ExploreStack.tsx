import { createNativeStackNavigator } from '@react-navigation/native-stack';

import type { ExploreStackParamList } from '@/core/navigation.types';
import { useTranslation } from '@/i18n/translator';
import { EmptyState } from '@/ui/EmptyState';
import { useTheme } from '@/ui/ThemeProvider';

const Stack = createNativeStackNavigator<ExploreStackParamList>();

export function ExploreStack() {
  const { colors } = useTheme();
  return (
    <Stack.Navigator
      screenOptions={{
        headerShown: false,
        contentStyle: { backgroundColor: colors.background.primary },
      }}
    >
      <Stack.Screen name="ExploreGrid" component={ExploreGrid} />
    </Stack.Navigator>
  );
}

function ExploreGrid() {
  const { t } = useTranslation();
  return <EmptyState title={t('explore.emptyAllExplored')} />;
}
