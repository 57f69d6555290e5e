import { useState } from 'react';
import { Modal, Pressable, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { ModalId } from '@/core/modalIds';
import { useCoordinatedModal } from '@/core/useCoordinatedModal';
import { SUPPORTED_LANGUAGES, type LanguageCode } from '@/i18n/languages';
import { translator } from '@/i18n/translator';
import { OVERLAY_COLORS } from '@/ui/colors';
import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';

interface LanguageRevertSheetProps {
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
  const { bottom } = useSafeAreaInsets();
  const { presented, onShow, onDismiss } = useCoordinatedModal(
    ModalId.LanguageRevert,
    priorLanguage !== null,
    { userInitiated: true, nativeShowAck: true, onDropped },
  );

  // The texts stay while the sheet slides away.
  const [change, setChange] = useState<{ from: LanguageCode; to: LanguageCode } | null>(null);
  if (priorLanguage && (change?.from !== priorLanguage || change.to !== currentLanguage)) {
    setChange({ from: priorLanguage, to: currentLanguage });
  }
  if (!change) return null;

  const t = translator.getFixedT(change.from);
  const keep = t('language.keep', { language: nameOf(change.to) });
  const switchBack = t('language.switchBack', { language: nameOf(change.from) });

  return (
    <Modal
      visible={presented}
      transparent
      animationType="slide"
      statusBarTranslucent
      navigationBarTranslucent
      onShow={onShow}
      onDismiss={onDismiss}
      onRequestClose={onKeep}
      testID="language-revert"
    >
      <View style={styles.screen}>
        <Pressable
          style={StyleSheet.absoluteFill}
          onPress={onKeep}
          accessible={false}
          testID="language-revert-backdrop"
        />
        <View
          style={[styles.sheet, { backgroundColor: colors.cardBg, paddingBottom: bottom + 20 }]}
        >
          <View style={[styles.handle, { backgroundColor: colors.border.medium }]} />
          <Text style={[styles.title, { color: colors.text.primary }]}>
            {t('language.changedTo', { language: nameOf(change.to) })}
          </Text>
          <Pressable
            style={[styles.button, { backgroundColor: colors.primary }]}
            onPress={onKeep}
            accessibilityRole="button"
            accessibilityLabel={keep}
            testID="language-revert-keep"
          >
            <Text style={[styles.label, { color: colors.white }]}>{keep}</Text>
          </Pressable>
          <Pressable
            style={[styles.button, styles.outlined, { borderColor: colors.border.medium }]}
            onPress={onSwitchBack}
            accessibilityRole="button"
            accessibilityLabel={switchBack}
            testID="language-revert-switch-back"
          >
            <Text style={[styles.label, { color: colors.text.primary }]}>{switchBack}</Text>
          </Pressable>
        </View>
      </View>
    </Modal>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, justifyContent: 'flex-end', backgroundColor: OVERLAY_COLORS.backgroundMedium },
  sheet: {
    alignSelf: 'center',
    width: '100%',
    maxWidth: 560,
    gap: SPACING.md,
    paddingTop: SPACING.md,
    paddingHorizontal: SPACING.xl,
    borderTopLeftRadius: BORDER_RADIUS.xxl,
    borderTopRightRadius: BORDER_RADIUS.xxl,
  },
  handle: { alignSelf: 'center', width: 40, height: 4, borderRadius: BORDER_RADIUS.round },
  title: {
    marginVertical: SPACING.sm,
    fontFamily: 'DMSans-SemiBold',
    fontSize: 18,
    lineHeight: 24,
  },
  button: {
    minHeight: 50,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: SPACING.lg,
    paddingVertical: SPACING.sm,
    borderRadius: BORDER_RADIUS.lg,
  },
  outlined: { borderWidth: 1 },
  label: { fontFamily: 'DMSans-SemiBold', fontSize: 16, textAlign: 'center' },
});
