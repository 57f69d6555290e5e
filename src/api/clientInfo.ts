/*
 * Gathers platform, device, versions, time zone, locale and store country into one object for the
 * server. The device is asked one question after another, and an error in any of them replaces the
 * whole answer with a coarser one that awaits nothing. The store country has its own catch, so
 * losing it costs only that field.
 */
import { logger } from '@/core/logger';
import { device } from '@/platform/device';

import type { ClientInfo } from './types';

type DateFormat = Partial<Intl.ResolvedDateTimeFormatOptions>;

/** Describes the device and the build to the server. Asks afresh every time and never fails. */
export async function collectClientInfo(): Promise<ClientInfo> {
  try {
    // An error from Intl here lands in the catch below, which reads the same source through
    // readDateFormat and then gets an empty object instead of an error.
    const place = placeOf(Intl.DateTimeFormat().resolvedOptions());
    const type = await device.getType();
    const model = await device.getModel();
    const country = await readStoreCountry();
    return {
      ...place,
      platform: 'android',
      device: type,
      ...(model && { device_model: model }),
      os_version: device.osVersion ?? 'Unknown',
      app_version: device.appVersion ?? '1.0.0',
      ...(country && { storefront_country: country.toUpperCase() }),
    };
  } catch (error) {
    logger.error('Failed to collect device info:', error);
    return {
      ...placeOf(readDateFormat()),
      platform: 'android',
      device: 'Unknown',
      os_version: String(device.apiLevel ?? 'Unknown'),
      app_version: '1.0.0',
    };
  }
}

/**
 * Falls back to the plain name, whereas placeOf falls back to an offset such as "UTC+05:30".
 */
export const getDeviceTimeZone = (): string => readDateFormat().timeZone || 'UTC';

const placeOf = ({ timeZone, locale }: DateFormat) => ({
  timezone: timeZone || utcOffset(),
  locale: locale || 'en-US',
});

function readDateFormat(): DateFormat {
  try {
    return Intl.DateTimeFormat().resolvedOptions();
  } catch {
    return {};
  }
}

async function readStoreCountry(): Promise<string | null> {
  try {
    return await device.getStoreCountry();
  } catch (error) {
    logger.debug('Storefront country unavailable:', error);
    return null;
  }
}

/** Such as "UTC+05:30". */
function utcOffset(): string {
  // getTimezoneOffset is negative east of Greenwich, so the sign is turned: -330 becomes 330, then
  // 330 / 60 floors to 05 and the remainder is 30.
  const minutes = -new Date().getTimezoneOffset();
  const twoDigits = (value: number) => String(Math.floor(value)).padStart(2, '0');
  const size = Math.abs(minutes);
  return `UTC${minutes < 0 ? '-' : '+'}${twoDigits(size / 60)}:${twoDigits(size % 60)}`;
}
