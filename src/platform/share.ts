import { Share as Sheet } from 'react-native';

import type { Share } from './share.types';

export const share: Share = {
  async text(message, title) {
    const { action } = await Sheet.share({ message, title });
    return action === Sheet.dismissedAction ? 'dismissed' : 'shared';
  },
};
