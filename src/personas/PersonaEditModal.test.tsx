/*
 * Tests the persona dialog through its labels and buttons: validation and the data sent for a new
 * persona, what an edit leaves out, and avatar uploads that overlap. The host object stands for
 * the parent, and its three mocks show what the dialog reports. A rerender with another persona or
 * visibility plays the part of the parent changing its mind, so the tests also cover what the form
 * keeps and what it drops.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';

import { press, watchAlerts } from '@/discovery/fakeScreens';
import { drawFewFrames, pass } from '@/testing/clock';
import { fakeApi, lateReply, refusal } from '@/testing/fakeApi';
import { havePhoto } from '@/testing/photos';
import { providers } from '@/testing/providers';

import { PersonaEditModal } from './PersonaEditModal';
import { SAM } from './samples';
import type { Persona } from './types';

const host = { onClose: jest.fn(), onSave: jest.fn(), onAvatarUpload: jest.fn() };
const form = (persona?: Persona, visible = true) => (
  <PersonaEditModal visible={visible} persona={persona} {...host} />
);
const type = (label: string, text: string) =>
  fireEvent.changeText(screen.getByLabelText(label), text);

// The mocks live for the whole module. Resetting them, rather than only clearing their calls, also
// removes the rejection that one test gives to onSave, which would otherwise make later saves
// fail.
beforeEach(() => {
  jest.useFakeTimers();
  drawFewFrames();
  Object.values(host).forEach((callback) => callback.mockReset());
});

test('a new persona needs a name and an interest, and is sent with its look and the device zone', async () => {
  const alerts = watchAlerts();
  // The real options are read before the spy is in place, so the mock can return them all with
  // just the time zone replaced.
  const format = Intl.DateTimeFormat().resolvedOptions();
  jest
    .spyOn(Intl.DateTimeFormat.prototype, 'resolvedOptions')
    .mockReturnValue({ ...format, timeZone: 'Asia/Ho_Chi_Minh' });
  await render(form(), providers());
  // The zone is shown with a space for the underscore, while the value sent further down keeps the
  // underscore.
  expect(screen.getByText('Asia/Ho Chi Minh')).toBeOnTheScreen();

  // Two spaces count as no name. With ' Ada ' the name passes and the missing interest is reported
  // instead, so each attempt gives exactly one message.
  await type('Persona name', '  ');
  await press('Create persona');
  await type('Persona name', ' Ada ');
  await press('Create persona');
  expect(alerts.shown()).toEqual([
    'Validation Error: Please enter a persona name',
    'Validation Error: Please select at least one interested gender',
  ]);

  await type('Describe your look', 'Freckles ');
  await press('Interested in female');
  await press('Interested in male');
  await press('Create persona');
  // Name and description arrive trimmed. The bio and the gender were never filled in and are not
  // among the values; toEqual would also accept them as undefined.
  expect(host.onSave.mock.calls).toEqual([
    [
      {
        name: 'Ada',
        avatar_description: 'Freckles',
        interested_genders: ['female', 'male'],
        timezone: 'Asia/Ho_Chi_Minh',
      },
    ],
  ]);
  expect(host.onClose).toHaveBeenCalled();
});

test('an edit leaves out what is empty, survives a refusal, and not a close', async () => {
  const alerts = watchAlerts();
  host.onSave.mockRejectedValue({ status: 400, detail: 'That name is taken.' });
  await render(form(SAM), providers());

  await type('Bio', ' ');
  // Sam already has these choices, so pressing them takes them away. Unlike a new persona, an edit
  // may be saved with no interest selected.
  await press('Select non-binary as gender');
  await press('Interested in female');
  await press('Interested in male');
  await press('Select timezone, currently UTC');
  await press('Select Seoul');
  await press('Save changes');

  expect(host.onSave.mock.calls).toEqual([
    [{ name: 'Sam', zodiac_sign: 'leo', timezone: 'Asia/Seoul' }],
  ]);
  // The refusal's own text is shown, and the dialog stays open with what was typed, even the
  // single blank in the bio.
  expect(alerts.shown()).toEqual(['Error: That name is taken.']);
  expect(host.onClose).not.toHaveBeenCalled();
  expect(screen.getByLabelText('Bio')).toHaveDisplayValue(' ');

  // Hiding the dialog and showing it again fills the form from the persona, so the rejected
  // changes are gone.
  await screen.rerender(form(SAM, false));
  await screen.rerender(form(SAM));
  expect(screen.getByLabelText('Bio')).toHaveDisplayValue('Fixes bicycles.');
  await press('Save changes');
  // The zone chosen earlier was dropped too, and a zone the user has not touched is not sent.
  expect(host.onSave.mock.lastCall[0].timezone).toBeUndefined();
});

test('two personas in a row each get their picture, though the first is deleted during its upload', async () => {
  expectConsoleError(/^Failed to upload avatar/);
  const alerts = watchAlerts();
  // This reply is held back until the second persona has started its own upload, so the success
  // comes before the failure in the list of alerts.
  const first = lateReply();
  fakeApi({
    'POST /api/personas/1/avatar': first.reply,
    'POST /api/personas/2/avatar': { message: 'Looking good.' },
  });
  havePhoto();
  await render(form(SAM), providers());
  await press('Upload avatar photo');

  // The persona changes while the dialog stays open, and the second upload must not be blocked by
  // the first one still running.
  await screen.rerender(form({ ...SAM, persona_id: 2, name: 'Ada' }));
  await press('Upload avatar photo');
  first.send(refusal(404, { detail: 'Persona not found' }));
  await pass(100);

  expect(alerts.shown()).toEqual(['Success: Looking good.', 'Upload Failed: Persona not found']);
  // Only the successful upload is reported to the parent; the refused one gives just an alert.
  expect(host.onAvatarUpload).toHaveBeenCalledTimes(1);
  expect(screen.getByLabelText('Persona name')).toHaveDisplayValue('Ada');
});
