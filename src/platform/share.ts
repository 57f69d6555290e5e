import { Share as Sheet } from 'react-native';

export interface Share {
  /** Opens the share sheet; tells what the user did, as far as the system says. */
  text(message: string, title?: string): Promise<'shared' | 'dismissed'>;
}

export const share: Share = {
  async text(message, title) {
    const { action } = await Sheet.share({ message, title });
    return action === Sheet.dismissedAction ? 'dismissed' : 'shared';
  },
};
