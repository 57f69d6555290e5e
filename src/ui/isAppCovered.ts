import { modalCoordinator } from '@/core/modalCoordinator';

import { isSystemDialogOpen } from './systemDialog';
import { isModalOpen } from './ToastLayer';

/** A modal or the system's dialog lies above all screens, or will in a moment: also between two modals. */
export const isAppCovered = (): boolean =>
  isModalOpen() || modalCoordinator.isBusy() || isSystemDialogOpen();
