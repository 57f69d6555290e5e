import { cipher } from '@/platform/cipher';

test('only the key that encrypted a text reads it, and only unchanged', async () => {
  const [key, otherKey] = [await cipher.createKey(), await cipher.createKey()];
  const encrypted = await cipher.encrypt('tökén 🔑', key);

  await expect(cipher.decrypt(encrypted, key)).resolves.toBe('tökén 🔑');
  await expect(cipher.decrypt(encrypted, otherKey)).rejects.toThrow();
  const changed = (encrypted[0] === 'A' ? 'B' : 'A') + encrypted.slice(1);
  await expect(cipher.decrypt(changed, key)).rejects.toThrow();
  expect(await cipher.encrypt('tökén 🔑', key)).not.toBe(encrypted);
});
