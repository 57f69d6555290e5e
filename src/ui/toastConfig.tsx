import type { ToastConfig } from 'react-native-toast-message';

import { COLORS } from './colors';
import { LocalNotificationToast, MessageToast, NewMatchToast, PlainToast } from './toastCards';

/** How each type of toast is drawn, for every toast host of the app. */
export const toastConfig: ToastConfig = {
  success: (toast) => <PlainToast {...toast} edgeColor={COLORS.status.success} />,
  error: (toast) => <PlainToast {...toast} edgeColor={COLORS.status.error} />,
  info: (toast) => <PlainToast {...toast} edgeColor={COLORS.primary} />,
  notification: (toast) => <MessageToast {...toast} />,
  newMatch: (toast) => <NewMatchToast {...toast} />,
  localNotification: (toast) => <LocalNotificationToast {...toast} />,
};
