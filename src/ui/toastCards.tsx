/*
 * Draws toasts as cards. Each exported component picks the title, body and picture out of what the
 * toast library hands it, puts defaults in place of what is missing, and leaves the layout to one
 * shared card. Pictures go through a round frame that has a letter or an icon to fall back on.
 * Nothing here keeps state or time: `isVisible` comes from the host and is passed down to the
 * card, which stops being pressable once it is false.
 */
import type { ReactNode } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import type { ToastConfigParams } from 'react-native-toast-message';

import { useTranslation } from '@/i18n/translator';

import { COLORS } from './colors';
import { OptimizedImage } from './OptimizedImage';
import { BORDER_RADIUS, SPACING } from './scales';
import { Text } from './Text';
import { useTheme } from './ThemeProvider';
import { TYPOGRAPHY } from './typography';

interface CharacterProps {
  characterName?: string | null;
  characterAvatar?: string | null;
}

type Toast<Props> = ToastConfigParams<Props>;

interface PlainToastProps extends Toast<unknown> {
  /**
   * Colours only the side where reading starts, left in a left-to-right layout and right in a
   * right-to-left one. That side is 5 wide, the others stay at 1.
   */
  edgeColor: string;
}

interface CardProps extends Pick<Toast<unknown>, 'isVisible'> {
  picture?: ReactNode;
  title: string;
  titleColor?: string;
  titleLines?: number;
  /**
   * Null, undefined and an empty string all leave the second text out, so that no empty line
   * pushes the title off centre.
   */
  body?: string | null;
  bodyLines?: number;
  end?: ReactNode;
  /**
   * Without it the card takes the light border of the theme.
   */
  borderColor?: string;
  /** Marks the side where the text begins. */
  edgeColor?: string;
  /**
   * Without it the card is disabled and has no button role, so a screen reader does not offer a
   * tap that leads nowhere.
   */
  onPress?: () => void;
}

function ToastCard({
  isVisible,
  picture,
  title,
  titleColor,
  titleLines = 1,
  body,
  bodyLines = 2,
  end,
  borderColor,
  edgeColor,
  onPress,
}: CardProps) {
  const { colors } = useTheme();
  return (
    <Pressable
      style={({ pressed }) => [
        styles.card,
        { backgroundColor: colors.cardBg, borderColor: borderColor ?? colors.border.light },
        edgeColor ? [styles.edged, { borderStartColor: edgeColor }] : null,
        pressed && styles.pressed,
      ]}
      onPress={onPress}
      // The host keeps the last toast, out of sight: keyboards and screen readers must pass it by.
      disabled={!onPress || !isVisible}
      aria-hidden={!isVisible}
      accessibilityRole={onPress && 'button'}
      accessibilityLiveRegion="polite"
    >
      {picture}
      <View style={styles.texts}>
        <Text
          style={[styles.title, { color: titleColor ?? colors.text.primary }]}
          numberOfLines={titleLines}
        >
          {title}
        </Text>
        {body ? (
          <Text
            style={[TYPOGRAPHY.body, { color: colors.text.secondary }]}
            numberOfLines={bodyLines}
          >
            {body}
          </Text>
        ) : null}
      </View>
      {end}
    </Pressable>
  );
}

/**
 * Allows two lines of title and three of body, one more each than the card's defaults.
 */
export function PlainToast({ isVisible, text1 = '', text2, onPress, edgeColor }: PlainToastProps) {
  return (
    <ToastCard
      isVisible={isVisible}
      title={text1}
      titleLines={2}
      body={text2}
      bodyLines={3}
      edgeColor={edgeColor}
      onPress={onPress}
    />
  );
}

interface PictureProps {
  source?: string | null;
  size: number;
  /** Stands in for a missing picture: the first letter of a name, or an icon. */
  placeholder: string;
  /**
   * An icon needs false: it changes the colour behind the placeholder, not its size.
   */
  isLetter?: boolean;
}

