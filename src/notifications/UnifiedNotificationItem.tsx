import { useTranslation } from '@/i18n/translator';

import { EntryPicture } from './centre/sheet/EntryPicture';
import { EntryRow } from './centre/sheet/EntryRow';
import { entryTexts } from './centre/sheet/entryTexts';
import { getRelativeTime } from './relativeTime';
import type { UnifiedNotification } from './types';

interface Props {
  notification: UnifiedNotification;
  onPress: (notification: UnifiedNotification) => void;
  testID?: string;
}

export function UnifiedNotificationItem({ notification, onPress, testID }: Props) {
  const { t } = useTranslation();
  return (
    <EntryRow
      {...entryTexts(t, notification)}
      picture={<EntryPicture entry={notification} />}
      time={getRelativeTime(t, notification.timestamp)}
      isSeen={notification.isSeen}
      isRead={notification.isRead}
      onPress={() => onPress(notification)}
      testID={testID}
    />
  );
}
