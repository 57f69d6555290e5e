/*
 * Draws the bar above a chat: back, the character with stamina gauge and online status,
 * notifications and gems. The stamina it is given drives both the gauge and the status, while the
 * refill is merely passed through to the gauge, which reports its end to the caller. Only
 * navigation is handled here, and the caller can replace the way back.
 */
import { useNavigation } from '@react-navigation/native';
import { Pressable, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import type { ChatDetailParams } from '@/core/navigation.types';
import { useTranslation } from '@/i18n/translator';
import { NotificationBadge } from '@/notifications/NotificationBadge';
import { Avatar } from '@/ui/Avatar';
import { DirectionalIcon } from '@/ui/DirectionalIcon';
import { SPACING } from '@/ui/scales';
import { StatusDot } from '@/ui/StatusDot';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';
import { GemBalanceBadge } from '@/wallet/GemBalanceBadge';
import { StaminaGauge } from '@/wallet/StaminaGauge';
import type { StaminaState } from '@/wallet/types';

/**
 * The match's details come in as flat props, which lets the caller spread its match into them.
 */
interface HeaderBarProps extends ChatDetailParams {
  /** Undefined until it has been read. */
  stamina?: StaminaState | null;
  isRefilling?: boolean;
  /**
   * Handed to the gauge. The chat's header relies on it to learn that the refill has been shown,
   * and with that to go on with the wake-up.
   */
  onRefillComplete?: () => void;
  onBack?: () => void;
}

/** The way back, who is on the other side and whether they are there, the bell and the gems. */
export function HeaderBar(props: HeaderBarProps) {
  const { characterId, characterName = '', characterAvatar, stamina } = props;
  const { t } = useTranslation();
  const { colors } = useTheme();
  const { top } = useSafeAreaInsets();
  const navigation = useNavigation();
  // Taken apart from the other props because its default needs the navigation object.
  const { onBack = navigation.goBack } = props;
  // Resting is the one thing that makes a character offline. Null stamina therefore shows as
  // online, while undefined leaves the status line blank, so no status flashes up before the state
  // is read.
  const isOnline = !stamina?.is_resting;

  const openProfile = () => {
    // The profile can't be opened without an id, so a tap on the title then does nothing.
    if (!characterId) return;
    navigation.navigate('CharacterProfile', { characterId, characterName, characterAvatar });
  };

  // The gauge needs a maximum above zero: a current of 5 with a maximum of 0 is drawn as 5 of 5,
  // and no stamina at all as 0 of 1, an empty ring. The back press is wrapped so that its event
  // doesn't reach onBack as an argument.
  return (
    <View
      style={[
        styles.bar,
        {
          paddingTop: top,
          backgroundColor: colors.tabBarBg,
          borderBottomColor: colors.border.light,
        },
      ]}
      testID="chat-header"
    >
      <Pressable
        style={styles.back}
        onPress={() => onBack()}
        hitSlop={10}
        accessibilityRole="button"
        accessibilityLabel="Go back"
        testID="chat-back-button"
      >
        <DirectionalIcon name="chevron-back" size={28} color={colors.text.primary} />
      </Pressable>
      <Pressable
        style={styles.title}
        onPress={openProfile}
        accessibilityRole="button"
        accessibilityLabel={`View ${characterName}'s profile`}
        testID="chat-header-title"
      >
        <StaminaGauge
          current={stamina?.current ?? 0}
          maximum={stamina?.maximum || stamina?.current || 1}
          size={40}
          strokeWidth={2}
          isRefilling={props.isRefilling}
          onRefillComplete={props.onRefillComplete}
        >
          <Avatar
            name={characterName}
            source={characterAvatar}
            size={34}
            accessibilityLabel={`${characterName} avatar`}
          />
        </StaminaGauge>
        <View style={styles.texts}>
          <Text style={[TYPOGRAPHY.subheading, { color: colors.text.primary }]} numberOfLines={1}>
            {characterName}
          </Text>
          {stamina === undefined ? (
            <View style={styles.status} />
          ) : (
            <View
              style={styles.status}
              accessible
              accessibilityLabel={`${characterName} is ${isOnline ? 'Online' : 'Offline'}`}
              testID="chat-status-indicator"
            >
              <StatusDot status={isOnline ? 'online' : 'offline'} size={8} />
              <Text style={[styles.statusText, { color: colors.text.secondary }]} numberOfLines={1}>
                {t(isOnline ? 'chat.statusOnline' : 'chat.statusOffline')}
              </Text>
            </View>
          )}
        </View>
      </Pressable>
      <NotificationBadge />
      <GemBalanceBadge />
    </View>
  );
}

/**
 * The back button's 28 by 55 grows by its hitSlop of 10 on each side to a touch area of 48 by 75.
 * The title and its texts flex, so a long name is cut to one line instead of pushing the badges
 * off the bar.
 */
const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACING.sm,
    paddingStart: SPACING.sm,
    paddingEnd: SPACING.lg,
    borderBottomWidth: 1,
  },
  back: { width: 28, height: 55, alignItems: 'center', justifyContent: 'center' },
  title: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: SPACING.sm },
  texts: { flex: 1 },
  status: {
    // Keeps its place while there is nothing to tell.
    minHeight: TYPOGRAPHY.caption.lineHeight,
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACING.xs,
  },
  statusText: { ...TYPOGRAPHY.caption, flexShrink: 1 },
});
