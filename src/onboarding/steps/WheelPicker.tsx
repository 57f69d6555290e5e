import {
  useEffect,
  useEffectEvent,
  useLayoutEffect,
  useRef,
  useState,
  type ReactNode,
} from 'react';
import {
  Platform,
  Pressable,
  ScrollView,
  StyleSheet,
  View,
  type StyleProp,
  type ViewStyle,
} from 'react-native';

import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

const WHEEL_ITEM_HEIGHT = 44;
const WHEEL_HEIGHT = 5 * WHEEL_ITEM_HEIGHT;
/** Lets the first and the last value come to the middle. */
const PADDING = (WHEEL_HEIGHT - WHEEL_ITEM_HEIGHT) / 2;
const FOLLOW_EVERY_MS = 50;
const ROLLING_KEYS = /^(Arrow|Page|Home|End)/;
/** Longer than a mouse's wheel rests between two notches of one turn. */
const RESTING_MS = 150;

interface WheelPickerProps<Value> {
  items: readonly Value[];
  selectedIndex: number;
  onSelect: (index: number) => void;
  /** True while the user has rolled it off the chosen value and it has not come to rest. */
  onRollingChange?: (isRolling: boolean) => void;
  renderItem: (value: Value, isSelected: boolean) => ReactNode;
  heading?: string;
  width?: number;
  wheelContainerStyle?: StyleProp<ViewStyle>;
  selectionHighlightStyle?: StyleProp<ViewStyle>;
  getAccessibilityLabel: (value: Value, index: number) => string;
  testIDPrefix?: string;
}

/** A list that rolls under the finger and comes to rest with one value in the middle. */
export function WheelPicker<Value>({
  items,
  selectedIndex,
  onSelect,
  onRollingChange,
  renderItem,
  heading,
  width = 100,
  wheelContainerStyle,
  selectionHighlightStyle,
  getAccessibilityLabel,
  testIDPrefix,
}: WheelPickerProps<Value>) {
  const { colors } = useTheme();
  const list = useRef<ScrollView>(null);
  const hasShown = useRef(false);
  const [start] = useState({ x: 0, y: selectedIndex * WHEEL_ITEM_HEIGHT });
  /**
   * Only the user's hand chooses. A screen reader scrolls the wheel to read on, and the wheel itself rolls
   * to what was chosen, whose end Android also tells when a finger or another roll cuts it short.
   */
  const hand = useRef<'off' | 'holds' | 'rolls'>('off');

  const indexAt = (offset: number) =>
    Math.min(Math.max(Math.round(offset / WHEEL_ITEM_HEIGHT), 0), items.length - 1);

  const rollTo = (index: number, animated = true) => {
    hand.current = 'off';
    onRollingChange?.(false);
    list.current?.scrollTo({ y: index * WHEEL_ITEM_HEIGHT, animated });
  };

  /** A new choice comes back as `selectedIndex`, and is rolled to then. */
  const choose = (index: number) => {
    if (index === selectedIndex) rollTo(index);
    else onSelect(index);
  };

  const follow = (offset: number) =>
    onRollingChange?.(hand.current !== 'off' && indexAt(offset) !== selectedIndex);

  const rest = (offset: number) => {
    if (hand.current === 'rolls') choose(indexAt(offset));
  };

  const showChoice = useEffectEvent((index: number) => {
    rollTo(index, hasShown.current);
    hasShown.current = true;
  });
  useLayoutEffect(() => showChoice(selectedIndex), [selectedIndex]);

  // React Native for the web doesn't tell when a list is taken in hand or has come to rest.
  const restAt = useEffectEvent(rest);
  useEffect(() => {
    if (Platform.OS !== 'web') return undefined;
    const element: HTMLElement = list.current?.getScrollableNode();
    let timer: ReturnType<typeof setTimeout>;
    const awaitRest = () => {
      const offset = element.scrollTop;
      clearTimeout(timer);
      timer = setTimeout(() => {
        if (offset === element.scrollTop) restAt(offset);
        else awaitRest();
      }, RESTING_MS);
    };
    const takeOver = () => {
      hand.current = 'rolls';
    };
    const turn = () => {
      takeOver();
      // At the wheel's end nothing moves, and nothing comes to an end.
      awaitRest();
    };
    const listening = new AbortController();
    const options = { signal: listening.signal, passive: true };
    element.addEventListener('wheel', turn, options);
    element.addEventListener('keydown', (key) => ROLLING_KEYS.test(key.key) && turn(), options);
    element.addEventListener('touchmove', takeOver, options);
    element.addEventListener('scrollend', () => hand.current === 'rolls' && awaitRest(), options);
    return () => {
      listening.abort();
      clearTimeout(timer);
    };
  }, []);

  return (
    <View style={{ width }}>
      {heading && (
        <Text style={[styles.heading, { color: colors.text.secondary }]} numberOfLines={1}>
          {heading}
        </Text>
      )}
      <View style={[styles.wheel, wheelContainerStyle]}>
        <ScrollView
          ref={list}
          testID={testIDPrefix}
          contentOffset={start}
          contentContainerStyle={styles.content}
          showsVerticalScrollIndicator={false}
          nestedScrollEnabled
          snapToInterval={WHEEL_ITEM_HEIGHT}
          decelerationRate="fast"
          scrollEventThrottle={FOLLOW_EVERY_MS}
          onScroll={({ nativeEvent }) => follow(nativeEvent.contentOffset.y)}
          onScrollBeginDrag={() => (hand.current = 'holds')}
          onScrollEndDrag={() => (hand.current = 'rolls')}
          onMomentumScrollEnd={({ nativeEvent }) => rest(nativeEvent.contentOffset.y)}
        >
          {items.map((value, index) => (
            <Pressable
              key={index}
              style={styles.item}
              onPress={() => choose(index)}
              // Tabbing from value to value would roll the wheel to its end. The arrow keys roll it.
              tabIndex={Platform.OS === 'web' && index !== selectedIndex ? -1 : 0}
              accessibilityRole="button"
              aria-selected={index === selectedIndex}
              accessibilityLabel={getAccessibilityLabel(value, index)}
              testID={testIDPrefix && `${testIDPrefix}-${index}`}
            >
              {renderItem(value, index === selectedIndex)}
            </Pressable>
          ))}
        </ScrollView>
        <View style={[styles.highlight, selectionHighlightStyle]} />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  heading: { ...TYPOGRAPHY.label, marginBottom: SPACING.xs, textAlign: 'center' },
  wheel: { height: WHEEL_HEIGHT, overflow: 'hidden', borderRadius: BORDER_RADIUS.lg },
  content: { paddingVertical: PADDING },
  item: { height: WHEEL_ITEM_HEIGHT, alignItems: 'center', justifyContent: 'center' },
  highlight: {
    position: 'absolute',
    top: PADDING,
    start: 0,
    end: 0,
    height: WHEEL_ITEM_HEIGHT,
    borderRadius: BORDER_RADIUS.sm,
    opacity: 0.1,
    pointerEvents: 'none',
  },
});
