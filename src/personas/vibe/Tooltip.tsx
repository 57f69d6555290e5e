import { useCallback, useEffect, useEffectEvent, useState } from 'react';
import { Pressable, StyleSheet } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';

import { useTranslation } from '@/i18n/translator';
import { OVERLAY_COLORS } from '@/ui/colors';
import { Modal } from '@/ui/Modal';
import { ModalToastLayer } from '@/ui/ToastLayer';

import { TraitCard, type TraitCardProps } from './TraitCard';

interface Props extends TraitCardProps {
  /** Called once it has faded out. */
  onDismiss: () => void;
  testID?: string;
}

const FADE_IN_MS = 200;
const STAY_MS = 3000;
const FADE_OUT_MS = 150;

/** A trait's card that goes by itself after a moment, or at a tap. */
export function Tooltip({ onDismiss, testID, ...card }: Props) {
  const { t } = useTranslation();
  const [isLeaving, setLeaving] = useState(false);
  const leave = useCallback(() => setLeaving(true), []);
  const dismiss = useEffectEvent(onDismiss);
  const opacity = useSharedValue(0);
  const fade = useAnimatedStyle(() => ({ opacity: opacity.get() }));

  useEffect(() => {
    opacity.set(withTiming(isLeaving ? 0 : 1, { duration: isLeaving ? FADE_OUT_MS : FADE_IN_MS }));
    const timer = isLeaving ? setTimeout(() => dismiss(), FADE_OUT_MS) : setTimeout(leave, STAY_MS);
    return () => clearTimeout(timer);
  }, [isLeaving, leave, opacity]);

  return (
    <Modal
      transparent
      statusBarTranslucent
      navigationBarTranslucent
      onRequestClose={leave}
      aria-label={card.name}
      testID={testID}
    >
      <Pressable
        style={styles.backdrop}
        onPress={leave}
        accessibilityRole="button"
        accessibilityHint={t('common.dismiss')}
        testID={testID && `${testID}-overlay`}
      >
        <Animated.View style={fade}>
          <TraitCard {...card} style={styles.card} />
        </Animated.View>
      </Pressable>
      <ModalToastLayer isOpen={!isLeaving} />
    </Modal>
  );
}

const styles = StyleSheet.create({
  backdrop: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: OVERLAY_COLORS.backgroundLight,
  },
  card: { minWidth: 200, maxWidth: 280, boxShadow: '0 8px 24px rgba(0, 0, 0, 0.25)' },
});
