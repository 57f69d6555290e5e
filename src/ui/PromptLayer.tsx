import { useEffect, type ReactNode } from 'react';
import {
  StyleSheet,
  useWindowDimensions,
  View,
  type StyleProp,
  type ViewStyle,
} from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withSpring } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { AboveKeyboard } from './modal/AboveKeyboard';
import { Backdrop, type BackdropOptions } from './modal/Backdrop';
import { BORDER_RADIUS, SPACING } from './scales';
import { useTheme } from './ThemeProvider';

export interface PromptLayerProps {
  /** Not called for a tap just after the card has appeared. */
  onBackdropPress?: () => void;
  backdrop?: BackdropOptions;
  /** The card springs up to its size as it appears. */
  pops?: boolean;
  /** The card rises from below the screen as it appears. */
  slides?: boolean;
  cardStyle?: StyleProp<ViewStyle>;
  cardTestID?: string;
  children: ReactNode;
  /** The card and the backdrop add "-content" and "-backdrop" to it. */
  testID: string;
}

// React Native's spring of tension 65 and friction 11, in reanimated's terms.
const POP = { mass: 1, stiffness: 320.7, damping: 34 };

/** What a `PromptModal` shows, for laying over a modal that is on screen already. */
export function PromptLayer({
  onBackdropPress,
  backdrop,
  pops = false,
  slides = false,
  cardStyle,
  children,
  testID,
  cardTestID = `${testID}-content`,
}: PromptLayerProps) {
  const { colors } = useTheme();
  const { top, bottom } = useSafeAreaInsets();
  const scale = useSharedValue(pops ? 0.9 : 1);
  const { height } = useWindowDimensions();
  const drop = useSharedValue(slides ? height : 0);
  const entrance = useAnimatedStyle(() => ({
    transform: [{ translateY: drop.get() }, { scale: scale.get() }],
  }));
  useEffect(() => {
    if (pops) scale.set(withSpring(1, POP));
    if (slides) drop.set(withSpring(0, POP));
  }, [drop, pops, scale, slides]);

  return (
    <View style={StyleSheet.absoluteFill}>
      <Backdrop dim={0.6} testID={`${testID}-backdrop`} {...backdrop} onPress={onBackdropPress} />
      <AboveKeyboard>
        <View
          style={[
            styles.stage,
            { paddingTop: top + SPACING.xl, paddingBottom: bottom + SPACING.xl },
          ]}
        >
          <Animated.View
            style={[
              styles.card,
              { backgroundColor: colors.surface, borderColor: `${colors.text.secondary}30` },
              cardStyle,
              entrance,
            ]}
            testID={cardTestID}
          >
            {children}
          </Animated.View>
        </View>
      </AboveKeyboard>
    </View>
  );
}

const styles = StyleSheet.create({
  stage: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: SPACING.xl,
    pointerEvents: 'box-none',
  },
  card: {
    width: '100%',
    maxWidth: 360,
    maxHeight: '100%',
    alignItems: 'center',
    padding: SPACING.xl,
    borderWidth: 1,
    borderRadius: BORDER_RADIUS.lg,
    boxShadow: '0 12px 32px rgba(0, 0, 0, 0.3)',
  },
});
