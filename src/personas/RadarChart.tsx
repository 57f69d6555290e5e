import { useEffect } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import Svg, { Circle, Polygon } from 'react-native-svg';

import { useTranslation } from '@/i18n/translator';
import { COLORS } from '@/ui/colors';
import { LeftToRight } from '@/ui/layoutDirection';
import { Text } from '@/ui/Text';

import { PERSONALITY_TRAITS, type Trait } from './traits';
import type { DatingPersonaState, TraitKey } from './types';
import { boxAround, outline, pointOn, ring, type Point } from './vibe/geometry';
import { Spokes } from './vibe/Spokes';

type Values = DatingPersonaState['traits'];

interface Props {
  traits: Values;
  size?: number;
  /** The values grow out of the centre as the chart appears. */
  animated?: boolean;
  onTraitPress?: (key: TraitKey, trait: Values[TraitKey]) => void;
  highlightedTrait?: TraitKey | null;
  iconOnly?: boolean;
}

const RINGS = [0.2, 0.4, 0.6, 0.8, 1];
const GROW_MS = 800;
const GRID = { stroke: COLORS.text.tertiary, strokeWidth: 1, opacity: 0.4 };

/** Its labels reach beyond its square: the host leaves them room. */
export function RadarChart({
  traits,
  size = 280,
  animated = true,
  onTraitPress,
  highlightedTrait = null,
  iconOnly = false,
}: Props) {
  const radius = (size - 80) / 2;
  const corners = PERSONALITY_TRAITS.map((trait, axis) => {
    const value = traits[trait.key]?.value ?? 0;
    const isHighlighted = trait.key === highlightedTrait;
    return { trait, value, isHighlighted, ...pointOn(size, axis, (radius * value) / 100) };
  });

  const grown = useSharedValue(animated ? 0 : 1);
  useEffect(
    () => grown.set(animated ? withTiming(1, { duration: GROW_MS }) : 1),
    [animated, grown],
  );
  const growth = useAnimatedStyle(() => ({ transform: [{ scale: grown.get() }] }));

  return (
    <LeftToRight style={{ width: size, height: size }} testID="radar-chart">
      <Svg width={size} height={size}>
        {RINGS.map((share) => (
          <Polygon key={share} points={outline(ring(size, share * radius))} fill="none" {...GRID} />
        ))}
        <Spokes size={size} radius={radius} {...GRID} />
      </Svg>
      <Animated.View style={[StyleSheet.absoluteFill, growth]}>
        <Svg width={size} height={size}>
          <Polygon
            points={outline(corners)}
            fill={COLORS.primary}
            fillOpacity={0.3}
            stroke={COLORS.primary}
            strokeWidth={2}
          />
          {corners.map(({ trait, isHighlighted, x, y }) => (
            <Circle
              key={trait.key}
              cx={x}
              cy={y}
              r={isHighlighted ? 8 : 5}
              fill={isHighlighted ? COLORS.accent : COLORS.primary}
              stroke={COLORS.white}
              strokeWidth={2}
              testID={`radar-point-${trait.key}`}
            />
          ))}
        </Svg>
      </Animated.View>
      {corners.map(({ trait, value, isHighlighted }, axis) => (
        <AxisLabel
          key={trait.key}
          trait={trait}
          value={value}
          at={pointOn(size, axis, radius + (iconOnly ? 24 : 50))}
          iconOnly={iconOnly}
          isHighlighted={isHighlighted}
          onPress={onTraitPress && (() => onTraitPress(trait.key, traits[trait.key]))}
        />
      ))}
    </LeftToRight>
  );
}

interface AxisLabelProps {
  trait: Trait;
  value: number;
  at: Point;
  iconOnly: boolean;
  isHighlighted: boolean;
  onPress?: () => void;
}

function AxisLabel({ trait, value, at, iconOnly, isHighlighted, onPress }: AxisLabelProps) {
  const { t } = useTranslation();
  const spoken = `${t(trait.label)}, ${Math.round(value)}%`;
  const place = iconOnly ? boxAround(at, 24) : [styles.label, { start: at.x - 30, top: at.y - 15 }];
  const fontSize = (iconOnly ? 24 : 16) + (isHighlighted ? 2 : 0);
  const content = (
    <>
      <Text style={[styles.emoji, { fontSize }]} allowFontScaling={false}>
        {trait.emoji}
      </Text>
      {!iconOnly && (
        <Text style={[styles.name, isHighlighted && styles.highlighted]} allowFontScaling={false}>
          {t(trait.label)}
        </Text>
      )}
    </>
  );

  return onPress ? (
    <Pressable
      onPress={onPress}
      style={({ pressed }) => [place, pressed && styles.pressed]}
      hitSlop={10}
      accessibilityRole="button"
      accessibilityLabel={spoken}
      aria-expanded={isHighlighted}
    >
      {content}
    </Pressable>
  ) : (
    <View style={[place, styles.untouchable]} accessible role="img" aria-label={spoken}>
      {content}
    </View>
  );
}

const styles = StyleSheet.create({
  label: { position: 'absolute', width: 60, alignItems: 'center' },
  // An emoji is wider than its font size, and Android would cut it to its box.
  emoji: { width: 40, flexShrink: 0, textAlign: 'center' },
  name: {
    // Wider than its place, or a long word would break in the middle.
    width: 72,
    fontFamily: 'DMSans-Regular',
    fontSize: 10,
    textAlign: 'center',
    color: COLORS.text.tertiary,
  },
  highlighted: { fontFamily: 'DMSans-Medium', color: COLORS.white },
  pressed: { opacity: 0.7 },
  untouchable: { pointerEvents: 'none' },
});
