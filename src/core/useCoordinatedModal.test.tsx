/*
 * Mounts two small modals on the real coordinator and checks when each is visible and which
 * callbacks it gets. The tests change the `wanted` props, play the native `show` event by hand and
 * move a fake clock past the coordinator's waits. `calls` gathers the callbacks in order, so a
 * missing, doubled or early one shows up.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Modal } from 'react-native';

import { pass } from '@/testing/clock';

import { modalCoordinator } from './modalCoordinator';
import { ModalId } from './modalIds';
import { useCoordinatedModal, type CoordinatedModalOptions } from './useCoordinatedModal';

const calls: string[] = [];

function Prompt({
  id,
  wanted,
  ...options
}: CoordinatedModalOptions & { id: ModalId; wanted: boolean }) {
  // `options` comes last in the call, so a test can override these defaults.
  const { presented, onShow, onDismiss } = useCoordinatedModal(id, wanted, {
    nativeShowAck: true,
    onDropped: () => calls.push(`${id} dropped`),
    onNativeDismissed: () => calls.push(`${id} dismissed`),
    ...options,
  });
  return <Modal testID={id} visible={presented} onShow={onShow} onDismiss={onDismiss} />;
}

/** A user-initiated sheet and a blocking notice, each as wanted. */
const prompts = ({ menu = false, notice = false }) => (
  <>
    <Prompt id={ModalId.ActionMenu} wanted={menu} userInitiated />
    <Prompt id={ModalId.FictionNotice} wanted={notice} />
  </>
);
/**
 * Lists the ids in this fixed order, not in the order of appearance.
 */
const shown = () =>
  [ModalId.ActionMenu, ModalId.FictionNotice].filter((id) => screen.queryByTestId(id));
/**
 * Stands in for the native event; without it the modal counts as one that never appeared.
 */
const appear = (id: ModalId) => fireEvent(screen.getByTestId(id), 'show');

beforeEach(() => {
  jest.useFakeTimers();
  calls.length = 0;
});
afterEach(() => {
  // The one coordinator outlives the test.
  jest.runAllTimers();
  jest.useRealTimers();
});

test('the wish opens and closes the modal; a dismissal that Android never reports is made up for', async () => {
  await render(prompts({ menu: true }));
  await appear(ModalId.ActionMenu);
  await pass(5000);
  expect(shown()).toEqual([ModalId.ActionMenu]);

  // No `dismiss` event is fired here, so the report below comes from the hook's fallback timer.
  await screen.rerender(prompts({}));
  expect(shown()).toEqual([]);
  expect(calls).toEqual([]);
  await pass(350);
  expect(calls).toEqual(['actionMenu dismissed']);
});

// The menu was never presented, so withdrawing it reports neither a drop nor a dismissal.
test('a modal withdrawn while it waits was never there', async () => {
  await render(prompts({ notice: true }));
  await appear(ModalId.FictionNotice);
  await screen.rerender(prompts({ notice: true, menu: true }));
  await screen.rerender(prompts({ notice: true }));
  await screen.rerender(prompts({}));
  await pass(5000);
  expect(calls).toEqual(['fictionNotice dismissed']);
});

// `appear` is left out on purpose: both attempts go without a `show` event.
test('a modal that never appears is tried twice, then dropped, and counts as never dismissed', async () => {
  await render(prompts({ notice: true }));
  await pass(2000);
  expect(shown()).toEqual([]);
  await pass(750);
  expect(shown()).toEqual([ModalId.FictionNotice]);
  expect(calls).toEqual([]);
  await pass(5000);
  expect(shown()).toEqual([]);
  expect(calls).toEqual(['fictionNotice dropped']);
});

test('a sheet that the user opened learns at once that a blocking notice took its place', async () => {
  await render(prompts({ menu: true }));
  await appear(ModalId.ActionMenu);
  await screen.rerender(prompts({ menu: true, notice: true }));
  // The drop is reported before the sheet has finished leaving; its dismissal follows once the
  // clock moves.
  expect(calls).toEqual(['actionMenu dropped']);
  await pass(1000);
  expect(calls).toEqual(['actionMenu dropped', 'actionMenu dismissed']);
  expect(shown()).toEqual([ModalId.FictionNotice]);
});

test('a reload that does not happen hides the modal only for a while', async () => {
  await render(prompts({ notice: true }));
  await appear(ModalId.FictionNotice);
  // Not awaited, because the dismissal it waits for needs the clock to move first.
  await act(async () => void modalCoordinator.resetAndAwaitDismissal());
  await pass(1000);
  expect(shown()).toEqual([]);
  expect(calls).toEqual(['fictionNotice dismissed']);

  // The `wanted` prop stayed true all along, so the modal returns without a new render from its
  // owner.
  await act(() => modalCoordinator.resume());
  expect(shown()).toEqual([ModalId.FictionNotice]);
});
