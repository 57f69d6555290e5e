/*
 * Checks the image component together with the address builder and the diagnosis of failed loads.
 * The helpers render a picture, read the address that reached the image view and fire its error
 * event. The later tests replace fetch and read what was reported from the sandbox device, so no
 * network is needed.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';

import { pass } from '@/testing/clock';

import { diagnoseImageError } from './imageDiagnostics';
import { OptimizedImage } from './OptimizedImage';
import { Text } from './Text';

/**
 * The token has to survive resizing but stay out of reports, and the old width has to give way to
 * the new one.
 */
const PHOTO = 'https://images.test/photos/mara/roof.jpg?token=secret&w=9';

const shownAddress = () => screen.getByTestId('photo').props.source[0].uri;
const photo = (props: Parameters<typeof OptimizedImage>[0]) => (
  <OptimizedImage testID="photo" fallback={<Text>No photo</Text>} {...props} />
);
const fail = (error: string) =>
  fireEvent(screen.getByTestId('photo'), 'error', { nativeEvent: { error } });

// Sizes move to fixed steps: 80 becomes 64, 100 becomes 96 and 5000 is held at 1920. Quality is 80
// unless given. The last row keeps its w=9 despite the preset, as its host isn't one that resizes.
test.each([
  [PHOTO, { preset: 'characterCard' }, 'token=secret&w=256&q=80'],
  [PHOTO, { transformOptions: { width: 80 } }, 'token=secret&w=64&q=80'],
  [
    PHOTO,
    { transformOptions: { width: 5000, height: 100, quality: 60 } },
    'token=secret&w=1920&h=96&q=60',
  ],
  ['https://elsewhere.test/a.jpg?w=9', { preset: 'characterCard' }, 'w=9'],
] as const)('%s with %j is asked for with %s', async (source, sizing, query) => {
  await render(photo({ source, ...sizing }));
  expect(shownAddress().split('?')[1]).toBe(query);
});

test('a picture that fails gives way to the fallback until there is another one', async () => {
  await render(photo({ source: 'file:///one.jpg' }));
  await fail('broken');
  expect(screen.getByText('No photo')).toBeOnTheScreen();

  // A new source clears the failure during the render. The empty one after it shows the fallback
  // for another reason: there is nothing to load.
  await screen.rerender(photo({ source: 'file:///two.jpg' }));
  expect(shownAddress()).toBe('file:///two.jpg');
  await screen.rerender(photo({ source: '' }));
  expect(screen.getByText('No photo')).toBeOnTheScreen();
});

test('a failing host is looked into once, and its token told to nobody', async () => {
  // Both answers carry something that must not be passed on: the error quotes the address with its
  // token, and the trace holds an IP address.
  const requests = jest.spyOn(globalThis, 'fetch').mockImplementation(async (address, init) => {
    if (init?.method === 'HEAD') throw new Error(`Unable to resolve host: ${String(address)}`);
    return new Response('ip=203.0.113.7\ncolo=FRA\ntls=TLSv1.3\n');
  });

  // Three different pictures on one host, so that only a memory kept by host, not by address, can
  // hold the reports down to one set.
  for (const name of ['a', 'b', 'c']) {
    await render(photo({ source: PHOTO.replace('roof', name) }));
    await fail(`Failed to load ${PHOTO}: timeout`);
  }
  // The component doesn't wait for the diagnosis, so its pending promises get a turn to settle
  // before the reports are read.
  await act(async () => {});

  const events = sandboxDevice.reports;
  expect(events.map(({ name }) => name)).toEqual([
    'image_load_failed',
    'image_probe_result',
    'image_cf_trace',
  ]);
  expect(events[0]?.data).toMatchObject({
    host: 'images.test',
    path_prefix: '/photos/mara',
    error_category: 'timeout',
    has_token: true,
  });
  expect(events[1]?.data).toMatchObject({ status: 'dns_failure', cf_ray: null });
  expect(events[2]?.data).toMatchObject({ cf_colo: 'FRA', cf_loc: null, api_will_probe: false });
  expect(JSON.stringify(events)).not.toMatch(/secret|203\.0\.113\.7/);
  expect(requests).toHaveBeenCalledTimes(2);
});

test('a host that hangs is given up after five seconds', async () => {
  jest.useFakeTimers();
  // This fetch never answers and rejects only when its signal is aborted, so the test would get no
  // result without a working time limit.
  jest
    .spyOn(globalThis, 'fetch')
    .mockImplementation(
      (_, init) =>
        new Promise((_resolve, reject) =>
          init?.signal?.addEventListener('abort', () =>
            reject(new Error('fetch failed: canceled')),
          ),
        ),
    );
  // The clock moves only after this call has returned, so the diagnosis must not wait for its own
  // probes. The host is a new one, since images.test has been looked into already.
  await diagnoseImageError('https://slow.test/a.jpg', { error: 'timeout' });
  await pass(5000);
  jest.useRealTimers();
  const probes = ['image_probe_result', 'image_cf_trace'];
  expect(sandboxDevice.reports.slice(-2)).toMatchObject(
    probes.map((name) => ({ name, data: { status: 'probe_timeout' } })),
  );
});
