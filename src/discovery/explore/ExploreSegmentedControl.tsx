/*
 * Draws the row of tabs that chooses an explore group. It holds no state: the caller owns the
 * chosen value, and a tap only reports the new one through `onChange`. The list of segments is
 * exported so that a layout without tabs can use the same order and titles.
 */
import { Pressable, StyleSheet, View } from 'react-native';

import { useTranslation } from '@/i18n/translator';
import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';

import type { ExploreSegment } from '../types';

/**
 * The order here is the order on the screen. `labelKey` leads to the words that are shown, while
 * `name` goes into the accessibility label.
 */
export const EXPLORE_SEGMENTS = [
  { value: 'tropes', labelKey: 'explore.tropes', name: 'Tropes' },
  { value: 'genres', labelKey: 'explore.genres', name: 'Genres' },
  { value: 'customs', labelKey: 'explore.community', name: 'Community' },
] as const;

interface ControlProps {
  value: ExploreSegment;
  onChange: (segment: ExploreSegment) => void;
  customsAlert?: boolean;
  testID?: string;
}

export function ExploreSegmentedControl({
  value: chosen,
  onChange,
  customsAlert = false,
  testID = 'explore-segment',
}: ControlProps) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  return (
    <View
      style={[styles.track, { backgroundColor: colors.background.secondary }]}
      accessibilityRole="tablist"
      testID={testID}
    >
      {EXPLORE_SEGMENTS.map(({ value, labelKey, name }) => {
        const isChosen = value === chosen;
        // The alert points to a tab that the player isn't on, so it goes out once community is
        // chosen. With the alert on and tropes chosen, community takes the reject colour and
        // genres keeps the secondary one.
        const isAlerted = customsAlert && value === 'customs' && !isChosen;
        const muted = isAlerted ? colors.swipe.reject : colors.text.secondary;
        // The chosen tab stays pressable but reports nothing, so `onChange` stands for a real
        // change.
        return (
          <Pressable
            key={value}
            style={[styles.segment, isChosen && { backgroundColor: colors.primary }]}
            onPress={() => !isChosen && onChange(value)}
            accessibilityRole="tab"
            aria-selected={isChosen}
            accessibilityLabel={`${name} segment`}
            testID={`${testID}-${value}`}
          >
            <Text
              style={[styles.label, { color: isChosen ? colors.white : muted }]}
              numberOfLines={1}
              adjustsFontSizeToFit
              testID={isAlerted ? `${testID}-customs-alert-label` : undefined}
            >
              {t(labelKey)}
            </Text>
          </Pressable>
        );
      })}
    </View>
  );
}

/**
 * Three tabs of at least 96 take 288 or more. Longer labels widen them until the track is as wide
 * as its parent; from there `flexShrink` narrows the tabs, and their text shrinks to stay on one
 * line.
 */
const styles = StyleSheet.create({
  track: {
    alignSelf: 'center',
    maxWidth: '100%',
    flexDirection: 'row',
    borderRadius: BORDER_RADIUS.round,
  },
  segment: {
    minWidth: 96,
    minHeight: 44,
    flexShrink: 1,
    justifyContent: 'center',
    paddingHorizontal: SPACING.sm,
    borderRadius: BORDER_RADIUS.round,
  },
  label: { fontFamily: 'DMSans-SemiBold', fontSize: 14, textAlign: 'center' },
});
