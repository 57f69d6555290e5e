/*
 * Drives the whole viewer through gestures, labels and texts, and reads the counter to learn which
 * photo is shown. Timers are fake, so each gesture moves the clock on before a test looks at the
 * result. Promises that stay open stand for a slow server, and rerenders with other props play the
 * parent that closes the viewer or changes its list.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Alert } from 'react-native';
import { State } from 'react-native-gesture-handler';
import { fireGestureHandler, getByGestureTestId } from 'react-native-gesture-handler/jest-utils';

import '@/i18n/translator';
import { mediaLibrary } from '@/platform/mediaLibrary';
import { pass } from '@/testing/clock';

import { ImageViewerModal, type ViewerImage } from './ImageViewerModal';
import { ThemeProvider } from './ThemeProvider';

/**
 * An unlocked chat photo unless `more` says otherwise, since its fields are spread last.
 */
const photo = (id: string, more: Partial<ViewerImage> = {}): ViewerImage => ({
  image_id: id,
  url: `https://photos.test/${id}.jpg`,
  image_type: 'chat',
  is_unlocked: true,
  requires_gem_unlock: false,
  gem_cost: null,
  unlock_level: null,
  ...more,
});
const THREE = [photo('a'), photo('b'), photo('c')];

type Props = Partial<Parameters<typeof ImageViewerModal>[0]>;
const viewer = (props: Props) => (
  <ThemeProvider>
    <ImageViewerModal visible images={THREE} initialIndex={0} onClose={() => {}} {...props} />
  </ThemeProvider>
);

/**
 * Moves the clock on, so that work waiting for a timer is done before the next check.
 */
const settle = () => pass(1500);

/**
 * Plays a full gesture, from its beginning to the release. The end repeats the values of the last
 * move, so the release is judged by the whole distance, speed or scale.
 */
async function gesture(name: 'pan' | 'pinch' | 'double-tap', last: Record<string, number>) {
  await act(async () =>
    fireGestureHandler(getByGestureTestId(`image-viewer-${name}`), [
      { state: State.BEGAN },
      { state: State.ACTIVE, numberOfPointers: 1, scale: 1 },
      last,
      { state: State.END, ...last },
    ]),
  );
  await settle();
}
/**
 * `absoluteX` equals the distance, as if the finger had started at the left edge.
 */
const drag = (distance: number, velocityX = 0) =>
  gesture('pan', { translationX: distance, absoluteX: distance, velocityX });

/** Both presses arrive before React has drawn what the first one changed. */
const pressTwice = (label: string) =>
  act(async () => {
    // The handler is read once and called twice, so the second call sees the same closure as the
    // first. A guard that relied on a new render would let it through.
    const { onClick } = screen.getByLabelText(label).props;
    onClick({});
    onClick({});
  });

beforeEach(() => jest.useFakeTimers());
// Restoring the mocks also gives the real `fetch` back to the next test.
afterEach(() => {
  jest.useRealTimers();
  jest.restoreAllMocks();
});

// The distances 79 and 81 stand on either side of the limit. The flick covers just 20, so only its
// speed can turn the page. Starting on the middle photo leaves a neighbour both ways.
it.each([
  ['a long drag to the left', -81, 0, '3 of 3'],
  ['a drag that is too short', -79, 0, '2 of 3'],
  ['a flick to the left', -20, -501, '3 of 3'],
  ['a long drag to the right', 81, 0, '1 of 3'],
])('answers %s', async (_, translation, velocity, shown) => {
  await render(viewer({ initialIndex: 1 }));
  await drag(translation, velocity);
  expect(screen.getByText(shown)).toBeOnTheScreen();
});

it('pans instead of paging while zoomed, and pages again after a second double tap', async () => {
  await render(viewer({}));
  // There is nothing before the first photo, so this drag has to leave the viewer where it is.
  await drag(200);
  await gesture('double-tap', { x: 10, y: 10 });
  await drag(-300);
  expect(screen.getByText('1 of 3')).toBeOnTheScreen();
  await gesture('double-tap', { x: 10, y: 10 });
  await drag(-300);
  expect(screen.getByText('2 of 3')).toBeOnTheScreen();
});

