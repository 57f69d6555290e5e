/*
 * Finds the step at which a character draft stands and mounts the wizard's navigator there. The
 * step comes from the draft in the route's parameters or, if none was passed, from the server,
 * with a cached draft as the fallback; a spinner fills the screen until it is known. After that
 * the navigator and the step screens take over, and a later change of the parameters reaches only
 * the image picker, through `pushed`.
 */
import { useRoute, type RouteProp } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { useQueryClient } from '@tanstack/react-query';
import { useEffect, useState } from 'react';
import { ActivityIndicator, StyleSheet } from 'react-native';

import { logger } from '@/core/logger';
import type { ExploreStackParamList } from '@/core/navigation.types';
import { useTheme } from '@/ui/ThemeProvider';
import { useUnseenFeatureCreditGrant } from '@/wallet/useUnseenFeatureCreditGrant';

import { characterCreationApi } from './characterCreationApi';
import { DoneWrapper } from './done/DoneWrapper';
import { activeDraftQuery } from './queries';
import type { CreationDraft } from './types';
import {
  getResumeRoute,
  type ResumeRoute,
  type StepName,
  type WizardRoutes,
} from './wizard/routes';
import {
  HardPickersWrapper,
  ImagePickerWrapper,
  InterviewWrapper,
  ProgressWrapper,
  SummaryWrapper,
  VoiceAuditionWrapper,
} from './wizard/steps';

const Stack = createNativeStackNavigator<WizardRoutes>();

/** The server keeps the draft and moves it on; the wizard shows the step at which it stands. */
export function CharacterCreationStack() {
  const { colors } = useTheme();
  const { params } = useRoute<RouteProp<ExploreStackParamList, 'CharacterCreation'>>();
  const first = useFirstStep(params?.initialDraft);
  const { markSeen } = useUnseenFeatureCreditGrant('explore', 'character_creation');
  useEffect(markSeen, [markSeen]);

  const page = { backgroundColor: colors.background.primary };
  // The navigator must not mount earlier, because React Navigation reads `initialRouteName` only
  // on its first render.
  if (!first) {
    return (
      <ActivityIndicator
        size="large"
        color={colors.primary}
        style={[styles.loading, page]}
        testID="character-creation-stack-loading"
      />
    );
  }

  // These also fill the gaps when that step is pushed again later, so a push names its banner.
  const initial: Partial<WizardRoutes> = { [first.screen]: first.params };
  // `initial` holds a single entry. If the draft opens at 'Summary', `step('Summary')` gets that
  // route's parameters and `step('Interview')` gets undefined.
  const step = <Name extends StepName>(name: Name) => ({ name, initialParams: initial[name] });
  return (
    <Stack.Navigator
      initialRouteName={first.screen}
      screenOptions={{ headerShown: false, contentStyle: page }}
    >
      <Stack.Screen name="HardPickers" component={HardPickersWrapper} />
      <Stack.Screen {...step('Interview')} component={InterviewWrapper} />
      <Stack.Screen {...step('Summary')} component={SummaryWrapper} />
      <Stack.Screen {...step('Progress')} component={ProgressWrapper} />
      <Stack.Screen {...step('ImagePicker')}>
        {(route) => <ImagePickerWrapper {...route} pushed={params?.initialDraft} />}
      </Stack.Screen>
      <Stack.Screen {...step('VoiceAudition')} component={VoiceAuditionWrapper} />
      <Stack.Screen name="Done" component={DoneWrapper} />
    </Stack.Navigator>
  );
}

/** Chosen once. A draft that was handed over, null included, saves asking the server. */
function useFirstStep(initialDraft?: CreationDraft | null): ResumeRoute | null {
  const queryClient = useQueryClient();
  // Undefined and null differ here: undefined means nobody has looked for a draft yet and leads to
  // the request below, while null means there is none and gives the first step at once.
  const [first, setFirst] = useState(() =>
    initialDraft === undefined ? null : getResumeRoute(initialDraft),
  );

  useEffect(() => {
    if (first) return;
    void characterCreationApi
      .getActiveDraft()
      .catch((failure) => {
        // The first step hears of a draft only by offering to pay, and few have the gems for that.
        const known = queryClient.getQueryState(activeDraftQuery.queryKey);
        // A cached draft serves only while it isn't invalidated: after an invalidation it may have
        // moved on or been discarded, and resuming it could open the wrong step.
        if (known?.data && !known.isInvalidated) return known.data;
        logger.warn(
          'CharacterCreationStack: getActiveDraft failed, defaulting to HardPickers',
          failure,
        );
        // Turning the failure into null lets the chain go on to `setFirst`, so a server that can't
        // be reached still ends the spinner.
        return null;
      })
      .then((draft) => setFirst(getResumeRoute(draft)));
  }, [first, queryClient]);

  return first;
}

const styles = StyleSheet.create({
  loading: { flex: 1 },
});
