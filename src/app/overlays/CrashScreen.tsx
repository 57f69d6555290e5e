/*
 * Draws the full-screen message that replaces the app after a crash, with one button that hands
 * control back through onRestart. Its own code reads texts from the translator object and colours
 * from constants, not from hooks, so it depends on no context. The texts are looked up at each
 * render, and nothing here listens for a change of language.
 */
import { ScrollView, StyleSheet, View } from 'react-native';

import { translator } from '@/i18n/translator';
import { COLORS } from '@/ui/colors';
import { SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { TYPOGRAPHY } from '@/ui/typography';

import { SolidButton } from './SolidButton';

/** Stands outside every provider: light, and in the language of the moment. */
export function CrashScreen({ onRestart }: { onRestart: () => void }) {
  // It scrolls, so the button stays within reach when large text or a small display makes the
  // content taller than the screen.
  return (
    <ScrollView style={styles.background} contentContainerStyle={styles.screen}>
      <View style={styles.content}>
        <Text style={styles.emoji} aria-hidden>
          😔
        </Text>
        <Text style={styles.title}>{translator.t('errors.appCrashTitle')}</Text>
        <Text style={styles.message}>{translator.t('errors.appCrashMessage')}</Text>
        <View style={styles.action}>
          <SolidButton
            title={translator.t('common.tryAgain')}
            onPress={onRestart}
            textStyle={styles.actionTitle}
            accessibilityLabel="Try again"
          />
        </View>
        <Text style={styles.help}>{translator.t('errors.appCrashHelp')}</Text>
      </View>
    </ScrollView>
  );
}

/**
 * flexGrow lets the container fill the screen, so that short content is centred, and still grow
 * beyond it when the content is taller.
 */
const styles = StyleSheet.create({
  background: { backgroundColor: COLORS.background.primary },
  screen: {
    flexGrow: 1,
    alignItems: 'center',
    justifyContent: 'center',
    padding: SPACING.xl,
  },
  content: { width: '100%', maxWidth: 400, alignItems: 'center' },
  emoji: { fontSize: 72, lineHeight: 88 },
  title: {
    marginTop: SPACING.lg,
    fontFamily: 'DMSans-Bold',
    fontSize: 24,
    lineHeight: 30,
    textAlign: 'center',
    color: COLORS.text.primary,
  },
  message: {
    ...TYPOGRAPHY.lead,
    marginTop: SPACING.md,
    textAlign: 'center',
    color: COLORS.text.secondary,
  },
  action: { alignSelf: 'stretch', marginTop: SPACING.xl },
  actionTitle: { fontSize: 18 },
  help: {
    ...TYPOGRAPHY.note,
    marginTop: SPACING.xl,
    textAlign: 'center',
    color: COLORS.text.tertiary,
  },
});
