/*
 * Draws the dashed tile that starts a new character or resumes the one in progress. hasActiveDraft
 * picks one set of words for both the visible text and the accessibility props, so the two stay in
 * step. The caller owns the loading state, the alert and what a press does.
 */
import { ActivityIndicator, Pressable, StyleSheet, View } from 'react-native';

import { COLORS } from '@/ui/colors';
import { SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';

import { RAIL_TILE } from './OwnTile';

/**
 * Has the same keys as START, so the tile can switch the whole set at once.
 */
const RESUME = {
  title: 'Resume',
  subtitle: 'Character Creation',
  label: 'Resume character creation',
  hint: 'Resume your in-progress character',
};
const START = {
  title: '+ New',
  subtitle: 'Character',
  label: 'Create a new character',
  hint: 'Start the character creation wizard',
};

interface EntryTileProps {
  hasActiveDraft: boolean;
  isLoading: boolean;
  /**
   * Independent of the other flags: the dot can also show over the spinner.
   */
  showAlertPill: boolean;
  onPress: () => void;
  testID: string;
}

/** The rail's way into the wizard. */
export function EntryTile({ hasActiveDraft, isLoading, showAlertPill, ...rest }: EntryTileProps) {
  const { colors } = useTheme();
  const words = hasActiveDraft ? RESUME : START;
  // rest carries onPress and testID. It is spread first, so the style and accessibility props
  // below it win.
  return (
    <Pressable
      {...rest}
      style={[styles.tile, { backgroundColor: colors.background.tertiary }]}
      accessibilityRole="button"
      accessibilityLabel={words.label}
      accessibilityHint={words.hint}
    >
      {isLoading ? (
        <ActivityIndicator color={colors.primary} testID={`${rest.testID}-spinner`} />
      ) : (
        <>
          <Text style={styles.title} numberOfLines={1} adjustsFontSizeToFit>
            {words.title}
          </Text>
          <Text style={styles.subtitle} numberOfLines={2}>
            {words.subtitle}
          </Text>
        </>
      )}
      {showAlertPill && <View style={styles.dot} testID={`${rest.testID}-alert-pill`} />}
    </Pressable>
  );
}

/**
 * RAIL_TILE gives this tile the size of the player's characters beside it. The dot is placed with
 * end, not right, so it changes corners in right-to-left layouts; its radius of 6 is half its side
 * of 12, which makes it a circle.
 */
const styles = StyleSheet.create({
  tile: {
    ...RAIL_TILE,
    alignItems: 'center',
    justifyContent: 'center',
    gap: SPACING.xs,
    padding: SPACING.xs,
    borderWidth: 2,
    borderStyle: 'dashed',
    borderColor: COLORS.primary,
  },
  title: { fontFamily: 'DMSans-Bold', fontSize: 24, textAlign: 'center', color: COLORS.primary },
  subtitle: {
    fontFamily: 'DMSans-SemiBold',
    fontSize: 11,
    textAlign: 'center',
    color: COLORS.primary,
  },
  dot: {
    position: 'absolute',
    top: SPACING.sm,
    end: SPACING.sm,
    width: 12,
    height: 12,
    borderRadius: 6,
    backgroundColor: COLORS.swipe.reject,
  },
});
