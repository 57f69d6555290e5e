import Ionicons from '@expo/vector-icons/Ionicons';
import { memo, useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, {
  useAnimatedStyle,
  useSharedValue,
  withSpring,
  withTiming,
} from 'react-native-reanimated';

import { useTranslation } from '@/i18n/translator';
import { SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';

import type { CheckInItem } from '../../types';
import { CHECK_IN_ITEM_IONICONS, itemAccentColor, itemLabel } from '../labels';
import { usePanelColors } from '../usePanelColors';

export type RewardTileState = 'silhouette' | 'highlighted' | 'spotlit' | 'dimmed';

const SPOTLIGHT = { mass: 1, damping: 8, stiffness: 140 };

interface Props {
  item: CheckInItem;
  state: RewardTileState;
  testID: string;
}

export const RewardItemTile = memo(function RewardItemTile({ item, state, testID }: Props) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const { line, panel } = usePanelColors();
  const scale = useSharedValue(1);
  const opacity = useSharedValue(1);
  useEffect(() => {
    const size = state === 'highlighted' ? 1.08 : 1;
    scale.set(
      state === 'spotlit' ? withSpring(1.25, SPOTLIGHT) : withTiming(size, { duration: 80 }),
    );
    opacity.set(withTiming(state === 'dimmed' ? 0.3 : 1, { duration: 250 }));
  }, [state, scale, opacity]);
  const motion = useAnimatedStyle(() => ({
    opacity: opacity.get(),
    transform: [{ scale: scale.get() }],
  }));

  const { legendary } = colors.rarity;
  const isSpotlit = state === 'spotlit';
  const isSecret = state === 'silhouette' || state === 'highlighted';
  const borderColor = isSpotlit || state === 'highlighted' ? legendary.border : 'transparent';
  return (
    <Animated.View style={[styles.cell, isSpotlit && styles.inFront, motion]} testID={testID}>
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

const styles = StyleSheet.create({
  cell: { width: '32%', padding: SPACING.xs },
  inFront: { zIndex: 1 },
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
