import { InsufficientGemsContent } from '@/wallet/InsufficientGemsModal';

import { ExistingSelfieContent, SelfiePromptContent } from '../SelfiePromptModal';
import type { DateSelfieFlow } from '../selfies/useDateSelfie';

interface SelfiePanelsProps {
  selfie: DateSelfieFlow;
  onViewExisting: () => void;
  onGoToStore: () => void;
}

/** Laid over the ending: modals of their own would have to wait until it has closed. */
export function SelfiePanels({ selfie, onViewExisting, onGoToStore }: SelfiePanelsProps) {
  const { closePrompt } = selfie;
  const create = () => selfie.createDateSelfie('library');

  switch (selfie.prompt) {
    case 'source':
      return <SelfiePromptContent isDateSelfie onConfirm={create} onCancel={closePrompt} />;
    case 'existing':
      return (
        <ExistingSelfieContent
          costLabel={selfie.costLabel}
          onView={onViewExisting}
          onCreateNew={create}
          onCancel={closePrompt}
        />
      );
    case 'gems':
      return (
        <InsufficientGemsContent
          {...selfie.shortfall}
          onCancel={closePrompt}
          onGoToStore={onGoToStore}
          testID="date-selfie-insufficient-gems-modal"
        />
      );
    case null:
      return null;
  }
}
