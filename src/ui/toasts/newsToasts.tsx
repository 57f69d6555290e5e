/*
 * Lays out the toasts that bring news: plain results, messages, matches, social events and
 * reminders. Each one picks its texts and picture from what the host hands over, fills gaps with
 * defaults, and leaves the frame, pressing and visibility to ToastCard.
 */
import { StyleSheet } from 'react-native';

import { useTranslation } from '@/i18n/translator';

import { COLORS } from '../colors';
import { SOCIAL_ICONS } from '../socialIcons';
import { Text } from '../Text';

import { ToastCard, ToastTexts } from './ToastCard';
import { ToastPicture } from './ToastPicture';
import type { Toast } from './types';

const BELL = '🔔';

/**
 * Keyed by the notificationType of a reminder. A type that is not listed here gets the bell.
 */
const REMINDER_ICONS = new Map([
  ['daily_gems', '💎'],
  ['stamina_recovery', '☀️'],
  ['swipe_limit_recovery', '💫'],
]);

type PlainToastProps = Toast<'success' | 'error' | 'info'> & { edgeColor: string };

/**
 * Has no picture, so it allows more lines than the other toasts here. The coloured edge is at the
 * start side, which follows the writing direction.
 */
export function PlainToast({ isVisible, text1 = '', text2, onPress, edgeColor }: PlainToastProps) {
  return (
    <ToastCard
      isVisible={isVisible}
      onPress={onPress}
      style={[styles.edged, { borderStartColor: edgeColor }]}
    >
      <ToastTexts title={text1} titleLines={2} body={text2} bodyLines={3} />
    </ToastCard>
  );
}

/**
 * The title doubles as the name, so its first letter stands in when the avatar is missing.
 */
export function NotificationToast({
  isVisible,
  text1 = '',
  text2,
  props,
  onPress,
}: Toast<'notification'>) {
  return (
    <ToastCard isVisible={isVisible} onPress={onPress}>
      <ToastPicture source={props.characterAvatar} size={48} name={text1} />
      <ToastTexts title={text1} body={text2} />
    </ToastCard>
  );
}

export function NewMatchToastContent({ isVisible, props, onPress }: Toast<'newMatch'>) {
  const { t } = useTranslation();
  // Resolved once, because the message and the initial in the picture must agree on the name.
  const name = props.characterName ?? t('toast.defaultSomeone');
  return (
    <ToastCard isVisible={isVisible} onPress={onPress} style={styles.match}>
      <ToastPicture
        source={props.characterAvatar}
        size={52}
        ringColor={COLORS.primary}
        name={name}
      />
      <ToastTexts
        title={t('toast.newMatchTitle')}
        titleColor={COLORS.primary}
        body={t('toast.newMatchMessage', { name })}
        bodyLines={1}
      />
      <Text style={styles.heart} aria-hidden>
        💖
      </Text>
    </ToastCard>
  );
}

export function SocialNotificationContent({
  isVisible,
  props,
  onPress,
}: Toast<'socialNotification'>) {
  // No picture source is passed, so the emoji is what shows. A missing or unknown icon name ends
  // at the bell.
  return (
    <ToastCard isVisible={isVisible} onPress={onPress}>
      <ToastPicture size={40} emoji={SOCIAL_ICONS.get(props.icon ?? '') ?? BELL} />
      <ToastTexts title={props.title ?? ''} body={props.body} bodyLines={1} />
    </ToastCard>
  );
}

export function LocalNotificationToastContent({
  isVisible,
  props,
  onPress,
}: Toast<'localNotification'>) {
  const { t } = useTranslation();
  // The reminder's own icon wins, then the one for its type, then the bell: without an icon,
  // 'daily_gems' gives 💎.
  const icon = props.icon ?? REMINDER_ICONS.get(props.notificationType ?? '') ?? BELL;
  return (
    <ToastCard isVisible={isVisible} onPress={onPress}>
      <ToastPicture source={props.characterAvatar} size={44} emoji={icon} />
      <ToastTexts title={props.title ?? t('toast.defaultNotification')} body={props.body} />
    </ToastCard>
  );
}

const styles = StyleSheet.create({
  edged: { borderStartWidth: 5 },
  match: { borderColor: COLORS.primary },
  heart: { fontSize: 24 },
});
