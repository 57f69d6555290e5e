import type {
  DeliveredNotification,
  ForegroundPresentation,
  LocalNotification,
} from '../localNotifications.types';

import { element } from './dialog';

type Permission = 'granted' | 'denied' | 'undetermined';

const permissionKey = 'notification-permission';

export const getPermission = () =>
  (localStorage.getItem(permissionKey) ?? 'undetermined') as Permission;

export const setPermission = (permission: Permission) =>
  localStorage.setItem(permissionKey, permission);

interface TrayEntry {
  notification: DeliveredNotification;
  banner?: HTMLElement;
}

export const tray = new Map<string, TrayEntry>();

export function dismiss(identifier: string) {
  tray.get(identifier)?.banner?.remove();
  tray.delete(identifier);
}

const bannerStyle =
  'position: fixed; top: 12px; left: 50%; translate: -50%; z-index: 2147483647; width: min(400px, 92vw);' +
  'display: flex; color-scheme: light dark; background: Canvas; border: 1px solid gray; border-radius: 14px';
const buttonStyle =
  'font: 15px system-ui; text-align: start; padding: 14px; cursor: pointer; border: 0; background: none;';

function present(notification: DeliveredNotification, onTap?: () => void) {
  const { identifier, title, body } = notification;
  dismiss(identifier);
  const tap = () => {
    dismiss(identifier);
    onTap?.();
  };
  tray.set(identifier, { notification });
  if (!globalThis.document) return;
  const banner: HTMLElement = element(
    'div',
    { style: bannerStyle },
    element(
      'button',
      { style: `${buttonStyle} flex: 1`, onclick: tap },
      element('strong', {}, title ?? ''),
      element('div', {}, body ?? ''),
    ),
    // It covers the bell, under which what lies in the tray is listed too.
    element(
      'button',
      { style: buttonStyle, ariaLabel: 'Leave it in the tray', onclick: () => banner.remove() },
      '✕',
    ),
  );
  document.body.append(banner);
  tray.set(identifier, { notification, banner });
}

export const received = new Set<(notification: DeliveredNotification) => void>();

let presentation: Partial<ForegroundPresentation> = {};
export const setPresentation = (wanted: ForegroundPresentation) => void (presentation = wanted);

export const isAppOpen = () => globalThis.document?.visibilityState !== 'hidden';

/** As a phone does it: an open app hears of it and decides what shows, else it goes to the tray. */
export function deliver(notification: LocalNotification, onTap?: () => void) {
  const delivered = { ...notification, deliveredAt: new Date() };
  const shows = !isAppOpen() || presentation.shouldShowBanner || presentation.shouldShowList;
  if (isAppOpen()) received.forEach((listener) => listener(delivered));
  if (shows && getPermission() === 'granted') present(delivered, onTap);
}
