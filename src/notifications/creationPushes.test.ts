import { APIService } from '@/api/apiService';
import { navigationService } from '@/core/navigation';
import { fakeApi, refusal } from '@/testing/fakeApi';
import { toastManager } from '@/ui/toastManager';

import { dispatchCharacterCreationTap } from './creationPushes';
import { readPushPayload } from './pushPayload';

const STATE = 'GET /api/v1/character-creation/drafts/d1/state';
const LOOKS = { type: 'image_options_ready', draft_id: 'd1' };
const VOICES = { type: 'voice_audition_ready', draft_id: 'd1' };
const at = (status: string) => ({ draft_id: 'd1', status });

const openWizard = jest.spyOn(navigationService, 'navigateToCharacterCreation');
const openChat = jest.spyOn(navigationService, 'navigateToChat');
const openTab = jest.spyOn(navigationService, 'navigateToTab');
const toast = jest.spyOn(toastManager, 'show').mockImplementation();
const tap = (data: Record<string, unknown>) => dispatchCharacterCreationTap(readPushPayload(data));

beforeEach(() => jest.clearAllMocks());

test.each([
  [LOOKS, at('image_review')],
  [VOICES, at('voice_review')],
])('%j opens the wizard while the draft still waits there', async (push, draft) => {
  fakeApi({ [STATE]: draft });
  await tap(push);
  expect(openWizard.mock.calls).toEqual([[draft]]);
  expect(toast).not.toHaveBeenCalled();
});

test('a finished character is met in the chat, as a new match', async () => {
  await tap({ type: 'character_finalized', character_id: 'c1', character_name: 'Ida' });
  expect(openChat.mock.calls).toMatchObject([[{ characterId: 'c1', isNewMatch: true }]]);
});

test.each([
  [{ type: 'character_finalized', character_id: 'c1' }, {}, 'Your character is ready'],
  [{ type: 'image_options_ready' }, {}, 'Character update available'],
  [LOOKS, refusal(400), "We couldn't open that step"],
  [LOOKS, () => '', 'Draft no longer available'],
  [LOOKS, at('voice_review'), 'Step already completed'],
])('%j ends on Explore with the reason (%#)', async (push, reply, text1) => {
  fakeApi({ [STATE]: reply });
  await tap(push);
  expect(openTab).toHaveBeenCalledWith('Explore');
  expect(toast.mock.calls).toMatchObject([['info', { text1 }]]);
  expect(openWizard).not.toHaveBeenCalled();
});

test('whoever signs out while the draft is read is told nothing', async () => {
  const session = new AbortController();
  jest.spyOn(APIService, 'sessionSignal', 'get').mockReturnValueOnce(session.signal);
  fakeApi({ [STATE]: refusal(400) });
  const tapped = tap(LOOKS);
  session.abort();
  await tapped;
  expect([openTab.mock.calls, toast.mock.calls]).toEqual([[], []]);
});
