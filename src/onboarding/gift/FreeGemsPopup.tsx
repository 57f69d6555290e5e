import { useEffect, useRef, useState } from 'react';
import { StyleSheet } from 'react-native';

import { useTranslation } from '@/i18n/translator';
import { ConfettiAnimation } from '@/ui/ConfettiAnimation';
import { GradientButton } from '@/ui/GradientButton';
import { PromptBody } from '@/ui/PromptBody';
import { PromptModal } from '@/ui/PromptModal';
import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

import { INITIAL_GEMS } from '../constants';

/** The confetti has its moment before the game begins. */
const CONFETTI_MS = 1200;

interface FreeGemsPopupProps {
  visible: boolean;
  onDismiss: () => void;
}

/** The welcome gift. The back key claims it too. */
export function FreeGemsPopup({ visible, onDismiss }: FreeGemsPopupProps) {
  const { t } = useTranslation();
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
    <PromptModal
      visible={visible}
      name={t('onboarding.welcomeGift')}
      onBack={handleStartSwiping}
      backdrop={{ dim: theme === 'dark' ? 0.85 : 0.7 }}
      overlay={isClaimed && <ConfettiAnimation count={60} />}
      cardStyle={styles.card}
      testID="free-gems-popup"
    >
      <Gift />
      <GradientButton
        title={t('onboarding.claimMyGems')}
        onPress={handleStartSwiping}
        style={styles.button}
        accessibilityLabel="Claim My Gems - proceed to explore characters"
      />
    </PromptModal>
  );
}

function Gift() {
  const { t } = useTranslation();
  const { colors } = useTheme();
  return (
    <PromptBody>
      <Text style={styles.gem}>💎</Text>
      <Text
        style={[styles.title, { color: colors.text.primary }]}
        accessibilityRole="header"
        numberOfLines={1}
        adjustsFontSizeToFit
      >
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
    </PromptBody>
  );
}

const styles = StyleSheet.create({
  card: { maxWidth: 320, borderWidth: 0, borderRadius: BORDER_RADIUS.xxl },
  gem: { fontSize: 64, lineHeight: 80 },
  title: { ...TYPOGRAPHY.headline, marginTop: SPACING.sm, textAlign: 'center' },
  amount: { marginVertical: SPACING.sm, fontFamily: 'DMSans-Bold', fontSize: 48 },
  message: { ...TYPOGRAPHY.lead, textAlign: 'center' },
  hint: { ...TYPOGRAPHY.label, marginTop: SPACING.md, textAlign: 'center' },
  button: { alignSelf: 'stretch', marginTop: SPACING.xl },
});
