/*
 * Checks at which screen, and with which params, a draft resumes for each status. The table covers
 * drafts with a name and gender, and the last test those without.
 */
import type { CreationDraft, CreationDraftStatus } from '../types';

import { getResumeRoute } from './routes';

const WREN = { draftId: 'd1', draftName: 'Wren', gender: 'male' };
/**
 * Requires `initialState` to be present without comparing it; `expect.anything()` rejects null and
 * undefined.
 */
const withDraft = (params: object) => ({ ...params, initialState: expect.anything() });

// A missing error becomes null for an interview but 'unknown' for a failed draft. Rows without
// params expect a fresh start, as does the made-up status at the end.
test.each<[string, CreationDraft['error'], string, object?]>([
  ['interview', undefined, 'Interview', { ...WREN, errorBanner: null }],
  ['interview', 'content_blocked', 'Interview', { ...WREN, errorBanner: 'content_blocked' }],
  ['failed', undefined, 'Interview', { ...WREN, errorBanner: 'unknown' }],
  ['failed', 'image_gen_error', 'Interview', { ...WREN, errorBanner: 'image_gen_error' }],
  ['summary_pending', 'unknown', 'Summary', { ...WREN, failureBanner: 'unknown' }],
  ['summary_complete', null, 'Progress', withDraft(WREN)],
  ['image_gen', null, 'Progress', withDraft(WREN)],
  ['avatar_gen', null, 'Progress', withDraft(WREN)],
  ['voice_gen', null, 'Progress', withDraft(WREN)],
  ['image_review', null, 'ImagePicker', withDraft(WREN)],
  ['voice_review', null, 'VoiceAudition', withDraft({ draftId: 'd1', name: 'Wren' })],
  ['finalized', null, 'HardPickers', undefined],
  ['discarded', null, 'HardPickers', undefined],
  ['something_new', null, 'HardPickers', undefined],
])('a draft at %s with the error %s resumes at %s', (status, error, screen, params) => {
  const draft = { draft_id: 'd1', name: 'Wren', gender: 'male', error } as const;
  // The cast lets a status outside the type through, to reach the default case.
  const route = getResumeRoute({ ...draft, status: status as CreationDraftStatus });
  // `toEqual` ignores undefined properties, so a route with no `params` key matches a row that has
  // none.
  expect(route).toEqual({ screen, params });
});

// The name is a single space, which counts as no name.
test('a draft without name and gender gets stand-ins', () => {
  expect(getResumeRoute({ draft_id: 'd1', status: 'interview', name: ' ' }).params).toMatchObject({
    draftName: 'Your character',
    gender: 'female',
  });
});
