interface Options {
  onRefreshUnreadCount(): Promise<void>;
  onRefreshPaymentState(): Promise<void>;
}

export function usePushNotifications(_options: Options): void {}
