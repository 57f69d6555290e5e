/*
 * Shows a sheet after a language change, where the user can keep the new language or go back, with
 * its texts in the old one. A non-null `priorLanguage` requests the sheet and is copied, with the
 * current language, into local state. The texts are built from that copy, so they outlast the
 * prop. No language is changed here: the buttons and closing only call back to the owner, and
 * closing counts as keeping.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { ModalId } from '@/core/modalIds';
import { useCoordinatedModal } from '@/core/useCoordinatedModal';
import { isRTL, SUPPORTED_LANGUAGES, type LanguageCode } from '@/i18n/languages';
import { translator } from '@/i18n/translator';
import { Button } from '@/ui/Button';
import { LeftToRight } from '@/ui/layoutDirection';
import { SPACING } from '@/ui/scales';
import { Sheet } from '@/ui/Sheet';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

interface LanguageRevertSheetProps {
  /**
   * Null means that there is nothing to offer, so the sheet is not requested.
   */
  priorLanguage: LanguageCode | null;
  currentLanguage: LanguageCode;
  onKeep: () => void;
  onSwitchBack: () => void;
  onDropped: () => void;
}

const nameOf = (code: LanguageCode) =>
  SUPPORTED_LANGUAGES.find((language) => language.code === code)?.nativeName ?? code;

/** Offers the way back in the language that the user could read before the change. */
export function LanguageRevertSheet({
  priorLanguage,
  currentLanguage,
  onKeep,
  onSwitchBack,
  onDropped,
}: LanguageRevertSheetProps) {
  const { colors } = useTheme();
  const modal = useCoordinatedModal(ModalId.LanguageRevert, priorLanguage !== null, {
    userInitiated: true,
    nativeShowAck: true,
    onDropped,
  });

  // The texts stay while the sheet slides away.
  const [change, setChange] = useState<{ from: LanguageCode; to: LanguageCode } | null>(null);
  // Setting state while rendering makes React render again at once. Both codes are compared, so
  // the next pass finds them equal and the loop ends. When `priorLanguage` goes back to null, the
  // last pair stays.
  if (priorLanguage && (change?.from !== priorLanguage || change.to !== currentLanguage)) {
    setChange({ from: priorLanguage, to: currentLanguage });
  }
  // Has to come after the hooks, which React needs in the same order on each render.
  if (!change) return null;

  const t = translator.getFixedT(change.from);
  const title = t('language.changedTo', { language: nameOf(change.to) });
  const textAlign = isRTL(change.from) ? 'right' : 'left';

  return (
    <Sheet
      coordinated={modal}
      title={title}
      hidesTitle
      onClose={onKeep}
      backdrop={{ label: t('common.dismiss') }}
      contentStyle={styles.content}
      testID="language-revert"
    >
      {/* The layout may not have the direction of that language yet. */}
      <LeftToRight>
        <Text
          style={[styles.title, { color: colors.text.primary, textAlign }]}
          accessibilityRole="header"
        >
          {title}
        </Text>
      </LeftToRight>
      <Button
        title={t('language.keep', { language: nameOf(change.to) })}
        onPress={onKeep}
        testID="language-revert-keep"
      />
      <Button
        variant="outline"
        title={t('language.switchBack', { language: nameOf(change.from) })}
        onPress={onSwitchBack}
        testID="language-revert-switch-back"
      />
    </Sheet>
  );
}

const styles = StyleSheet.create({
  content: { paddingBottom: SPACING.xs },
  title: { ...TYPOGRAPHY.heading, marginBottom: SPACING.xs },
});
