/*
 * Checks how XP turns into levels, gems, secrets and notifications through gainXp, on a real
 * character with a fresh clock and player. couple sets the starting XP of both sides, so a test
 * can pick on which side of a threshold it begins.
 */
import { CHARACTERS } from './characters';
import { Clock } from './Clock';
import { gainXp } from './levels';
import { loreOf } from './lore';
import { newMatch } from './matches';
import { notificationsOf } from './notifications';
import { Players } from './players';

function couple(matchXp: number, playerXp: number) {
  const clock = new Clock();
  const player = new Players(clock).create('anna@example.com', 'Anna');
  Object.assign(player, { gems: 100, xp: playerXp });
  const match = { ...newMatch(CHARACTERS[0]!, clock), xp: matchXp };
  return { player, match, gain: (xp: number) => gainXp(player, match, xp, clock) };
}

test('a leap over several levels brings the gems and the secrets of each, and none told before', () => {
  const { player, gain } = couple(60, 1400);

  // From 60 to 310 XP leads from level 2 past 3 and 4 to 5, which begins at 304: 10 + 10 + 25 = 45
  // gems. The player stays on level 10, and toEqual passes over the undefined global_level_up.
  expect(gain(250)).toEqual({
    level_up: {
      previous_level: 2,
      new_level: 5,
      rewards: { gems_earned: 45, gem_balance: 145 },
      unlocked_lorebook: [
        expect.objectContaining({ entry_id: 'mara-past' }),
        expect.objectContaining({ entry_id: 'mara-heart' }),
      ],
    },
  });
  expect(player).toMatchObject({ gems: 145, xp: 1650 });
});

test('the player climbs on their own, and finds it among their notifications', () => {
  const { player, gain } = couple(0, 40);

  expect(gain(9)).toEqual({});
  expect(gain(1)).toEqual({ global_level_up: { previous_level: 1, new_level: 2, xp_earned: 1 } });
  expect(notificationsOf(player)).toMatchObject([{ type: 'global_level_up', is_read: false }]);
});

test('a loss takes no level away, so none pays twice', () => {
  const { player, match, gain } = couple(55, 500);

  // The loss stops at 50, where level 2 begins. From 25, the next 30 would cross 50 again and pay
  // again.
  gain(-30);
  expect([match.xp, player.xp]).toEqual([50, 500]);
  expect(gain(30).level_up).toBeUndefined();
});

test('everybody has secrets to tell', () => {
  expect(CHARACTERS.filter((character) => loreOf(character, 100).length === 0)).toEqual([]);
});