it('keeps a pinch above the release scale only', async () => {
  await render(viewer({}));
  await gesture('pinch', { scale: 1.5 });
  await drag(-300);
  expect(screen.getByText('1 of 3')).toBeOnTheScreen();
  // Taken on top of the 1.5 from before, this comes to 1.08: a little above full size, yet paging
  // has to work again.
  await gesture('pinch', { scale: 0.72 });
  await drag(-300);
  expect(screen.getByText('2 of 3')).toBeOnTheScreen();
});

// Index 2 no longer exists once two photos are left, so the viewer falls back to index 1.
it('moves to the new last photo when the last one is deleted, and starts anew each time', async () => {
  const { rerender } = await render(viewer({ initialIndex: 2 }));
  await rerender(viewer({ initialIndex: 2, images: THREE.slice(0, 2) }));
  expect(screen.getByText('2 of 2')).toBeOnTheScreen();
  // Leaves the opening photo, so that the count after reopening can't be a leftover of the old
  // position.
  await drag(100);
  await rerender(viewer({ initialIndex: 2, visible: false }));
  await rerender(viewer({ initialIndex: 2 }));
  expect(screen.getByText('3 of 3')).toBeOnTheScreen();
});

// Three photos end at index 2, so 3 is one too far. The label shows that a photo is drawn, not
// just a counter.
it('shows the last photo when it is opened past the end', async () => {
  await render(viewer({ initialIndex: 3 }));
  expect(screen.getByText('3 of 3')).toBeOnTheScreen();
  expect(screen.getByLabelText('Photo')).toBeOnTheScreen();
});

// The viewer follows the photo and not the index: with one more in front, photo b moves from place
// 2 to 3, and back again when that one goes.
it('stays with its photo while others come and go', async () => {
  const { rerender } = await render(viewer({ initialIndex: 1 }));
  await rerender(viewer({ initialIndex: 1, images: [photo('new'), ...THREE] }));
  expect(screen.getByText('3 of 4')).toBeOnTheScreen();
  await rerender(viewer({ initialIndex: 1, images: THREE }));
  expect(screen.getByText('2 of 3')).toBeOnTheScreen();
});

it('deletes the photo it asked about, once, and tells when that fails', async () => {
  // Replaced once `onDelete` runs, which lets the test choose the moment of the failure.
  let fail = () => {};
  const onDelete = jest.fn(() => new Promise<void>((_, reject) => (fail = () => reject())));
  await render(viewer({ onDelete }));
  await fireEvent.press(screen.getByLabelText('Delete image'));
  await pressTwice('Delete photo');
  // Comparing the whole list of calls checks both the photo's id and that there was just one call.
  expect(onDelete.mock.calls).toEqual([['a']]);

  await act(async () => fail());
  expect(screen.queryByLabelText('Delete photo')).toBeNull();
  await settle();
  expect(screen.getByText('Failed to delete image')).toBeOnTheScreen();
});

it('offers each photo only what can be done with it', async () => {
  const unlock = { onUnlock: async () => {}, onDelete: async () => {} };
  const gems = photo('a', { is_unlocked: false, requires_gem_unlock: true, gem_cost: 50 });
  const level = photo('b', { is_unlocked: false, unlock_level: 5 });
  // A local file address: such a photo offers neither download nor share, but can still be
  // deleted.
  const sending = photo('c', { url: 'file:///cache/c.jpg' });
  const gallery = photo('d', { image_type: 'gallery' });

  const { rerender } = await render(viewer({ images: [gems], ...unlock }));
  expect(screen.getByText('Unlock for 50')).toBeOnTheScreen();
  expect(screen.queryByLabelText('Download image')).toBeNull();

  await rerender(viewer({ images: [level], ...unlock }));
  expect(screen.getByText('Reach relationship level 5 to unlock')).toBeOnTheScreen();
  // Without an `onUnlock` handler the hint about the level goes too.
  await rerender(viewer({ images: [level] }));
  expect(screen.queryByText(/Reach relationship level/)).toBeNull();

  await rerender(viewer({ images: [sending], ...unlock }));
  expect(screen.queryByLabelText('Download image')).toBeNull();
  expect(screen.queryByLabelText('Share image')).toBeNull();
  expect(screen.getByLabelText('Delete image')).toBeOnTheScreen();

  // `onDelete` is given here as well, so it is the image type that keeps the delete button away.
  await rerender(viewer({ images: [gallery], ...unlock }));
  expect(screen.getByLabelText('Share image')).toBeOnTheScreen();
  expect(screen.queryByLabelText('Delete image')).toBeNull();
});

