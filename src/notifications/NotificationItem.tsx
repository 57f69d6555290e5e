/*
 * Draws a notification from the server as a list row, passing its texts on untranslated and
 * handing the whole item back when pressed.
 */
import { SOCIAL_ICONS } from '@/ui/socialIcons';

import { EmojiDisc } from './centre/sheet/EntryPicture';
import { EntryRow } from './centre/sheet/EntryRow';
import type { SocialNotification } from './types';

type ServerItem = Pick<SocialNotification, 'icon' | 'title' | 'body' | 'is_read'> & {
  relative_time: string;
};

/**
 * Generic, so that `onPress` receives the caller's own type and not just the fields that the row
 * reads.
 */
interface Props<Item> {
  notification: Item;
  onPress: (notification: Item) => void;
  testID?: string;
}

/** A row in the server's own words, its time included. */
export function NotificationItem<Item extends ServerItem>(props: Props<Item>) {
  const { notification, onPress, testID } = props;
  // The item has one flag, `is_read`, which serves as both seen and read in the row.
  const { icon, title, body, relative_time, is_read } = notification;
  return (
    <EntryRow
      picture={<EmojiDisc emoji={SOCIAL_ICONS.get(icon)} />}
      title={title}
      body={body}
      time={relative_time}
      isSeen={is_read}
      isRead={is_read}
      onPress={() => onPress(notification)}
      testID={testID}
    />
  );
}