function RoundPicture({ source, size, placeholder, isLetter = true }: PictureProps) {
  const { colors } = useTheme();
  // Half the size as radius makes a circle: 48 gives a radius of 24, and a placeholder letter of
  // 21.6.
  const circle = { width: size, height: size, borderRadius: size / 2 };
  // The letter is white and needs the strong colour behind it in either theme. An icon brings its
  // own colours.
  const color = isLetter ? COLORS.primary : colors.background.secondary;
  return (
    <OptimizedImage
      source={source}
      preset="chatAvatar"
      contentPosition="top"
      style={circle}
      fallback={
        <View style={[styles.placeholder, circle, { backgroundColor: color }]}>
          <Text style={[styles.letter, { fontSize: size * 0.45 }]}>{placeholder}</Text>
        </View>
      }
    />
  );
}

/**
 * Spreading splits by code point, so a name that opens with an emoji is not cut through the middle
 * of it. "mara" gives "M", and an empty name gives "?".
 */
const initial = (name: string) => [...name][0]?.toUpperCase() ?? '?';

export function MessageToast({
  isVisible,
  text1 = '',
  text2,
  props,
  onPress,
}: Toast<CharacterProps>) {
  // The letter comes from `text1`, which is also the title. `characterName` is not read here, so
  // the sender's name has to be in `text1`.
  const picture = (
    <RoundPicture source={props.characterAvatar} size={48} placeholder={initial(text1)} />
  );
  return (
    <ToastCard
      isVisible={isVisible}
      picture={picture}
      title={text1}
      body={text2}
      onPress={onPress}
    />
  );
}

export function NewMatchToast({ isVisible, props, onPress }: Toast<CharacterProps>) {
  const { t } = useTranslation();
  // One name serves both the sentence and the letter in the circle: with none given, English shows
  // "Someone" and "S". An empty string is not replaced, and its circle shows "?".
  const name = props.characterName ?? t('toast.defaultSomeone');
  return (
    <ToastCard
      isVisible={isVisible}
      picture={
        <RoundPicture source={props.characterAvatar} size={52} placeholder={initial(name)} />
      }
      title={t('toast.newMatchTitle')}
      titleColor={COLORS.primary}
      body={t('toast.newMatchMessage', { name })}
      bodyLines={1}
      end={<Text style={styles.heart}>💖</Text>}
      borderColor={COLORS.primary}
      onPress={onPress}
    />
  );
}

/**
 * Title and body are read from `props` here; `text1` and `text2` are ignored.
 */
interface LocalNotificationProps extends CharacterProps {
  title?: string | null;
  body?: string | null;
  notificationType?: string;
}

const ICONS = new Map([
  ['daily_gems', '💎'],
  ['stamina_recovery', '☀️'],
  ['swipe_limit_recovery', '💫'],
]);

export function LocalNotificationToast({
  isVisible,
  props,
  onPress,
}: Toast<LocalNotificationProps>) {
  const { t } = useTranslation();
  // "daily_gems" gives the gem, while a missing or unknown type gets the bell. The icon shows only
  // in place of an avatar.
  const icon = ICONS.get(props.notificationType ?? '') ?? '🔔';
  return (
    <ToastCard
      isVisible={isVisible}
      picture={
        <RoundPicture
          source={props.characterAvatar}
          size={44}
          placeholder={icon}
          isLetter={false}
        />
      }
      title={props.title ?? t('toast.defaultNotification')}
      body={props.body}
      onPress={onPress}
    />
  );
}

const styles = StyleSheet.create({
  card: {
    width: '94%',
    maxWidth: 480,
    minHeight: 56,
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACING.md,
    padding: SPACING.md,
    borderWidth: 1,
    borderRadius: BORDER_RADIUS.lg,
    boxShadow: '0 4px 12px rgba(0, 0, 0, 0.15)',
  },
  edged: { borderStartWidth: 5 },
  pressed: { opacity: 0.85 },
  texts: { flex: 1, gap: 2 },
  title: { fontFamily: 'DMSans-SemiBold', fontSize: 15, fontWeight: '600' },
  placeholder: { alignItems: 'center', justifyContent: 'center' },
  letter: { color: COLORS.white, fontWeight: 'bold' },
  heart: { fontSize: 24 },
});