it('closes after an unlock, and stays open when it fails', async () => {
  const onClose = jest.fn();
  // Fails once and then succeeds. The second press therefore also shows that a failure frees the
  // button for another try.
  const onUnlock = jest
    .fn()
    .mockRejectedValueOnce(new Error('no gems'))
    .mockResolvedValue(undefined);
  const locked = photo('a', { is_unlocked: false, requires_gem_unlock: true });
  await render(viewer({ images: [locked], onUnlock, onClose }));
  await fireEvent.press(screen.getByText('Unlock for gems'));
  expect(onClose).not.toHaveBeenCalled();
  await fireEvent.press(screen.getByText('Unlock for gems'));
  expect(onClose).toHaveBeenCalledTimes(1);
});

it('buys once while the server is slow, wherever the player goes meanwhile', async () => {
  // Never settles, so the purchase is still under way at each later press.
  const onUnlock = jest.fn(() => new Promise<void>(() => {}));
  const images = [photo('a', { is_unlocked: false, requires_gem_unlock: true }), photo('b')];
  // A missing cost is read out as 0 in this label, while the visible text leaves the number away.
  const unlock = () => pressTwice('Unlock image for 0 gems');
  const { rerender } = await render(viewer({ images, onUnlock }));
  await unlock();
  await fireEvent.press(screen.getByLabelText('Next image'));
  await fireEvent.press(screen.getByLabelText('Previous image'));
  await unlock();
  // Closing and reopening must not forget the purchase: six presses in all lead to one call.
  await rerender(viewer({ images, onUnlock, visible: false }));
  await rerender(viewer({ images, onUnlock }));
  await unlock();
  expect(onUnlock).toHaveBeenCalledTimes(1);
});

describe('saving', () => {
  it('takes two presses as one, and never calls an error page a photo', async () => {
    // `fetch` resolves on a 404 too, so the status has to be looked at before anything is saved.
    const fetch = jest
      .spyOn(globalThis, 'fetch')
      .mockResolvedValue(new Response('', { status: 404 }));
    const saved = jest.spyOn(mediaLibrary, 'save');
    await render(viewer({}));
    await pressTwice('Download image');
    await settle();
    expect(fetch).toHaveBeenCalledTimes(1);
    expect(saved).not.toHaveBeenCalled();
    expect(screen.getByText(/404/)).toBeOnTheScreen();
    expect(screen.queryByText('Image saved')).toBeNull();
  });

  it('goes on as the one download while the player looks at a locked photo or closes the viewer', async () => {
    const fetch = jest.spyOn(globalThis, 'fetch').mockReturnValue(new Promise(() => {}));
    // The locked photo takes the action buttons off the screen, so the running download can't be
    // remembered inside them. Closing the viewer tests the same from further out.
    const images = [photo('a'), photo('b', { is_unlocked: false })];
    const { rerender } = await render(viewer({ images }));
    await pressTwice('Download image');
    await fireEvent.press(screen.getByLabelText('Next image'));
    await fireEvent.press(screen.getByLabelText('Previous image'));
    await pressTwice('Download image');
    await rerender(viewer({ images, visible: false }));
    await rerender(viewer({ images }));
    await pressTwice('Download image');
    expect(fetch).toHaveBeenCalledTimes(1);
  });

  // Permission comes first: a refusal ends in an alert, whose first argument is the title, before
  // any download begins.
  it('asks the network for nothing when the photo library is closed to the app', async () => {
    jest.spyOn(mediaLibrary, 'requestWritePermission').mockResolvedValue(false);
    const fetch = jest.spyOn(globalThis, 'fetch');
    const alert = jest.spyOn(Alert, 'alert').mockImplementation(() => {});
    await render(viewer({}));
    await fireEvent.press(screen.getByLabelText('Download image'));
    expect(fetch).not.toHaveBeenCalled();
    expect(alert.mock.calls[0]?.[0]).toBe('Allow access to Photos');
  });
});
