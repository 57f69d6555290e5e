import { LinearGradient } from 'expo-linear-gradient';
import { useEffect, useRef, useState } from 'react';
import { Modal, Pressable, ScrollView, StyleSheet } from 'react-native';
import Animated, { FadeIn } from 'react-native-reanimated';

import { useTranslation } from '@/i18n/translator';
import { ConfettiAnimation } from '@/ui/ConfettiAnimation';
import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';

import { INITIAL_GEMS } from '../constants';

/** The confetti has its moment before the game begins. */
const CONFETTI_MS = 1200;

interface FreeGemsPopupProps {
  visible: boolean;
  onDismiss: () => void;
}

/** The welcome gift. The back key claims it too. */
export function FreeGemsPopup({ visible, onDismiss }: FreeGemsPopupProps) {
  const { theme } = useTheme();
  const [isClaimed, setIsClaimed] = useState(false);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(timer.current), []);
  if (!visible && isClaimed) setIsClaimed(false);

  const handleStartSwiping = () => {
    if (isClaimed) return;
    setIsClaimed(true);
    timer.current = setTimeout(onDismiss, CONFETTI_MS);
  };

  return (
    <Modal
      visible={visible}
      onRequestClose={handleStartSwiping}
      transparent
      animationType="none"
      statusBarTranslucent
      navigationBarTranslucent
    >
      <Animated.View
        entering={FadeIn.duration(300)}
        style={[
          styles.backdrop,
          { backgroundColor: `rgba(0, 0, 0, ${theme === 'dark' ? 0.85 : 0.7})` },
        ]}
      >
        <GiftCard onClaim={handleStartSwiping} />
        {isClaimed && <ConfettiAnimation count={60} />}
      </Animated.View>
    </Modal>
  );
}

function GiftCard({ onClaim }: { onClaim: () => void }) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  return (
    <ScrollView
      style={[styles.card, { backgroundColor: colors.surface }]}
      contentContainerStyle={styles.content}
    >
      <Text style={styles.gem}>💎</Text>
      <Text style={[styles.title, { color: colors.text.primary }]} accessibilityRole="header">
        {t('onboarding.welcomeGift')}
      </Text>
      <Text
        style={[styles.amount, { color: colors.primary }]}
        numberOfLines={1}
        adjustsFontSizeToFit
      >
        {t('onboarding.gemsCount', { count: INITIAL_GEMS })}
      </Text>
      <Text style={[styles.message, { color: colors.text.secondary }]}>
        {t('onboarding.freeGemsMessage')}
      </Text>
      <Text style={[styles.hint, { color: colors.primary }]}>{t('onboarding.dailyGemsHint')}</Text>
      <Pressable
        style={({ pressed }) => [styles.button, pressed && styles.pressed]}
        onPress={onClaim}
        accessibilityRole="button"
        accessibilityLabel="Claim My Gems - proceed to explore characters"
      >
        <LinearGradient
          colors={colors.buttonGradient}
          start={{ x: 0, y: 0 }}
          end={{ x: 1, y: 1 }}
          style={styles.face}
        >
          <Text style={styles.buttonLabel}>{t('onboarding.claimMyGems')}</Text>
        </LinearGradient>
      </Pressable>
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  backdrop: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: SPACING.xl },
  card: {
    flexGrow: 0,
    width: '100%',
    maxWidth: 320,
    borderRadius: BORDER_RADIUS.xxl,
    boxShadow: '0 12px 32px rgba(0, 0, 0, 0.3)',
  },
  content: { alignItems: 'center', padding: SPACING.xl },
  gem: { fontSize: 64, lineHeight: 80 },
  title: {
    marginTop: SPACING.sm,
    fontFamily: 'Fraunces-SemiBold',
    fontSize: 24,
    textAlign: 'center',
  },
  amount: { marginVertical: SPACING.sm, fontFamily: 'DMSans-Bold', fontSize: 48 },
  message: {
    fontFamily: 'DMSans-Regular',
    fontSize: 16,
    lineHeight: 22,
    textAlign: 'center',
  },
  hint: {
    marginTop: SPACING.md,
    marginBottom: SPACING.xl,
    fontFamily: 'DMSans-Medium',
    fontSize: 14,
    lineHeight: 20,
    textAlign: 'center',
  },
  button: { alignSelf: 'stretch' },
  pressed: { opacity: 0.9 },
  face: { alignItems: 'center', paddingVertical: 14, borderRadius: BORDER_RADIUS.xxl },
  buttonLabel: { color: '#FFFFFF', fontFamily: 'DMSans-Bold', fontSize: 16 },
});
