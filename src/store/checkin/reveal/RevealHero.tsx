import Ionicons from '@expo/vector-icons/Ionicons';
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated from 'react-native-reanimated';

import { BORDER_RADIUS } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

import type { CheckInBoxSize, CheckInItem, CheckInReward, CheckInRewardKind } from '../../types';
import { CHECK_IN_ITEM_IONICONS, GIFT_BOX_ICON, itemAccentColor } from '../labels';

import { RESTING_GLOW, useRevealHeroAnimation } from './heroMotion';
import { RevealRays } from './RevealRays';
import { isClosedPhase, type RevealPhase } from './RevealSequence';
import { useGemCountUp } from './useGemCountUp';

const SIZE = 200;
const ICON_SIZE = 72;
const BOX_SIZES = { small: 72, medium: 88, large: 104 };

interface Props {
  kind: CheckInRewardKind;
  boxSize?: CheckInBoxSize;
  phase: RevealPhase;
  shakeBurst: number;
  reward: CheckInReward | null;
  winner: CheckInItem | null;
  reducedMotion: boolean;
}

export const RevealHero = memo(function RevealHero(props: Props) {
  const { kind, phase, shakeBurst, reward, winner, reducedMotion } = props;
  const { colors } = useTheme();
  const { bobStyle, boxStyle, glowStyle, popStyle } = useRevealHeroAnimation(
    phase,
    shakeBurst,
    reducedMotion,
  );
  const { legendary } = colors.rarity;
  const isLanded = phase === 'landed';
  const prize = kind === 'box' ? winner?.item_key : 'gems';
  const icon = prize && CHECK_IN_ITEM_IONICONS[prize];

  return (
    <View style={styles.hero} testID={`reveal-hero-${phase}`}>
      {(phase === 'burst' || isLanded) && (
        <RevealRays colour={legendary.border} size={SIZE} spinning={isLanded && !reducedMotion} />
      )}
      {(isClosedPhase(phase) || phase === 'burst') && (
        <>
          <Animated.View
            style={[styles.glow, { backgroundColor: legendary.glow }, RESTING_GLOW, glowStyle]}
          />
          <Animated.View style={bobStyle}>
            <Animated.View style={boxStyle}>
              <ClosedBox {...props} />
            </Animated.View>
          </Animated.View>
        </>
      )}
      {phase === 'reel' && (
        <Ionicons
          name="help"
          size={ICON_SIZE}
          color={colors.text.tertiary}
          testID="reveal-hero-mystery"
        />
      )}
      {(phase === 'counting' || isLanded) && icon && (
        // Counted gems pop a second time when they land.
        <Animated.View key={phase} style={[styles.result, popStyle]} testID="reveal-hero-result">
          <Ionicons name={icon} size={ICON_SIZE} color={itemAccentColor(colors, prize)} />
          {kind !== 'box' && <GemCount phase={phase} reward={reward} />}
        </Animated.View>
      )}
    </View>
  );
});

function ClosedBox({ kind, boxSize = 'small' }: Props) {
  const { colors } = useTheme();
  const color = colors.swipe.superLike;
  return kind === 'box' ? (
    <Text allowFontScaling={false} style={{ fontSize: BOX_SIZES[boxSize], color }}>
      {GIFT_BOX_ICON}
    </Text>
  ) : (
    <View style={styles.pile}>
      <Ionicons name="diamond" size={40} color={color} />
      <Ionicons name="diamond" size={64} color={color} style={styles.topGem} />
      <Ionicons name="diamond" size={40} color={color} />
    </View>
  );
}

function GemCount({ phase, reward }: Pick<Props, 'phase' | 'reward'>) {
  const { colors } = useTheme();
  const gemCount = useGemCountUp(phase, reward);
  return (
    <Text style={[styles.count, { color: colors.text.primary }]} testID="reveal-gem-count">
      +{gemCount}
    </Text>
  );
}

const styles = StyleSheet.create({
  // On a short screen it gives up room, so that the button below stays in reach.
  hero: {
    width: SIZE,
    height: SIZE,
    flexShrink: 1,
    alignItems: 'center',
    justifyContent: 'center',
  },
  glow: { position: 'absolute', width: 150, height: 150, borderRadius: BORDER_RADIUS.round },
  pile: { flexDirection: 'row', alignItems: 'flex-end' },
  topGem: { marginHorizontal: -10, marginBottom: 12 },
  result: { alignItems: 'center' },
  count: { ...TYPOGRAPHY.figure, fontVariant: ['tabular-nums'] },
});
