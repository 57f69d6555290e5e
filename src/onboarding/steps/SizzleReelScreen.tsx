import { useIsFocused, useNavigation } from '@react-navigation/native';
import { useEffect, useEffectEvent, useMemo, useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';
import Animated, { cubicBezier, useReducedMotion } from 'react-native-reanimated';

import { takeBack } from '@/core/backButton';
import { useTranslation } from '@/i18n/translator';
import { GradientButton } from '@/ui/GradientButton';
import { SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';

import { BACK_BUTTON_SIZE, BackButton } from '../frame/BackButton';
import { OnboardingScreenWrapper } from '../frame/OnboardingScreenWrapper';
import { useOnboarding } from '../OnboardingProvider';
import { SCENE_FILMS, type ReelCategory } from '../videos/films';
import { getLocalizedSceneUri } from '../videos/remoteVideos';
import { useVideoSources } from '../videos/useVideoSources';
import { VideoBox } from '../videos/VideoBox';
import { VideoPlayer, type PlayerCallbacks } from '../videos/VideoPlayer';

import { ReelDots } from './ReelDots';
import type { OnboardingNavigation } from './routes';
import { useReel } from './useReel';
import { useStepContinue } from './useStepContinue';

const HEADLINE_KEYS = [
  'onboarding.sizzleHeadline1',
  'onboarding.sizzleHeadline2',
  'onboarding.sizzleHeadline3',
] as const;

/** Of the width. */
const SIZZLE_SWIPE_THRESHOLD = 0.2;
/** A touch is a drag once it has gone this far across. */
const DRAG_START = 10;

export function SizzleReelScreen() {
  const { t, i18n } = useTranslation();
  const { colors } = useTheme();
  const navigation = useNavigation<OnboardingNavigation>();
  const continueWith = useStepContinue('sizzle_reel', 'Name');
  const category = useReelCategory();
  const isStill = useReducedMotion();

  const { language } = i18n;
  const videos = useMemo(
    () =>
      SCENE_FILMS[category].map(({ video }, index) => ({
        name: `scene ${index}`,
        asset: video,
        remoteUri: getLocalizedSceneUri(language, category, index),
      })),
    [language, category],
  );
  const { sources, isWaiting, playerCallbacks } = useVideoSources(videos, '[SizzleReelScreen]');
  const { scene, showCTA, advance, stepBack, jumpTo } = useReel(isWaiting);

  const isFocused = useIsFocused();
  const goBack = useEffectEvent(() => void stepBack());
  useEffect(() => (isFocused ? takeBack(() => goBack()) : undefined), [isFocused]);

  const threshold = SIZZLE_SWIPE_THRESHOLD * useWindowDimensions().width;
  const drag = Gesture.Pan()
    .runOnJS(true)
    .activeOffsetX([-DRAG_START, DRAG_START])
    .onEnd(({ translationX, translationY }, isReleased) => {
      // Judged at its end: a thumb's arc may well begin up or down.
      if (!isReleased || Math.abs(translationX) <= Math.abs(translationY)) return;
      if (translationX < -threshold) void advance();
      if (translationX > threshold) void stepBack();
    });

  const headlineKey = showCTA ? 'onboarding.sizzleCtaHeadline' : HEADLINE_KEYS[scene];
  return (
    <OnboardingScreenWrapper>
      <View style={styles.header}>
        <BackButton
          onPress={() => navigation.popTo('Preferences')}
          testID="sizzle-reel-back-button"
        />
        <Animated.View key={headlineKey} style={[styles.headline, !isStill && riseIn(200)]}>
          <Text
            style={[styles.headlineText, { color: colors.text.primary }]}
            numberOfLines={1}
            adjustsFontSizeToFit
            accessibilityRole="header"
          >
            {headlineKey && t(headlineKey)}
          </Text>
        </Animated.View>
        <View style={styles.slot} />
      </View>

      <GestureDetector gesture={drag}>
        <View style={styles.reel}>
          <VideoBox
            poster={SCENE_FILMS[category][scene]?.poster}
            player={
              <AndroidScenePlayer
                showCTA={showCTA}
                source={sources[scene] ?? null}
                {...playerCallbacks}
              />
            }
          />
        </View>
      </GestureDetector>

      <ReelDots titles={HEADLINE_KEYS.map((key) => t(key))} current={scene} onPress={jumpTo} />

      <View style={styles.footer}>
        {showCTA && (
          <Animated.View style={!isStill && riseIn(300, 100)}>
            <GradientButton
              title={t('onboarding.sizzleCtaButton')}
              onPress={() => void continueWith({})}
              testID="sizzle-cta-button"
            />
          </Animated.View>
        )}
      </View>
    </OnboardingScreenWrapper>
  );
}

/** Who is in the reel. Somebody open to everyone gets a surprise, and keeps it. */
function useReelCategory(): ReelCategory {
  const { interestedIn } = useOnboarding().data;
  const [surprise] = useState<ReelCategory>(() => (Math.random() < 0.5 ? 'men' : 'women'));
  return interestedIn === 'men' || interestedIn === 'women' ? interestedIn : surprise;
}

interface AndroidScenePlayerProps extends PlayerCallbacks {
  showCTA: boolean;
  source: string | null;
}

/** The last scene stands still behind the call to action. */
function AndroidScenePlayer({ showCTA, ...props }: AndroidScenePlayerProps) {
  return <VideoPlayer {...props} loop={false} isPlaying={!showCTA} />;
}

const EASE_OUT = cubicBezier(0.215, 0.61, 0.355, 1);

const riseIn = (duration: number, delay = 0) => ({
  animationName: { from: { opacity: 0, transform: [{ translateY: 12 }] } },
  animationDuration: duration,
  animationDelay: delay,
  animationFillMode: 'backwards' as const,
  animationTimingFunction: EASE_OUT,
});

const styles = StyleSheet.create({
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    paddingTop: SPACING.lg,
    paddingBottom: SPACING.sm,
    paddingHorizontal: SPACING.lg,
  },
  headline: { flex: 1 },
  headlineText: { fontFamily: 'DMSans-Bold', fontSize: 22, textAlign: 'center' },
  slot: { width: BACK_BUTTON_SIZE },
  reel: { flex: 1 },
  footer: {
    // Room for the button at any font size: the video keeps its place when it comes.
    minHeight: 56 + SPACING.xs + SPACING.lg,
    justifyContent: 'center',
    paddingHorizontal: SPACING.xl,
    paddingTop: SPACING.xs,
    paddingBottom: SPACING.lg,
  },
});
