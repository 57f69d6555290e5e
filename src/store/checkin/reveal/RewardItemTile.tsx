import Ionicons from '@expo/vector-icons/Ionicons';
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { css, useReducedMotion } from 'react-native-reanimated';

import { useTranslation } from '@/i18n/translator';
import { SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';

import type { CheckInItem } from '../../types';
import { IN_OUT_QUAD, spring } from '../curves';
import { CHECK_IN_ITEM_IONICONS, itemAccentColor, itemLabel } from '../labels';
import { usePanelColors } from '../usePanelColors';

export type RewardTileState = 'silhouette' | 'highlighted' | 'spotlit' | 'dimmed' | 'revealed';

interface Props {
  item: CheckInItem;
  state: RewardTileState;
  testID: string;
}

export const RewardItemTile = memo(function RewardItemTile({ item, state, testID }: Props) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const { line, panel } = usePanelColors();
  const isStill = useReducedMotion();

  const { legendary } = colors.rarity;
  const isSpotlit = state === 'spotlit';
  const isSecret = state === 'silhouette' || state === 'highlighted';
  const borderColor = isSpotlit || state === 'highlighted' ? legendary.border : 'transparent';
  return (
    <Animated.View style={[styles.cell, poses[state], !isStill && moves[state]]} testID={testID}>
      <View
        style={[
          styles.frame,
          { backgroundColor: panel, borderColor },
          isSpotlit && { boxShadow: `0 0 12px ${legendary.glow}` },
        ]}
      >
        <Ionicons
          aria-hidden
          name={CHECK_IN_ITEM_IONICONS[item.item_key]}
          size={30}
          color={isSecret ? colors.text.tertiary : itemAccentColor(colors, item.item_key)}
          style={isSecret && styles.shadowy}
        />
        {isSecret ? (
          <View style={[styles.placeholder, { backgroundColor: line }]} />
        ) : (
          <Text
            numberOfLines={2}
            adjustsFontSizeToFit
            minimumFontScale={0.75}
            style={[styles.label, { color: colors.text.primary }]}
          >
            {itemLabel(t, item)}
          </Text>
        )}
      </View>
    </Animated.View>
  );
});

const poses = StyleSheet.create({
  revealed: { transform: [{ scale: 1 }] },
  silhouette: { transform: [{ scale: 1 }] },
  highlighted: { transform: [{ scale: 1.08 }] },
  spotlit: { transform: [{ scale: 1.25 }], zIndex: 1 },
  dimmed: { transform: [{ scale: 1 }], opacity: 0.3 },
});

const STEP = {
  transitionProperty: 'transform',
  transitionDuration: 80,
  transitionTimingFunction: IN_OUT_QUAD,
} as const;

// The last two aren't transitions, since after a skip a tile is first drawn in one of them.
const moves = css.create({
  revealed: STEP,
  silhouette: STEP,
  highlighted: STEP,
  spotlit: {
    animationName: { from: { transform: [{ scale: 1 }] } },
    ...spring({ damping: 8, stiffness: 140 }),
  },
  dimmed: {
    ...STEP,
    animationName: { from: { opacity: 1 } },
    animationDuration: 250,
    animationTimingFunction: IN_OUT_QUAD,
  },
});

const styles = StyleSheet.create({
  cell: { width: '32%', padding: SPACING.xs },
  frame: {
    flexGrow: 1,
    minHeight: 92,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    padding: SPACING.xs,
    borderWidth: 2,
    borderRadius: 14,
  },
  shadowy: { opacity: 0.55 },
  placeholder: { width: '60%', height: 8, borderRadius: 4 },
  label: { fontFamily: 'DMSans-SemiBold', fontSize: 12, lineHeight: 15, textAlign: 'center' },
});
