/*
 * Draws one pressable notification row: dot, picture, title with time, and body. It has no state
 * and works out no texts; the caller passes finished strings and both marks. Seen and read are
 * independent here: a row that was seen but not read has lost its dot yet keeps its full colours.
 */
import type { ReactNode } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import { haptics } from '@/ui/haptics';
import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

interface EntryRowProps {
  picture: ReactNode;
  title: string;
  body: string;
  /**
   * Already formatted. It is shown as it stands and is also spoken in the accessibility label.
   */
  time: string;
  /** It has a dot until then. */
  isSeen: boolean;
  /** It is dimmed from then on. */
  isRead: boolean;
  onPress: () => void;
  /**
   * The dot's ID is derived from it, with `-unread-dot` at the end; without a `testID` the dot has
   * none either.
   */
  testID?: string;
}

export function EntryRow(props: EntryRowProps) {
  const { picture, title, body, time, isSeen, isRead, onPress, testID } = props;
  const { colors } = useTheme();
  const { primary, secondary, tertiary } = colors.text;
  // The haptic call isn't awaited, so the press handler runs at once.
  const press = () => {
    void haptics.selectionChanged();
    onPress();
  };

  // The pressed background appends `1F` to the secondary colour as its alpha, 31 of 255 or about
  // 12 %. This needs that colour to be in the form `#RRGGBB`. The label joins the parts into one
  // sentence for screen readers, for example "Hi. Come back. 5m. Unread.", because the dot itself
  // says nothing to them.
  return (
    <Pressable
      style={({ pressed }) => [styles.row, pressed && { backgroundColor: `${secondary}1F` }]}
      onPress={press}
      accessibilityRole="button"
      accessibilityLabel={`${title}. ${body}. ${time}${isSeen ? '' : '. Unread.'}`}
      testID={testID}
    >
      <View style={styles.gutter}>
        {!isSeen && (
          <View
            style={[styles.dot, { backgroundColor: colors.primary }]}
            testID={testID && `${testID}-unread-dot`}
          />
        )}
      </View>
      <View style={isRead && styles.dimmed}>{picture}</View>
      <View style={styles.texts}>
        <View style={styles.firstLine}>
          <Text style={[styles.title, { color: isRead ? secondary : primary }]} numberOfLines={1}>
            {title}
          </Text>
          <Text style={[TYPOGRAPHY.caption, { color: secondary }]}>{time}</Text>
        </View>
        <Text style={[TYPOGRAPHY.note, { color: isRead ? tertiary : secondary }]} numberOfLines={2}>
          {body}
        </Text>
      </View>
    </Pressable>
  );
}

/**
 * `flex: 1` on the title leaves the time its full width and makes a long title end in an ellipsis.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    paddingVertical: SPACING.md,
    paddingEnd: SPACING.lg,
  },
  // The dot stands in the sheet's margin, so that nothing moves when it goes.
  gutter: { width: SPACING.xl, alignItems: 'center' },
  dot: { width: 8, height: 8, borderRadius: BORDER_RADIUS.round },
  dimmed: { opacity: 0.6 },
  texts: { flex: 1, gap: 2, marginStart: SPACING.md },
  firstLine: { flexDirection: 'row', alignItems: 'baseline', gap: SPACING.sm },
  title: { ...TYPOGRAPHY.subheading, flex: 1, fontSize: 15 },
});
