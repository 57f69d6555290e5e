import { useStore } from '@/core/Store';

import { NotificationDetailOverlay } from '../NotificationDetailOverlay';
import { NotificationsBottomSheet } from '../NotificationsBottomSheet';

import { actionScreenOf } from './entryTaps';
import type { NotificationCentre } from './NotificationCentre';
import { NotificationList } from './sheet/NotificationList';

interface Props {
  centre: NotificationCentre;
}

export function CentreSheet({ centre }: Props) {
  const visible = useStore(centre, (state) => state.isModalVisible);
  const detail = useStore(centre, (state) => state.detail);
  return (
    <NotificationsBottomSheet
      visible={visible}
      onClose={centre.closeModal}
      overlay={
        detail && (
          <NotificationDetailOverlay
            notification={detail}
            onDismiss={centre.dismissDetail}
            actionScreen={actionScreenOf(detail)}
            onAction={centre.followDetail}
          />
        )
      }
    >
      <Entries centre={centre} />
    </NotificationsBottomSheet>
  );
}

/** Apart, so that a poll draws nothing while the sheet is shut. */
function Entries({ centre }: Props) {
  return (
    <NotificationList
      notifications={useStore(centre, (state) => state.notifications)}
      isLoading={useStore(centre, (state) => state.isLoading)}
      onPress={(id) => void centre.markActioned(id)}
    />
  );
}
