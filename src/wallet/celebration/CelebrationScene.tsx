import { useEffect, useRef, useState, type ReactNode } from 'react';
import {
  ScrollView,
  StyleSheet,
  useWindowDimensions,
  View,
  type LayoutChangeEvent,
  type StyleProp,
  type ViewStyle,
} from 'react-native';
import Animated from 'react-native-reanimated';
import { SafeAreaView, useSafeAreaInsets } from 'react-native-safe-area-context';

import { SPACING } from '@/ui/scales';
import { useIsOnItsSide } from '@/ui/useIsOnItsSide';

import type { LevelUpData } from '../types';

import { ANIMATION_DELAYS } from './animationConstants';
import { CelebrationBackground } from './CelebrationBackground';
import { CharacterHero } from './CharacterHero';
import { ClaimButton } from './ClaimButton';
import { DaysKnown } from './DaysKnown';
import { LevelUpText } from './LevelUpText';
import { RewardsSection } from './RewardsSection';
import { usableThemeColor } from './themeColors';
import { useDismissal } from './useDismissal';

const FULL_HERO_SIZE = 320;
const MIN_HERO_SCALE = 0.4;
/** Of the width, for the hero beside the texts. */
const SIDE = 0.4;
/** Between the system's bars. In less, under large letters, the hero would push the button out. */
const MIN_HEIGHT_WITH_HERO = 440;

export interface CelebrationSceneProps {
  isVisible: boolean;
  levelUpData: LevelUpData;
  avatarUrl: string;
  themeColor: string;
  matchCreatedAt: string | Date;
  /** The player has claimed, and the screen has faded. */
  onClaim: () => void;
}

export function CelebrationScene({
  isVisible,
  levelUpData,
  avatarUrl,
  themeColor,
  matchCreatedAt,
  onClaim,
}: CelebrationSceneProps) {
  const { style, dismiss, isDismissed } = useDismissal(levelUpData, isVisible, onClaim);
  const color = usableThemeColor(themeColor);
  const { width, height } = useWindowDimensions();
  const { top, bottom } = useSafeAreaInsets();
  const isOnItsSide = useIsOnItsSide();
  // In numbers: Android would measure a percentage inside the padding, and a browser outside.
  const side = width * SIDE;
  const hasHeroAbove = !isOnItsSide && height - top - bottom >= MIN_HEIGHT_WITH_HERO;
  const gems = levelUpData.rewards?.gems_earned ?? 0;
  const rewards = useRef<ScrollView>(null);
  useEffect(() => rewards.current?.scrollTo({ y: 0, animated: false }), [levelUpData]);

  return (
    <Animated.View style={[styles.fill, style]} testID="level-up-scene">
      <CelebrationBackground themeColor={color}>
        <SafeAreaView style={styles.fill} edges={['top', 'bottom']}>
          <View
            style={[
              styles.column,
              !hasHeroAbove && styles.low,
              isOnItsSide && { paddingStart: side },
            ]}
          >
            <LevelUpText level={levelUpData.new_level} />
            {(hasHeroAbove || isOnItsSide) && (
              <HeroPlace style={isOnItsSide && [styles.side, { width: side }]}>
                <CharacterHero avatarUrl={avatarUrl} themeColor={color} />
              </HeroPlace>
            )}
            <DaysKnown
              matchCreatedAt={matchCreatedAt}
              animationDelay={ANIMATION_DELAYS.DAYS_KNOWN}
            />
            <ScrollView
              ref={rewards}
              style={styles.rewards}
              showsVerticalScrollIndicator={false}
              fadingEdgeLength={SPACING.xxl}
              testID="level-up-rewards-scroll"
            >
              <RewardsSection
                gemsEarned={gems}
                unlockedLorebook={levelUpData.unlocked_lorebook ?? []}
                animationDelay={ANIMATION_DELAYS.REWARDS}
              />
            </ScrollView>
            <View style={styles.bottom}>
              <ClaimButton
                gemsAmount={gems}
                onClaim={dismiss}
                // A tap during the fade would claim the next celebration before anybody saw it.
                disabled={isDismissed}
                animationDelay={ANIMATION_DELAYS.CLAIM_BUTTON}
              />
            </View>
          </View>
        </SafeAreaView>
      </CelebrationBackground>
    </Animated.View>
  );
}

/** Takes the height that the texts leave, and shrinks the hero to it. */
function HeroPlace({ style, children }: { style: StyleProp<ViewStyle>; children: ReactNode }) {
  const [scale, setScale] = useState(1);
  const fit = ({ nativeEvent: { layout } }: LayoutChangeEvent) => {
    const room = Math.min(layout.width, layout.height);
    setScale(Math.max(MIN_HERO_SCALE, Math.min(1, room / FULL_HERO_SIZE)));
  };
  return (
    <View style={[styles.centre, style]} onLayout={fit}>
      <View style={{ transform: [{ scale }] }} testID="level-up-hero-scale">
        {children}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  column: { flex: 1, alignItems: 'center', paddingVertical: SPACING.lg },
  centre: {
    flex: 1,
    // On a short screen the rewards give way and scroll, or the portrait would lie under the texts.
    minHeight: FULL_HERO_SIZE * MIN_HERO_SCALE,
    alignSelf: 'stretch',
    alignItems: 'center',
    justifyContent: 'center',
    pointerEvents: 'none',
  },
  side: { position: 'absolute', top: 0, bottom: 0, start: 0 },
  low: { justifyContent: 'center', paddingVertical: 0 },
  rewards: { alignSelf: 'stretch', flexGrow: 0, flexShrink: 1, maxHeight: '45%' },
  bottom: { paddingVertical: SPACING.lg },
});
