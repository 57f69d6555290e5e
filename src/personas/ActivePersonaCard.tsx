/*
 * Draws the active persona: portrait, then name, level and bio, with the settings button laid over
 * the top corner. The card keeps no state; data and callbacks come from its parent, and the camera
 * and settings buttons are drawn only when their callbacks are given. Bio alone remembers
 * something, namely whether its text is unfolded, and that also decides when the edit link of a
 * long bio appears.
 */
import Ionicons from '@expo/vector-icons/Ionicons';
import { useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import type { GlobalXpProgress } from '@/api/types';
import { OVERLAY_COLORS } from '@/ui/colors';
import { ExpandableBio, LONG_BIO } from '@/ui/ExpandableBio';
import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

import { Portrait } from './persona/Portrait';
import { LevelRow } from './profile/LevelRow';
import type { Persona } from './types';

interface Props {
  persona: Persona;
  /** Opens the persona's dialog. No control calls it: all of them lead to the settings' editor. */
  onEdit?: (persona: Persona) => void;
  onSettingsPress?: () => void;
  /**
   * Serves both the camera on the portrait and the link under the bio; without it neither is
   * drawn.
   */
  onEditProfile?: () => void;
  /** Undefined until it has been read: its row comes into a space that is kept for it. */
  globalLevel?: number | null;
  /**
   * Only its progress_percent is used, and only when there is a level. Without it the row is still
   * drawn, with an undefined percent.
   */
  xpProgress?: GlobalXpProgress | null;
  onLevelBadgePress?: () => void;
}

/**
 * The level has three cases: undefined keeps an empty row of the same place, null draws nothing
 * and lets the space close, and a number draws the row. The test is against null and not for
 * truth, so level 0 is shown.
 */
export function ActivePersonaCard({
  persona,
  onSettingsPress,
  onEditProfile,
  globalLevel,
  xpProgress,
  onLevelBadgePress,
}: Props) {
  const { colors } = useTheme();
  // A bio of nothing but spaces counts as none. The trimming is for that test only; Bio gets the
  // text as it was written.
  return (
    <View style={styles.card} testID="profile-persona-card">
      <View>
        <Portrait persona={persona} />
        {onEditProfile && (
          <Pressable
            onPress={onEditProfile}
            style={[styles.camera, { borderColor: colors.background.primary }]}
            hitSlop={SPACING.sm}
            accessibilityRole="button"
            accessibilityLabel="Edit profile photo"
            accessibilityHint="Opens profile editor"
            testID="profile-camera-overlay"
          >
            <Ionicons name="camera" size={14} color={OVERLAY_COLORS.text} />
          </Pressable>
        )}
      </View>
      <View style={styles.about}>
        <Text
          style={[styles.name, { color: colors.text.primary }]}
          numberOfLines={1}
          accessibilityLabel={`Persona: ${persona.name}`}
          testID="profile-persona-name"
        >
          {persona.name}
        </Text>
        {globalLevel === undefined && <View style={styles.levelRow} />}
        {globalLevel != null && (
          <LevelRow
            level={globalLevel}
            percent={xpProgress?.progress_percent}
            onPress={onLevelBadgePress}
          />
        )}
        {persona.bio?.trim() ? (
          <Bio key={persona.persona_id} bio={persona.bio} onEdit={onEditProfile} />
        ) : null}
      </View>
      {onSettingsPress && (
        <Pressable
          onPress={onSettingsPress}
          style={styles.settings}
          accessibilityRole="button"
          accessibilityLabel="Settings"
          accessibilityHint="Opens app settings"
          testID="profile-settings-button"
        >
          <Ionicons name="settings-outline" size={24} color={colors.text.secondary} />
        </Pressable>
      )}
    </View>
  );
}

function Bio({ bio, onEdit }: { bio: string; onEdit?: () => void }) {
  const { colors, theme } = useTheme();
  // Starts folded. The card keys Bio by persona_id, so another persona starts folded again, while
  // a changed bio of the same persona keeps its state.
  const [isExpanded, setExpanded] = useState(false);
  // The violet of links is too dark to read on black.
  const color = theme === 'dark' ? colors.text.primary : colors.text.link;
  // A bio of up to LONG_BIO characters, that number included, has its edit link at once. With one
  // character more the link comes when the text is unfolded and goes when it is folded again.
  return (
    <>
      <ExpandableBio
        bio={bio}
        expanded={isExpanded}
        onToggle={() => setExpanded(!isExpanded)}
        textColor={colors.text.secondary}
      />
      {onEdit && (isExpanded || bio.length <= LONG_BIO) && (
        <Pressable
          onPress={onEdit}
          style={styles.link}
          hitSlop={SPACING.sm}
          accessibilityRole="button"
          accessibilityLabel="Edit Profile"
          accessibilityHint="Opens profile editor"
          testID="profile-edit-profile-link"
        >
          <Text style={[TYPOGRAPHY.label, { color }]}>Edit Profile</Text>
        </Pressable>
      )}
    </>
  );
}

/**
 * Without `as const` these values would widen to string, which the style types don't accept.
 */
const centred = { position: 'absolute', alignItems: 'center', justifyContent: 'center' } as const;

/**
 * The settings button is positioned absolutely and takes no room in the row, so the end margin of
 * the name is what keeps a long name from running beneath it. Offsets use `end` rather than
 * `right`, so both buttons change sides in a right-to-left layout. The height of levelRow is that
 * of the space kept while the level is unknown.
 */
const styles = StyleSheet.create({
  card: { flexDirection: 'row', alignItems: 'flex-start', gap: SPACING.lg },
  camera: {
    ...centred,
    end: -2,
    bottom: -2,
    width: 30,
    height: 30,
    borderWidth: 2,
    borderRadius: BORDER_RADIUS.round,
    backgroundColor: '#3C3C3E',
  },
  about: { flex: 1, gap: SPACING.sm },
  name: { ...TYPOGRAPHY.headline, marginEnd: SPACING.xxl },
  levelRow: { height: 23 },
  settings: { ...centred, top: -8, end: -10, width: 44, height: 44 },
  link: { alignSelf: 'flex-start' },
});
