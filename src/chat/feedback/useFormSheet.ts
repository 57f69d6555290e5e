import { useState } from 'react';

import type { ModalId } from '@/core/modalIds';
import { useCoordinatedModal } from '@/core/useCoordinatedModal';

export interface WithModal {
  modal: ReturnType<typeof useCoordinatedModal>;
}

/** With `opening` as its key a sheet starts afresh each time, and leaves looking as it did. */
export function useFormSheet(id: ModalId, visible: boolean, onClose: () => void) {
  const [last, setLast] = useState({ visible, opening: 0 });
  if (visible !== last.visible) setLast({ visible, opening: last.opening + Number(visible) });
  const modal = useCoordinatedModal(id, visible, {
    userInitiated: true,
    nativeShowAck: true,
    onDropped: onClose,
  });
  return { opening: last.opening, modal };
}
