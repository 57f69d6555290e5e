/*
 * Lays out the toasts about progress: experience gained, a character waking up and a changed
 * trait. They build on ToastCard but override its look, with a filled background or a centred
 * column instead of a row. Only the trait toast passes on a press handler, so the other two are
 * not buttons.
 */
import { StyleSheet } from 'react-native';

import { useTranslation } from '@/i18n/translator';

import { COLORS } from '../colors';
import { SPACING } from '../scales';
import { Text } from '../Text';
import { useTheme } from '../ThemeProvider';
import { TYPOGRAPHY } from '../typography';

import { ToastCard, ToastTexts } from './ToastCard';
import { ToastPicture } from './ToastPicture';
import type { Toast } from './types';

export function XPChangeToastContent({ isVisible, props }: Toast<'xpChange'>) {
  const { t } = useTranslation();
  const { xpGained, newLevel, previousLevel } = props;
  // Both levels must be present and not zero: 4 to 5 is a level-up, while 5 to 5, or 5 with no
  // previous level, is a plain gain in the brand colour. The experience line is shown in either
  // case.
  const isLevelUp = !!newLevel && !!previousLevel && newLevel > previousLevel;
  return (
    <ToastCard
      isVisible={isVisible}
      style={[styles.column, isLevelUp ? styles.success : styles.brand]}
    >
      {isLevelUp && (
        <>
          <Text style={[TYPOGRAPHY.title, styles.onColor]}>{t('levelUp.levelUpBanner')}</Text>
          <Text style={[TYPOGRAPHY.body, styles.onColor]}>
            {t('levelUp.youReachedLevel', { level: newLevel })}
          </Text>
        </>
      )}
      <Text style={[TYPOGRAPHY.subheading, styles.onColor]}>+{xpGained ?? 0} XP</Text>
    </ToastCard>
  );
}

export function AwakeToastContent({ isVisible, props }: Toast<'awake'>) {
  const { t } = useTranslation();
  const name = props.characterName ?? t('toast.defaultCharacter');
  // The sun is passed instead of the name, so a missing avatar shows the sun and not an initial.
  return (
    <ToastCard isVisible={isVisible} style={styles.success}>
      <ToastPicture source={props.characterAvatar} size={32} ringColor={COLORS.white} emoji="☀️" />
      <ToastTexts title={t('character.isAwake', { name })} titleColor={COLORS.white} />
    </ToastCard>
  );
}

export function TraitChangeToastContent({ isVisible, props, onPress }: Toast<'traitChange'>) {
  // The line about the cap appears only when capped is true; null and undefined count as not
  // capped.
  const { t } = useTranslation();
  const { colors } = useTheme();
  return (
    <ToastCard isVisible={isVisible} onPress={onPress} style={styles.column}>
      <Text style={[styles.message, { color: colors.text.primary }]}>{props.toastMessage}</Text>
      {!!props.capped && (
        <Text style={[styles.capped, { color: colors.text.secondary }]}>
          {t('toast.budgetCapped')}
        </Text>
      )}
    </ToastCard>
  );
}

/**
 * Sets the border too, or the card's theme border would show around the fill. It must stand above
 * the styles, which call it while the module loads.
 */
const filled = (color: string) => ({ backgroundColor: color, borderColor: color });

const styles = StyleSheet.create({
  column: { flexDirection: 'column', justifyContent: 'center', gap: SPACING.xs },
  success: filled(COLORS.status.success),
  brand: filled(COLORS.primary),
  onColor: { textAlign: 'center', color: COLORS.white },
  message: { ...TYPOGRAPHY.subheading, textAlign: 'center' },
  capped: { ...TYPOGRAPHY.caption, textAlign: 'center', textTransform: 'uppercase' },
});
