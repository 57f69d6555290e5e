/*
 * Ties each toast type to the component that draws it, handing the whole toast on. The mapped type
 * gives every renderer the props of its own type, and a type added to `ToastType` does not compile
 * until it has an entry here.
 */
import type { ReactNode } from 'react';

import { COLORS } from './colors';
import {
  LocalNotificationToastContent,
  NewMatchToastContent,
  NotificationToast,
  PlainToast,
  SocialNotificationContent,
} from './toasts/newsToasts';
import {
  AwakeToastContent,
  TraitChangeToastContent,
  XPChangeToastContent,
} from './toasts/progressToasts';
import type { Toast, ToastType } from './toasts/types';

/** How each type of toast is drawn. A `ToastLayer` throws on any other. */
export const toastConfig: { [Type in ToastType]: (toast: Toast<Type>) => ReactNode } = {
  // These three share one component and differ in edge colour, set after the spread so that the
  // toast cannot override it.
  success: (toast) => <PlainToast {...toast} edgeColor={COLORS.status.success} />,
  error: (toast) => <PlainToast {...toast} edgeColor={COLORS.status.error} />,
  info: (toast) => <PlainToast {...toast} edgeColor={COLORS.primary} />,
  notification: (toast) => <NotificationToast {...toast} />,
  xpChange: (toast) => <XPChangeToastContent {...toast} />,
  awake: (toast) => <AwakeToastContent {...toast} />,
  socialNotification: (toast) => <SocialNotificationContent {...toast} />,
  newMatch: (toast) => <NewMatchToastContent {...toast} />,
  localNotification: (toast) => <LocalNotificationToastContent {...toast} />,
  traitChange: (toast) => <TraitChangeToastContent {...toast} />,
};
