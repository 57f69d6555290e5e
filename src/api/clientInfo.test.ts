import { device } from '@/platform/device';

import { collectClientInfo } from './clientInfo';

afterEach(() => jest.restoreAllMocks());

test('the country of the store is told in upper case, when there is one', async () => {
  const country = jest.spyOn(device, 'getStoreCountry').mockResolvedValue('de');
  expect(await collectClientInfo()).toMatchObject({ device: 'PHONE', storefront_country: 'DE' });
  country.mockRejectedValue(new Error('No store'));
  expect(await collectClientInfo()).not.toHaveProperty('storefront_country');
});

test('a device that hides its model still tells where it is', async () => {
  expectConsoleError(/Failed to collect device info/);
  jest.spyOn(device, 'getModel').mockRejectedValue(new Error('Gone'));
  const { timeZone, locale } = Intl.DateTimeFormat().resolvedOptions();
  expect(await collectClientInfo()).toMatchObject({
    timezone: timeZone,
    locale,
    device: 'Unknown',
  });
});

test.each([
  [0, 'UTC+00:00'],
  [-330, 'UTC+05:30'],
  [210, 'UTC-03:30'],
])('a device without a time zone sends the least, at offset %d', async (offset, timezone) => {
  expectConsoleError(/Failed to collect device info/);
  jest.replaceProperty(device, 'apiLevel', 30);
  jest.spyOn(Intl, 'DateTimeFormat').mockImplementation(() => {
    throw new Error('Gone');
  });
  jest.spyOn(Date.prototype, 'getTimezoneOffset').mockReturnValue(offset);
  expect(await collectClientInfo()).toEqual({
    timezone,
    locale: 'en-US',
    platform: 'android',
    device: 'Unknown',
    os_version: '30',
    app_version: '1.0.0',
  });
});
