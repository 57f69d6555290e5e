import { act, renderHook } from '@testing-library/react-native';

import { Player } from '@/testing/Player';
import { providers } from '@/testing/providers';

import { fakeStamina } from './fakeStamina';
import { StaminaProvider, useStamina } from './StaminaProvider';

test('a refill wakes the latest record, which goes with its character or its player', async () => {
  const player = new Player();
  const { result } = await renderHook(useStamina, providers({ player, inner: StaminaProvider }));
  await act(() => result.current.refillStamina());
  expect(result.current.getStaminaState()).toBeNull();

  await act(() => {
    result.current.syncStamina(fakeStamina({ maximum: 9 }));
    result.current.setCharacterId('mara');
    result.current.refillStamina();
  });
  const awake = { is_resting: false, can_respond: true, minutes_to_threshold: null };
  expect(result.current.stamina).toEqual(fakeStamina({ ...awake, current: 9, maximum: 9 }));
  expect(result.current.getStaminaState()).toMatchObject({ isTired: false, minimumThreshold: 4 });

  await act(() => result.current.setCharacterId(null));
  expect(result.current).toMatchObject({ stamina: null, characterId: null });

  await act(() => result.current.setStamina(fakeStamina()));
  await player.become('bob');
  expect(result.current.stamina).toBeNull();
});
