export interface LocalNotification {
  identifier: string;
  title: string | null;
  body: string | null;
  data: Readonly<Record<string, unknown>>;
}

export interface DeliveredNotification extends LocalNotification {
  deliveredAt: Date;
}

export interface ScheduledNotification extends LocalNotification {
  /** As the system keeps it: with a date, an interval in seconds or only a channel. */
  trigger: { date?: Date | number; seconds?: number; channelId?: string | null };
}

export interface NotificationChannel {
  id: string;
  name: string;
  description: string;
  importance: 'high' | 'max';
}

/** What the system does with a notification that arrives while the app is open. */
export interface ForegroundPresentation {
  shouldShowBanner: boolean;
  shouldShowList: boolean;
  shouldPlaySound: boolean;
  shouldSetBadge: boolean;
}

export interface NotificationPermission {
  /**
   * "granted", "denied", "undetermined" or a word of the system's own. Android 13 and later say
   * "denied" also before the app has ever asked; `canAskAgain` is true then.
   */
  status: string;
  canAskAgain?: boolean;
}

export interface LocalNotifications {
  /** Once, at that date, with sound. One that is scheduled under the same identifier stays. */
  schedule(notification: LocalNotification, date: Date): Promise<void>;
  cancel(identifier: string): Promise<void>;
  cancelAll(): Promise<void>;
  getScheduled(): Promise<ScheduledNotification[]>;

  /** What stands in the tray now. */
  getPresented(): Promise<DeliveredNotification[]>;
  dismiss(identifier: string): Promise<void>;

  /** Creates the channel or updates it. */
  setChannel(channel: NotificationChannel): Promise<void>;
  setForegroundPresentation(presentation: ForegroundPresentation): void;
  /**
   * Notifications and push messages that arrive while the app is open. Returns the function that ends
   * the subscription.
   */
  onReceived(listener: (notification: DeliveredNotification) => void): () => void;

  getPermission(): Promise<NotificationPermission>;
  /** Asks the user, where the system still lets the app ask. */
  requestPermission(): Promise<NotificationPermission>;

  /** The number on the app's icon. */
  setBadge(count: number): Promise<void>;
  getBadge(): Promise<number>;
}
