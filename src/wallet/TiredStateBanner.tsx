import { useEffect, useEffectEvent } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue } from 'react-native-reanimated';

import { useTranslation } from '@/i18n/translator';
import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { StatusDot } from '@/ui/StatusDot';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

import { easeTo } from './stamina/easeTo';
import { useMinutesLeft } from './stamina/useMinutesLeft';
import { WakeUpButtons, type WakeUpProps } from './stamina/WakeUpButtons';

interface TiredStateBannerProps extends WakeUpProps {
  minutesToThreshold: number;
  /** The character may be awake, whatever the device's clock says: ask the server. */
  onTimeUp?: () => void;
  /** The texts alone, where the keyboard leaves no room. */
  collapsed?: boolean;
  isExiting?: boolean;
  onExitComplete?: () => void;
}

/** Says that a character rests and for how long. Waking them is its host's business. */
export function TiredStateBanner({
  minutesToThreshold,
  onTimeUp,
  collapsed = false,
  isExiting = false,
  onExitComplete,
  ...wakeUp
}: TiredStateBannerProps) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const countdown = formatCountdown(useMinutesLeft(minutesToThreshold, onTimeUp));
  const exit = useExit(isExiting, onExitComplete);
  const { characterName: name, testID } = wakeUp;

  return (
    <Animated.View
      style={[
        styles.banner,
        collapsed && styles.collapsed,
        isExiting && styles.exiting,
        { backgroundColor: colors.surface, borderColor: colors.border.medium },
        exit,
      ]}
      testID={testID}
    >
      <View style={styles.header}>
        <Text
          style={[styles.title, { color: colors.text.primary }]}
          testID={testID && `${testID}-header`}
        >
          {t('character.wentOffline', { name })}
        </Text>
        <StatusDot status="offline" size={10} />
      </View>
      <Text
        style={[styles.subtext, { color: colors.text.secondary }]}
        testID={testID && `${testID}-subtext`}
      >
        {t('character.backOnlineIn', { countdown })}
      </Text>
      {!collapsed && <WakeUpButtons {...wakeUp} />}
    </Animated.View>
  );
}

/** "45m", "2h", "2h 5m". */
export function formatCountdown(minutes: number): string {
  const whole = Math.max(0, Math.round(minutes));
  const [hours, rest] = [Math.floor(whole / 60), whole % 60];
  if (hours === 0) return `${rest}m`;
  return rest === 0 ? `${hours}h` : `${hours}h ${rest}m`;
}

function useExit(isExiting: boolean, onExitComplete?: () => void) {
  const gone = useSharedValue(0);
  const complete = useEffectEvent(() => onExitComplete?.());
  useEffect(
    () => (isExiting ? easeTo(gone, 1, 300, () => complete()) : gone.set(0)),
    [gone, isExiting],
  );
  return useAnimatedStyle(() => ({
    opacity: 1 - gone.get(),
    transform: [{ translateY: -120 * gone.get() }],
  }));
}

const styles = StyleSheet.create({
  banner: {
    alignItems: 'center',
    marginHorizontal: SPACING.lg,
    marginVertical: SPACING.sm,
    padding: SPACING.lg,
    borderWidth: 1,
    borderRadius: BORDER_RADIUS.lg,
  },
  collapsed: { paddingVertical: SPACING.sm },
  // The character is awake by now: a late tap must not pay for it.
  exiting: { pointerEvents: 'none' },
  header: { maxWidth: '100%', flexDirection: 'row', alignItems: 'center', gap: SPACING.sm },
  title: { ...TYPOGRAPHY.subheading, flexShrink: 1, textAlign: 'center' },
  subtext: { ...TYPOGRAPHY.note, textAlign: 'center' },
});
