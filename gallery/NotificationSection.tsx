/*
 * Shows the notification sheet, the detail that a pressed row lays over it, and a single item, all
 * from made-up entries. Each Opener keeps its own entries, its visibility and the notification
 * chosen. The ids that samples gives out are positions in the list, and Opener relies on that to
 * find the pressed entry.
 */
import { useState } from 'react';

import { NotificationList } from '@/notifications/centre/sheet/NotificationList';
import { NotificationDetailOverlay } from '@/notifications/NotificationDetailOverlay';
import { NotificationItem } from '@/notifications/NotificationItem';
import { NotificationsBottomSheet } from '@/notifications/NotificationsBottomSheet';
import type { UnifiedNotification } from '@/notifications/types';
import { Button } from '@/ui/Button';

import { row, Section, Specimen } from './Section';

const nothing = () => {};
const READ = { isSeen: true, isRead: true };
const LONG = 'There is something waiting for you in the store every day this week. ';

/**
 * Ages are given in minutes and not as dates, so they look the same whenever the gallery is
 * opened: 70 is a little over an hour, 1500 a little over a day, 4400 a little over three days.
 */
const SAMPLES: [type: string, minutesAgo: number, rest?: Partial<UnifiedNotification>][] = [
  ['new_message', 0, { title: 'Mara', body: 'Are you awake?', characterName: 'Mara' }],
  ['like', 12, { count: 3 }],
  ['admin_announcement', 70, { title: 'Gem Week has begun', body: LONG.repeat(20) }],
  ['super_like', 300, { isSeen: true }],
  ['daily_gems', 1500, { ...READ, title: 'Your gems are ready', body: 'Come and get them.' }],
  ['profile_view', 4400, { ...READ, count: 12 }],
];

/**
 * Goes round SAMPLES until the length is reached: 24 gives each sample four times, 3 gives the
 * first three, 0 an empty list. The rest is spread last so that it wins over the defaults; a like
 * brings only a count and keeps the title News.
 */
const samples = (length: number) =>
  Array.from({ length }, (_, at): UnifiedNotification => {
    // The remainder keeps the index inside the list, which is what the non-null assertion rests
    // on. Entry 7 takes 7 % 6 = 1, the like.
    const [notificationType, minutesAgo, rest] = SAMPLES[at % SAMPLES.length]!;
    return {
      id: String(at),
      source: 'social',
      notificationType,
      title: 'News',
      body: LONG,
      data: {},
      timestamp: new Date(Date.now() - minutesAgo * 60_000),
      isRead: false,
      isSeen: false,
      isActioned: false,
      ...rest,
    };
  });

/**
 * NotificationItem is given a different shape from the entries of the list: the age is ready-made
 * text and there is no timestamp to work it out from.
 */
const SAVED = {
  icon: 'bookmark',
  title: 'Someone saved your profile!',
  body: 'They mean to return.',
  relative_time: '2h',
  is_read: false,
};

export function NotificationSection() {
  return (
    <Section title="Notifications">
      <Specimen label="NotificationsBottomSheet; a row opens NotificationDetailOverlay" style={row}>
        <Opener title="Loading" length={0} isLoading />
        <Opener title="No news" length={0} />
        <Opener title="Refreshing" length={3} isLoading />
        <Opener title="Much news" length={24} />
      </Specimen>
      <Specimen label="NotificationItem" style={{ paddingHorizontal: 0 }}>
        <NotificationItem notification={SAVED} onPress={nothing} />
      </Specimen>
    </Section>
  );
}

interface OpenerProps {
  title: string;
  length: number;
  isLoading?: boolean;
}

function Opener({ title, length, isLoading = false }: OpenerProps) {
  // Made once per mount, so the timestamps and the objects stay the same from render to render.
  const [entries] = useState(() => samples(length));
  const [visible, setVisible] = useState(false);
  const [detail, setDetail] = useState<UnifiedNotification>();
  const dismiss = () => setDetail(undefined);
  // Clears the detail too; otherwise it would still be lying over the list when the sheet is
  // opened again.
  const close = () => {
    dismiss();
    setVisible(false);
  };
  // Only an announcement gets a screen to go to, the others get undefined. Its action closes the
  // detail and the sheet together, while onDismiss goes back to the list.
  const overlay = detail && (
    <NotificationDetailOverlay
      notification={detail}
      onDismiss={dismiss}
      actionScreen={detail.notificationType === 'admin_announcement' ? 'Store' : undefined}
      onAction={close}
    />
  );
  // The id is turned back into a position, '7' into entries[7]. Sorting or filtering the entries
  // after they are made would open the wrong one.
  return (
    <>
      <Button size="small" title={title} onPress={() => setVisible(true)} />
      <NotificationsBottomSheet visible={visible} onClose={close} overlay={overlay}>
        <NotificationList
          notifications={entries}
          isLoading={isLoading}
          onPress={(id) => setDetail(entries[Number(id)])}
        />
      </NotificationsBottomSheet>
    </>
  );
}
