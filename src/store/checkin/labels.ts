import type { Translate } from '@/i18n/translator.types';
import type { ThemeColors } from '@/ui/colors';

import type { CheckInBoxSize, CheckInInventory, CheckInItemKey, CheckInTrackDay } from '../types';

export const GIFT_BOX_ICON = '🎁';

/** The server may name an item that this version doesn't know. */
type ByItem<T> = Partial<Record<CheckInItemKey, T>>;

export const CHECK_IN_ITEM_IONICONS: ByItem<'diamond' | 'flash' | 'image' | 'camera' | 'sparkles'> =
  {
    gems: 'diamond',
    stamina_refill: 'flash',
    ai_photo: 'image',
    free_date_couple_selfie: 'camera',
    character_creation: 'sparkles',
  };

export const INVENTORY_ORDER: CheckInItemKey[] = [
  'stamina_refill',
  'ai_photo',
  'free_date_couple_selfie',
  'character_creation',
];

export function itemName(t: Translate, key: CheckInItemKey, count = 1): string {
  const names: ByItem<string> = {
    gems: t('store.checkIn.gemsAmount', { count }),
    stamina_refill: t('store.checkIn.itemStaminaRefill'),
    ai_photo: t('store.checkIn.itemAiPhoto'),
    free_date_couple_selfie: t('store.checkIn.itemSelfie'),
    character_creation: t('store.checkIn.itemCharacterCreation'),
  };
  return names[key] ?? key;
}

export function itemLabel(
  t: Translate,
  { item_key, quantity: count = 1 }: { item_key: CheckInItemKey; quantity?: number },
): string {
  const name = itemName(t, item_key, count);
  if (item_key === 'gems' || count <= 1) return name;
  return t('store.checkIn.itemWithQuantity', { count, name });
}

export function itemUseHint(t: Translate, key: CheckInItemKey): string {
  if (key === 'stamina_refill') return t('store.checkIn.hintStaminaRefill');
  if (key === 'ai_photo') return t('store.checkIn.hintAiPhoto');
  if (key === 'free_date_couple_selfie') return t('store.checkIn.hintSelfie');
  return t('store.checkIn.hintCharacterCreation');
}

export function itemAccentColor(colors: ThemeColors, key: CheckInItemKey): string {
  const accents: ByItem<string> = {
    gems: colors.swipe.superLike,
    stamina_refill: colors.status.warning,
    ai_photo: colors.personality.romantic,
    free_date_couple_selfie: colors.accent,
  };
  return accents[key] ?? colors.rarity.legendary.border;
}

/** A size that is newer than this version will hardly be a small one. */
export function knownBoxSize(size?: CheckInBoxSize | null): CheckInBoxSize {
  if (!size) return 'small';
  return size === 'small' || size === 'medium' ? size : 'large';
}

export function boxName(t: Translate, size?: CheckInBoxSize | null): string {
  const names = {
    small: t('store.checkIn.boxSmall'),
    medium: t('store.checkIn.boxMedium'),
    large: t('store.checkIn.boxLarge'),
  };
  return names[knownBoxSize(size)];
}

export const trackDayRewardLabel = (t: Translate, day: CheckInTrackDay): string =>
  day.kind === 'gems' ? itemName(t, 'gems', day.gems ?? 0) : boxName(t, day.box_size);

export const heldItems = (inventory: CheckInInventory = {}) =>
  INVENTORY_ORDER.map((key) => ({ key, count: inventory[key] ?? 0 })).filter(
    ({ count }) => count > 0,
  );
