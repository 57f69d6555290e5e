import { StyleSheet, View } from 'react-native';

import { useTranslation } from '@/i18n/translator';
import { Button } from '@/ui/Button';
import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

interface OfferProps {
  onPress: () => void;
  testID: string;
}

interface GemOfferProps extends OfferProps {
  /** What the gems buy. */
  title: string;
  gemCost: number;
  busy: boolean;
  accessibilityLabel: string;
}

export function GemOffer({ title, gemCost, ...button }: GemOfferProps) {
  const { colors } = useTheme();
  return (
    <View style={[styles.row, { backgroundColor: `${colors.primary}1F` }]}>
      <Text style={[styles.label, { color: colors.text.primary }]}>{title}</Text>
      <Button
        {...button}
        variant="gradient"
        size="small"
        pill
        title={`${gemCost} 💎`}
        style={[styles.price, button.busy && styles.waiting]}
      />
    </View>
  );
}

/** In the place of an offer that the player can't afford. */
export function StoreLink(button: OfferProps) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  return (
    <Button
      {...button}
      variant="plain"
      title={t('store.needMoreGems')}
      accessibilityLabel="Go to store to buy gems"
      textStyle={[styles.link, { color: colors.text.primary }]}
    />
  );
}

const styles = StyleSheet.create({
  row: {
    alignSelf: 'stretch',
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACING.sm,
    padding: SPACING.md,
    paddingStart: SPACING.lg,
    borderRadius: BORDER_RADIUS.md,
  },
  label: { ...TYPOGRAPHY.subheading, flex: 1 },
  price: { minWidth: 76, minHeight: 40 },
  waiting: { opacity: 0.5 },
  link: { textDecorationLine: 'underline' },
});
