/*
 * Supplies the parts that the chat's date cards are built from. A private Card gives the
 * invitation and its waiting state the same place and frame, while the buttons come in as
 * children, so that a card brings its own. The enter button builds on CardButton, which builds on
 * Button; a caller's props override the labels and look set on the way down, apart from the style.
 */
import type { ReactNode } from 'react';
import { ActivityIndicator, StyleSheet, View, type ViewProps } from 'react-native';

import { useTranslation } from '@/i18n/translator';
import { Button, type ButtonProps } from '@/ui/Button';
import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

interface InvitationCardProps extends Pick<ViewProps, 'accessibilityLabel' | 'testID'> {
  title: string;
  subtitle: string;
  setting?: string;
  /**
   * Left out, the setting is shown in full.
   */
  settingLines?: number;
  /** Its buttons. */
  children: ReactNode;
}

/** What both of the chat's ways into a date look like. */
export function InvitationCard({
  title,
  subtitle,
  setting,
  settingLines,
  children,
  ...card
}: InvitationCardProps) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const soft = { color: colors.text.secondary };
  return (
    <Card {...card}>
      <View style={styles.header}>
        <HeartBadge size={48} />
        <View style={styles.titles}>
          <Text
            style={[TYPOGRAPHY.heading, { color: colors.text.primary }]}
            numberOfLines={2}
            accessibilityRole="header"
          >
            {title}
          </Text>
          <Text style={[TYPOGRAPHY.note, soft]}>{subtitle}</Text>
        </View>
      </View>
      {!!setting && (
        <Text style={[styles.setting, soft]} numberOfLines={settingLines}>
          {setting}
        </Text>
      )}
      <View style={styles.buttons}>{children}</View>
      <Text style={[styles.hint, soft]}>{t('date.continueChattingAfter')}</Text>
    </Card>
  );
}

/** In a card's place while its date is entered. */
export function EnteringCard() {
  // The polite live region has Android's screen reader announce the wait without cutting off what
  // it is saying.
  const { t } = useTranslation();
  const { colors } = useTheme();
  return (
    <Card style={styles.entering} accessibilityLiveRegion="polite">
      <ActivityIndicator size="large" color={colors.primary} />
      <Text style={[TYPOGRAPHY.body, { color: colors.text.secondary }]}>
        {t('chat.preparingYourDate')}
      </Text>
    </Card>
  );
}

/**
 * The outer view centres the frame and keeps it off the edges, so the card can fill the width up
 * to 420. The caller's style comes last and wins over the frame's.
 */
function Card({ style, ...rest }: ViewProps) {
  const { colors } = useTheme();
  const look = { backgroundColor: colors.cardBg, borderColor: colors.border.medium };
  return (
    <View style={styles.place}>
      <View {...rest} style={[styles.card, look, style]} />
    </View>
  );
}

/**
 * The heart is half the badge: 48 gives a font of 24, 80 one of 40. Font scaling is off so that
 * large text settings can't push it out of the fixed circle. The 1F added to the accent is an
 * alpha of 31/255, about 12%.
 */
export function HeartBadge({ size }: { size: number }) {
  const { colors } = useTheme();
  return (
    <View
      style={[styles.badge, { width: size, height: size, backgroundColor: `${colors.accent}1F` }]}
      aria-hidden
    >
      <Text style={{ fontSize: size / 2 }} allowFontScaling={false}>
        💝
      </Text>
    </View>
  );
}

/**
 * The defaults stand before the spread and can be overridden; disabled and style stand after it,
 * so a style passed in is replaced. disabled is taken out of the props because it also dims the
 * button.
 */
export function CardButton({ disabled, ...button }: ButtonProps) {
  return (
    <Button
      pressedOpacity={0.8}
      numberOfLines={1}
      {...button}
      disabled={disabled}
      style={[styles.button, disabled && styles.disabled]}
    />
  );
}

/**
 * The type rules out another title, whereas the variant, testID or spoken label may be replaced,
 * as the full-page offer does with the variant.
 */
export function EnterButton(button: Omit<ButtonProps, 'title'>) {
  const { t } = useTranslation();
  return (
    <CardButton
      variant="gradient"
      title={t('date.enterDate')}
      accessibilityLabel="Enter date"
      accessibilityHint="Starts the interactive date experience"
      {...button}
    />
  );
}

/**
 * The buttons grow and shrink, so two of them share a row and a lone one fills it.
 */
const styles = StyleSheet.create({
  place: { alignItems: 'center', paddingVertical: SPACING.sm, paddingHorizontal: SPACING.lg },
  card: {
    width: '100%',
    maxWidth: 420,
    gap: SPACING.md,
    padding: SPACING.lg,
    borderWidth: 1,
    borderRadius: BORDER_RADIUS.xl,
    boxShadow: '0 2px 10px rgba(0, 0, 0, 0.08)',
  },
  entering: { minHeight: 180, alignItems: 'center', justifyContent: 'center' },
  header: { flexDirection: 'row', alignItems: 'center', gap: SPACING.md },
  badge: { alignItems: 'center', justifyContent: 'center', borderRadius: BORDER_RADIUS.round },
  titles: { flex: 1 },
  setting: { ...TYPOGRAPHY.body, fontStyle: 'italic', textAlign: 'center' },
  buttons: { flexDirection: 'row', justifyContent: 'center', gap: SPACING.md },
  button: {
    flexGrow: 1,
    flexShrink: 1,
    paddingHorizontal: SPACING.md,
    borderRadius: BORDER_RADIUS.xxl,
  },
  disabled: { opacity: 0.7 },
  hint: { ...TYPOGRAPHY.caption, textAlign: 'center' },
});
