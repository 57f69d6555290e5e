import { AuthEventEmitter } from '@/api/authEvents';

import { characterNews } from './characterNews';
import { secretMatches } from './secretMatches';

let heard: string[];
const push = (text: string) => characterNews().tellOfPush('ines', () => heard.push(text));
const look = () => characterNews().tellOfUnread('ines', () => heard.push('unread'));
const wait = jest.advanceTimersByTime;

beforeEach(() => {
  jest.useFakeTimers();
  heard = [];
});
afterEach(() => {
  AuthEventEmitter.resetDebounce();
  AuthEventEmitter.emitAuthCleared();
});

test.each<[string, () => void, string[]]>([
  ['a push, then looks', () => (push('hi'), look(), wait(60_000), look()), ['hi']],
  ['a look, then its push', () => (look(), wait(5000), push('hi')), ['unread']],
  ['two pushes', () => (push('hi'), push('there?')), ['hi', 'there?']],
  [
    'a look, its push, another push',
    () => (look(), push('hi'), push('there?')),
    ['unread', 'there?'],
  ],
  ['a look, and a push much later', () => (look(), wait(60_000), push('hi')), ['unread', 'hi']],
  ['looks alone', () => (look(), look()), ['unread', 'unread']],
  [
    'news after the chat was read',
    () => (push('hi'), characterNews().forget('ines'), look()),
    ['hi', 'unread'],
  ],
])('each message is told once: %s', (_name, play, told) => {
  play();
  expect(heard).toEqual(told);
});

test('before the reveal of their match nobody is named, and after it they are once', () => {
  const like = secretMatches().conceal(['ines']);
  push('hi');
  like();
  wait(100);
  const reveal = secretMatches().conceal(['ines', 'theo']);
  look();
  wait(60_000);
  expect(heard).toEqual([]);

  reveal();
  wait(500);
  look();
  expect(heard).toEqual(['hi']);
});

test('what was held back goes with its player, and with the chat that was read', () => {
  const reveals = [secretMatches().conceal(['ines'])];
  push('hi');
  characterNews().forget('ines');
  reveals.push(secretMatches().conceal(['ines']));
  reveals[0]!();
  push('there?');
  AuthEventEmitter.emitAuthCleared();
  reveals[1]!();
  wait(60_000);
  expect(heard).toEqual([]);
});
