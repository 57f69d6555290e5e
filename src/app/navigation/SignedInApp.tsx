import { useEffect, useEffectEvent, useState } from 'react';

import { useAuth } from '@/account/AuthProvider';
import { navigationService } from '@/core/navigation';
import { useOnboarding } from '@/onboarding/OnboardingProvider';
import { useOnboardingInit } from '@/onboarding/useOnboardingInit';
import { useOnboardingReconcile } from '@/onboarding/useOnboardingReconcile';

import { ConnectionErrorOverlay } from '../overlays/ConnectionErrorOverlay';
import { PlayerProviders } from '../PlayerProviders';
import { ATTPrePromptDialog } from '../prompts/ATTPrePromptDialog';
import { FictionNoticeModal } from '../prompts/FictionNoticeModal';
import { StartupNotificationModal } from '../prompts/StartupNotificationModal';
import { useStartupNotice } from '../prompts/useStartupNotice';
import { useStartupPrompts } from '../prompts/useStartupPrompts';
import { WebNudgeModal } from '../prompts/WebNudgeModal';

import { OnboardingErrorScreen } from './OnboardingErrorScreen';
import { OnboardingLoadingScreen } from './OnboardingLoadingScreen';
import { RootStack } from './RootStack';

export function SignedInApp() {
  return (
    <PlayerProviders>
      <OnboardingOrGame />
    </PlayerProviders>
  );
}

/** Finds out whether the player still has to go through onboarding, then shows that or the game. */
function OnboardingOrGame() {
  const { isComplete, gemsPopupShown, initializeFromBackend, setPersonaId } = useOnboarding();
  const resolution = useOnboardingInit();
  const { isLoading, error, resolutionSource, backendStatus, initialize, retry } = resolution;
  const isResolved = !isLoading && !error;
  useOnboardingReconcile(isResolved, backendStatus);

  useEffect(() => void initialize(), [initialize]);

  // The first screen of onboarding shows the answers that are known when it mounts.
  const [isReady, setIsReady] = useState(false);
  const applyResolution = useEffectEvent(() => {
    if (backendStatus && resolutionSource === 'backend') initializeFromBackend(backendStatus);
    else if (backendStatus?.persona_id) setPersonaId(backendStatus.persona_id);
    setIsReady(true);
  });
  useEffect(() => {
    // eslint-disable-next-line react-hooks/set-state-in-effect -- only once the context has the answers
    if (isResolved) applyResolution();
  }, [isResolved]);

  if (error) return <OnboardingErrorScreen onRetry={retry} />;
  if (!isReady) return <OnboardingLoadingScreen />;
  return <Game isOnboarded={(isComplete && gemsPopupShown) || resolution.isComplete} />;
}

function Game({ isOnboarded }: { isOnboarded: boolean }) {
  const { connectivityError, retryConnection, isRetryingConnection } = useAuth();
  const notice = useStartupNotice(isOnboarded);
  const prompts = useStartupPrompts(isOnboarded);

  return (
    <>
      <RootStack stage={isOnboarded ? 'main' : 'onboarding'} />
      <ConnectionErrorOverlay
        visible={connectivityError}
        onRetry={retryConnection}
        isRetrying={isRetryingConnection}
        testID="connection-error-overlay"
      />
      {notice.notice && (
        <StartupNotificationModal
          visible={notice.isVisible}
          notification={notice.notice}
          onDismiss={notice.dismiss}
          onDropped={notice.drop}
          onGoToStore={() => navigationService.navigateToTab('Store')}
          testID="startup-notification"
        />
      )}
      <FictionNoticeModal
        shouldShow={prompts.isFictionNoticeDue}
        onDismiss={prompts.endFictionNotice}
      />
      <ATTPrePromptDialog
        shouldShow={prompts.isTrackingStepDue}
        onDismiss={prompts.endTrackingStep}
      />
      <WebNudgeModal shouldShow={prompts.isWebNudgeDue} />
    </>
  );
}
