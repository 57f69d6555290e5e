/*
 * Shows a bio cut to two lines or, when `expanded`, the whole of it in a box that scrolls. The
 * parent owns that state: a press only calls `onToggle`, and the new view comes with the next
 * `expanded` value.
 */
import { Pressable, ScrollView, StyleSheet, useWindowDimensions } from 'react-native';

import { SPACING } from './scales';
import { Text } from './Text';
import { TYPOGRAPHY } from './typography';

/**
 * Held against `length`, which counts UTF-16 units: 46 emoji of two units make 92 and pass it.
 */
export const LONG_BIO = 90;

interface ExpandableBioProps {
  bio: string;
  expanded: boolean;
  onToggle: () => void;
  textColor?: string;
}

/** Two lines of a bio and, once expanded, all of it in a scroll box. */
export function ExpandableBio({
  bio,
  expanded,
  onToggle,
  textColor = '#FFFFFF',
}: ExpandableBioProps) {
  const { height } = useWindowDimensions();
  const isLong = bio.length > LONG_BIO;
  const color = { color: textColor };

  // An open bio stays pressable whatever its length, so that it can be closed again even if its
  // text has become short.
  return (
    <Pressable
      onPress={onToggle}
      disabled={!expanded && !isLong}
      style={({ pressed }) => pressed && styles.pressed}
    >
      {expanded ? (
        <ScrollView
          style={{ maxHeight: height / 2 }}
          showsVerticalScrollIndicator={false}
          nestedScrollEnabled
        >
          <Text style={[styles.bio, color]}>{bio}</Text>
        </ScrollView>
      ) : (
        <>
          <Text
            style={[styles.bio, color]}
            numberOfLines={2}
            // An ellipsis above "...more" would say it twice.
            ellipsizeMode={isLong ? 'clip' : undefined}
          >
            {bio}
          </Text>
          {isLong && <Text style={[styles.more, color]}>...more</Text>}
        </>
      )}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  pressed: { opacity: 0.8 },
  bio: TYPOGRAPHY.note,
  more: { ...TYPOGRAPHY.note, marginTop: SPACING.xs, opacity: 0.7 },
});
