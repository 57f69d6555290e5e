import type { VibeSection, VibeSectionKey } from '../types';

import { sectionText } from './sections';

const changes = [
  { direction: 'up', trait: 'Magic', from: 40, to: 55 },
  { direction: 'sideways', trait: 'Anchor', from: 'high', to: 'mid' },
];

test.each<[VibeSectionKey, Partial<VibeSection>, string | null]>([
  ['shadow_side', { unlocked: false }, null],
  ['dating_philosophy', { content: '', mantra: 'Go' }, null],
  ['dating_philosophy', { values: [] }, 'Text'],
  [
    'dating_philosophy',
    { mantra: 'Go', values: ['A', 'B'], needs: 'Time' },
    '"Go"\n\n\nCore values you prioritize:\n• A\n• B\n\n\nWhat you need from a partner:\nTime',
  ],
  ['evolution', { changes: [] }, 'Text'],
  ['evolution', { changes }, 'Text\n\n⬆ Magic: 40 → 55\n⬇ Anchor: high → mid'],
])('%s with %j', (key, fields, text) => {
  expect(sectionText(key, { unlocked: true, content: 'Text', ...fields })).toBe(text);
});
