/*
 * Lays out the offer of a date as a centred card with title, setting, mood and an enter button.
 * The button and the heart read the theme through a hook, so LightTheme around them keeps them
 * light, while the page's own styles take the fixed COLORS directly. Both halves are needed, or
 * dark and light parts would mix on one card.
 */
import { StyleSheet, View } from 'react-native';

import { useTranslation } from '@/i18n/translator';
import { COLORS } from '@/ui/colors';
import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { LightTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

import { formatMood } from '../results/formatMood';

import type { DateOfferProps } from './InlineDateOfferCard';
import { EnterButton, HeartBadge } from './InvitationCard';

/** The offer of a date as a whole page, which is light in the dark theme too. */
export function DateOfferPrompt({
  activeDate: { title, setting, mood },
  characterName,
  onEnterDate,
  isLoading,
}: DateOfferProps) {
  // The enter button below swaps its usual gradient for solid. Its explicit undefined for
  // pressedOpacity overrides the 0.8 of CardButton and leaves the matter to Button; leaving the
  // prop out would keep 0.8.
  const { t } = useTranslation();
  return (
    <LightTheme>
      <View style={styles.page}>
        <View style={styles.card}>
          <HeartBadge size={80} />
          <Text style={styles.title} accessibilityRole="header">
            {title}
          </Text>
          <Text style={styles.line}>{t('date.yourAdventureWith', { name: characterName })}</Text>
          {!!setting && <Text style={[styles.line, styles.setting]}>{setting}</Text>}
          {!!mood && (
            <Text style={styles.line}>
              {t('common.mood')} <Text style={styles.mood}>{formatMood(mood, t)}</Text>
            </Text>
          )}
          <EnterButton
            variant="solid"
            pressedOpacity={undefined}
            onPress={onEnterDate}
            busy={isLoading}
          />
          <Text style={styles.hint}>{t('date.continueChattingAfter')}</Text>
        </View>
      </View>
    </LightTheme>
  );
}

/**
 * Created once when the module loads, outside any component, so no colour here can follow the
 * theme.
 */
const styles = StyleSheet.create({
  page: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    padding: SPACING.xl,
    backgroundColor: COLORS.background.primary,
  },
  card: {
    width: '100%',
    maxWidth: 340,
    alignItems: 'center',
    gap: SPACING.md,
    padding: SPACING.xl,
    borderRadius: BORDER_RADIUS.xl,
    backgroundColor: COLORS.cardBg,
    boxShadow: '0 4px 16px rgba(0, 0, 0, 0.1)',
  },
  title: { ...TYPOGRAPHY.title, textAlign: 'center', color: COLORS.text.primary },
  line: { ...TYPOGRAPHY.body, textAlign: 'center', color: COLORS.text.secondary },
  setting: { fontStyle: 'italic' },
  mood: { ...TYPOGRAPHY.label, color: COLORS.primary },
  hint: { ...TYPOGRAPHY.caption, textAlign: 'center', color: COLORS.text.secondary },
});
