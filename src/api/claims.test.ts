import { base64UrlDecode, readAccessTokenClaims } from './claims';

const token = (payload: unknown) =>
  `head.${Buffer.from(JSON.stringify(payload)).toString('base64url')}.signature`;

test('reads whose token it is, in any alphabet', () => {
  expect(
    readAccessTokenClaims(token({ user_id: 'u1', email: 'zoë@bücher.example', exp: 1 })),
  ).toEqual({ user_id: 'u1', email: 'zoë@bücher.example' });
  expect(readAccessTokenClaims(token({ user_id: 'u1', email: 7 }))).toEqual({ user_id: 'u1' });
});

test.each([
  ['no token', ''],
  ['two segments', 'head.payload'],
  ['four segments', `${token({ user_id: 'u1' })}.more`],
  ['no Base64', 'head.pay load.signature'],
  ['no JSON', 'head.AAAA.signature'],
  ['null', token(null)],
  ['a list', token(['u1'])],
  ['an empty user id', token({ user_id: '' })],
  ['a numeric user id', token({ user_id: 1 })],
])('a token with %s has no claims', (_, text) => {
  expect(readAccessTokenClaims(text)).toBeNull();
});

test('padding only counts at the end, and bits that fill no byte are dropped', () => {
  expect(base64UrlDecode('aGk_A')).toBe('hi?');
  expect(base64UrlDecode('aGk=')).toBe('hi');
  expect(base64UrlDecode('aG=k')).toBeNull();
});
