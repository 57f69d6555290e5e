import { LinearGradient } from 'expo-linear-gradient';
import { StatusBar } from 'expo-status-bar';
import { useEffect } from 'react';
import { Pressable, StyleSheet, useWindowDimensions, View } from 'react-native';
import Animated from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { modalCoordinator } from '@/core/modalCoordinator';
import { useIsInFront } from '@/core/useIsInFront';
import { useTranslation } from '@/i18n/translator';
import { secretMatches } from '@/notifications/secretMatches';
import { Button } from '@/ui/Button';
import { COLORS } from '@/ui/colors';
import { ConfettiAnimation } from '@/ui/ConfettiAnimation';
import { haptics } from '@/ui/haptics';
import { SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { toastManager } from '@/ui/toastManager';
import { TYPOGRAPHY } from '@/ui/typography';
import { useIsOnItsSide } from '@/ui/useIsOnItsSide';
import { useReducedMotionPreference } from '@/ui/useReducedMotionPreference';

import { GlowingPhoto, PHOTO_SIZE } from './match/GlowingPhoto';
import { playMatchSound } from './match/matchSound';
import { Sunburst } from './match/Sunburst';
import { useEntrance } from './match/useEntrance';
import type { NewMatch, SwipeResult } from './types';

const SKY = [COLORS.accent, COLORS.primary, '#2d1b7a'] as const;
const MARGIN = 20;
/** The texts, the buttons and the least space between them. The photo takes what is left. */
const HEIGHT_WITHOUT_PHOTO = 330;
/** Of the width, for the photo beside the texts on a phone on its side. */
const SIDE = 0.4;

interface MatchModalProps {
  matchData: SwipeResult;
  characterImageUrl?: string | null;
  onChatNow: () => void;
  onKeepSwiping: () => void;
  /** A tap beside the buttons. Without it, that is `onKeepSwiping`. */
  onDismiss?: () => void;
}

/** Celebrates a new match over its whole parent. Each match needs a new one: it plays as it mounts. */
export function MatchModal({ matchData: { match }, ...rest }: MatchModalProps) {
  return match ? <Celebration match={match} {...rest} /> : null;
}

function Celebration({
  match: { character_id: characterId, character_name: name },
  characterImageUrl,
  onChatNow,
  onKeepSwiping,
  onDismiss = onKeepSwiping,
}: Omit<MatchModalProps, 'matchData'> & { match: NewMatch }) {
  const { t } = useTranslation();
  const { width, height } = useWindowDimensions();
  const { top, bottom } = useSafeAreaInsets();
  const isCalm = useReducedMotionPreference();
  const { isEntering, fade, pop, rise } = useEntrance();
  const isBeside = useIsOnItsSide() && !!characterImageUrl;
  const photoWidth = isBeside ? width * SIDE : width;
  const photoHeight = height - top - bottom - (isBeside ? 0 : HEIGHT_WITHOUT_PHOTO);
  const size = Math.min(PHOTO_SIZE, photoWidth, photoHeight);
  const place = { top: (height - size) / 2, start: (photoWidth - size) / 2 };

  useEffect(() => {
    void haptics.notificationSuccess();
    void playMatchSound();
  }, []);

  const isInFront = useIsInFront();
  useEffect(() => {
    if (!isInFront) return undefined;
    const ends = [toastManager.hold(), modalCoordinator.occupy()];
    return () => ends.forEach((end) => end());
  }, [isInFront]);
  useEffect(() => secretMatches().conceal([characterId]), [characterId]);

  return (
    <View style={styles.modal} testID="match-modal">
      <StatusBar style="light" />
      <LinearGradient
        colors={SKY}
        start={{ x: 0, y: 0 }}
        end={{ x: 1, y: 1 }}
        style={StyleSheet.absoluteFill}
      />
      <Pressable
        style={StyleSheet.absoluteFill}
        onPress={onDismiss}
        accessibilityRole="button"
        accessibilityLabel="Dismiss"
        accessibilityHint="Tap to dismiss match notification"
        testID="match-modal-dismiss-backdrop"
      />
      <View
        style={[
          styles.column,
          { paddingTop: top + MARGIN, paddingBottom: bottom + MARGIN },
          isBeside && { paddingStart: photoWidth },
        ]}
      >
        <Animated.View style={[styles.line, pop]}>
          <Text
            style={[styles.text, styles.title]}
            numberOfLines={1}
            adjustsFontSizeToFit
            minimumFontScale={0.5}
            accessibilityRole="header"
            accessibilityLiveRegion="polite"
          >
            {t('matchModal.title')}
          </Text>
        </Animated.View>
        <View style={styles.underTitle} />
        {!!characterImageUrl && (
          <View style={[styles.photo, isBeside && [styles.beside, place]]}>
            <Sunburst around={size} turns={!isCalm} />
            <Animated.View style={pop}>
              <GlowingPhoto url={characterImageUrl} name={name} size={size} floats={!isCalm} />
            </Animated.View>
          </View>
        )}
        <Animated.View style={[styles.line, fade]}>
          <Text
            style={[styles.text, TYPOGRAPHY.figure]}
            numberOfLines={1}
            accessibilityLiveRegion="polite"
          >
            {name}
          </Text>
        </Animated.View>
        <View style={styles.underName} />
        <Animated.View style={[styles.buttons, rise]}>
          <Button
            variant="gradient"
            title={t('matchModal.chatNow')}
            onPress={onChatNow}
            pressedOpacity={0.8}
            style={styles.chat}
            textStyle={styles.chatTitle}
            accessibilityLabel="Chat now"
            accessibilityHint="Opens chat with your new match"
            testID="match-modal-chat-button"
          />
          <Button
            title={t('matchModal.keepSwiping')}
            onPress={onKeepSwiping}
            style={styles.keepSwiping}
            accessibilityLabel="Keep swiping"
            accessibilityHint="Closes match notification and continues swiping"
            testID="match-modal-keep-swiping-button"
          />
        </Animated.View>
      </View>
      {/* It comes unasked: a tap that was meant for the deck must not answer it. */}
      {isEntering && <View style={StyleSheet.absoluteFill} collapsable={false} />}
      {!isCalm && <ConfettiAnimation count={60} />}
    </View>
  );
}

const styles = StyleSheet.create({
  modal: { ...StyleSheet.absoluteFill, zIndex: 1, overflow: 'hidden' },
  column: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: MARGIN,
    pointerEvents: 'box-none',
  },
  line: { alignSelf: 'stretch', zIndex: 1, pointerEvents: 'none' },
  text: { textAlign: 'center', color: COLORS.white },
  title: {
    fontFamily: 'DMSans-Bold',
    fontSize: 48,
    fontWeight: '800',
    textShadowColor: 'rgba(0, 0, 0, 0.3)',
    textShadowOffset: { width: 0, height: 2 },
    textShadowRadius: 10,
  },
  underTitle: { height: 40, flexShrink: 1, pointerEvents: 'none' },
  photo: { pointerEvents: 'none' },
  beside: { position: 'absolute' },
  underName: { height: 60, flexShrink: 1, pointerEvents: 'none' },
  buttons: { width: '100%', maxWidth: 300, gap: SPACING.lg },
  chat: { minHeight: 56, boxShadow: '0 6px 20px rgba(20, 8, 70, 0.45)' },
  chatTitle: { fontFamily: 'DMSans-Bold', fontSize: 18, fontWeight: '700' },
  keepSwiping: { backgroundColor: 'transparent' },
});
