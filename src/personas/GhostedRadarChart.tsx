/*
 * Draws a dashed, empty radar with a question mark on each corner whose trait is still being
 * calculated, and an emoji button beyond every corner. A tap goes to `choose`, which tells the
 * caller and, unless that is disabled, selects the trait; the selection then highlights the button
 * and opens the tooltip below. Marks and buttons both go through PERSONALITY_TRAITS in order and
 * use its index as the axis, which keeps each emoji by its own corner.
 */
import { useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import Svg, { Polygon, Text as SvgText } from 'react-native-svg';

import { LeftToRight } from '@/ui/layoutDirection';
import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

import { PERSONALITY_TRAITS, type Trait, type TraitScores } from './traits';
import type { TraitKey, TraitScore } from './types';
import { inEnglish } from './vibe/explain';
import { boxAround, outline, pointOn, ring } from './vibe/geometry';
import { Spokes } from './vibe/Spokes';
import { Tooltip } from './vibe/Tooltip';

interface Props {
  traits: TraitScores;
  /**
   * The side of the square. It has to be more than 60, or no radius is left for the radar.
   */
  size?: number;
  /**
   * Called on every tap, with or without the internal tooltip. The second argument is undefined
   * for a trait that has no entry in `traits`.
   */
  onTraitPress?: (key: TraitKey, trait?: TraitScore) => void;
  /**
   * Nothing is selected then, so the highlight of the tapped emoji is gone along with the tooltip.
   */
  disableInternalTooltip?: boolean;
  testID?: string;
}

/** Stands in for the radar while the server can't score every trait yet. It never draws values. */
export function GhostedRadarChart({
  traits,
  size = 180,
  onTraitPress,
  disableInternalTooltip = false,
  testID,
}: Props) {
  const { colors } = useTheme();
  // Holds the entry of PERSONALITY_TRAITS itself, since the highlight compares by identity. The
  // score is looked up while drawing, so an open tooltip follows new `traits`.
  const [selected, setSelected] = useState<Trait | null>(null);
  // Leaves 30 on each side for the emojis. At the default 180 the radius is 60 and the emojis are
  // placed at 60 + 28 = 88, just short of the 90 from the centre to the edge.
  const radius = (size - 60) / 2;
  const ink = colors.text.tertiary;

  // With `||` an empty display name falls back to the English label too, where `??` would keep it.
  const nameOf = ({ key, label }: Trait) => traits[key]?.display_name || inEnglish(label);
  // A trait the server hasn't sent counts as unknown, so with empty `traits` every corner has its
  // question mark.
  const isUnknown = ({ key }: Trait) => traits[key]?.is_calculating ?? true;
  const choose = (trait: Trait) => {
    onTraitPress?.(trait.key, traits[trait.key]);
    if (!disableInternalTooltip) setSelected(trait);
  };

  // The drawing is hidden from screen readers, and the buttons carry the trait names instead. An
  // SVG text's y is its baseline, so the question mark is moved down by 4 to sit nearer the middle
  // of its corner. The emojis don't scale with the system's font size, because their boxes have a
  // fixed one.
  return (
    <View style={styles.chart} testID={testID}>
      <LeftToRight style={{ width: size, height: size }}>
        <Svg width={size} height={size} aria-hidden>
          <Polygon
            points={outline(ring(size, radius))}
            fill="none"
            stroke={ink}
            strokeWidth={2}
            strokeDasharray="6 4"
            opacity={0.3}
          />
          <Spokes size={size} radius={radius} stroke={ink} strokeDasharray="4 4" opacity={0.2} />
          {PERSONALITY_TRAITS.map((trait, axis) => {
            const { x, y } = pointOn(size, axis, radius);
            return (
              isUnknown(trait) && (
                <SvgText
                  key={trait.key}
                  x={x}
                  y={y + 4}
                  textAnchor="middle"
                  fontFamily="DMSans-SemiBold"
                  fontSize={16}
                  fill={ink}
                  opacity={0.5}
                  testID={`radar-unknown-${trait.key}`}
                >
                  ?
                </SvgText>
              )
            );
          })}
        </Svg>
        {PERSONALITY_TRAITS.map((trait, axis) => (
          <Pressable
            key={trait.key}
            onPress={() => choose(trait)}
            style={({ pressed }) => [
              boxAround(pointOn(size, axis, radius + 28), 28),
              styles.target,
              trait === selected && { backgroundColor: colors.surface },
              pressed && styles.pressed,
            ]}
            hitSlop={SPACING.sm}
            accessibilityRole="button"
            accessibilityLabel={nameOf(trait)}
          >
            <Text
              style={trait === selected ? styles.selected : styles.emoji}
              allowFontScaling={false}
            >
              {trait.emoji}
            </Text>
          </Pressable>
        ))}
      </LeftToRight>
      <Text style={[styles.hint, { color: colors.text.secondary }]}>
        {"Tap any trait to learn what we're measuring"}
      </Text>
      {selected && (
        <Tooltip
          emoji={selected.emoji}
          name={nameOf(selected)}
          message={
            isUnknown(selected)
              ? inEnglish('persona.stillCalculating')
              : `Value: ${traits[selected.key]?.value}`
          }
          onDismiss={() => setSelected(null)}
        />
      )}
    </View>
  );
}

/**
 * `selected` takes the place of `emoji` and isn't added to it: the chosen one grows from 20 to 22
 * and, with no opacity set, is drawn at full strength.
 */
const styles = StyleSheet.create({
  // The top and bottom emojis stand half outside the square.
  chart: { alignItems: 'center', gap: SPACING.xl, paddingTop: SPACING.md },
  target: { borderRadius: BORDER_RADIUS.round },
  pressed: { opacity: 0.7 },
  emoji: { fontSize: 20, opacity: 0.6 },
  selected: { fontSize: 22 },
  hint: { ...TYPOGRAPHY.caption, textAlign: 'center' },
});
