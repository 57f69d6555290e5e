/*
 * Lists the check-in items the user holds, one row each with an icon, a name, a hint on its use
 * and a count. `heldItems` picks the rows out of the inventory, and the helpers in `labels` give
 * each item key its icon, colour and words. With no rows left the section draws nothing, not even
 * its title.
 */
import Ionicons from '@expo/vector-icons/Ionicons';
import { StyleSheet, View } from 'react-native';

import { useTranslation } from '@/i18n/translator';
import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

import type { CheckInInventory } from '../types';

import {
  CHECK_IN_ITEM_IONICONS,
  heldItems,
  itemAccentColor,
  itemName,
  itemUseHint,
} from './labels';
import { usePanelColors } from './usePanelColors';

export function MyItemsSection({ inventory }: { inventory?: CheckInInventory }) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const { panel } = usePanelColors();
  // Free characters have a card of their own.
  const items = heldItems(inventory).filter(({ key }) => key !== 'character_creation');
  // Tested after the filter, so a user who holds nothing but free characters sees no empty card.
  // It also has to follow the hooks, which must run in the same order on each render.
  if (items.length === 0) return null;

  const ink = { color: colors.text.primary };
  // Each row is one accessible element, read as a whole, with its decorative icon hidden from
  // screen readers.
  return (
    <View
      style={[styles.card, { backgroundColor: colors.surface, borderColor: colors.border.light }]}
      testID="my-items-section"
    >
      <Text accessibilityRole="header" style={[styles.bold, ink]}>
        {t('store.checkIn.myItemsTitle')}
      </Text>
      {items.map(({ key, count }) => (
        <View key={key} accessible style={styles.item} testID={`my-items-${key}`}>
          <View aria-hidden style={[styles.badge, { backgroundColor: panel }]}>
            <Ionicons
              name={CHECK_IN_ITEM_IONICONS[key]}
              size={20}
              color={itemAccentColor(colors, key)}
            />
          </View>
          <View style={styles.words}>
            <Text style={[styles.name, ink]}>{itemName(t, key)}</Text>
            <Text style={[TYPOGRAPHY.caption, { color: colors.text.secondary }]}>
              {itemUseHint(t, key)}
            </Text>
          </View>
          <Text style={[styles.bold, ink]}>{t('store.checkIn.itemCount', { count })}</Text>
        </View>
      ))}
    </View>
  );
}

/**
 * `words` takes the width left between the badge and the count, so a long hint wraps instead of
 * pushing the count out of the row.
 */
const styles = StyleSheet.create({
  card: { gap: SPACING.md, padding: SPACING.lg, borderWidth: 1, borderRadius: BORDER_RADIUS.lg },
  bold: { ...TYPOGRAPHY.subheading, fontFamily: 'DMSans-Bold' },
  item: { flexDirection: 'row', alignItems: 'center', gap: SPACING.md },
  badge: {
    width: 36,
    height: 36,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: BORDER_RADIUS.round,
  },
  words: { flex: 1 },
  name: { ...TYPOGRAPHY.label, fontFamily: 'DMSans-SemiBold' },
});
