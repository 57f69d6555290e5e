/*
 * Shows one notification on a card: title, age and body, with a button to dismiss it and perhaps
 * one that leads to a screen. It holds no state, so the caller decides when it is there. The
 * backdrop and the dismiss button both call `onDismiss`; the action button calls only `onAction`,
 * so a caller that wants the card gone after it must see to that itself.
 */
import { StyleSheet, View } from 'react-native';

import { useTranslation } from '@/i18n/translator';
import { Button } from '@/ui/Button';
import { PromptBody } from '@/ui/PromptBody';
import { PromptLayer } from '@/ui/PromptLayer';
import { SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

import type { Screen } from './pushTypes';
import { getRelativeTime } from './relativeTime';
import type { UnifiedNotification } from './types';

/**
 * 'Chat' has no entry because nameOf handles it first. A new screen needs an entry here or a case
 * there. The literal types let `t` check the keys.
 */
const TAB_LABEL_KEYS = {
  Store: 'tabs.store',
  Swipe: 'tabs.swipe',
  Matches: 'tabs.matches',
  Profile: 'tabs.profile',
} as const;

interface Props {
  notification: UnifiedNotification;
  onDismiss: () => void;
  /** Where `onAction` leads. The button for it shows only with both. */
  actionScreen?: Screen;
  onAction?: () => void;
  testID?: string;
}

/** An announcement in full, over the sheet. */
export function NotificationDetailOverlay({
  notification: { title, body, timestamp, characterName },
  onDismiss,
  actionScreen,
  onAction,
  testID = 'notification-detail',
}: Props) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  // A chat goes by the character's name. An empty name falls back to the label of the Matches tab,
  // just like an absent one.
  const nameOf = (screen: Screen) =>
    screen === 'Chat' ? characterName || t('tabs.matches') : t(TAB_LABEL_KEYS[screen]);
  // Kept in a constant, the test also tells TypeScript that `actionScreen` is set where the button
  // is drawn. It decides the look of the other button too: dismissing has the gradient only when
  // it stands alone.
  const hasAction = actionScreen && onAction;

  return (
    <PromptLayer onBackdropPress={onDismiss} cardTestID={`${testID}-card`} testID={testID}>
      <PromptBody testID={`${testID}-scroll`}>
        <View style={styles.texts}>
          <Text
            style={[TYPOGRAPHY.title, { color: colors.text.primary }]}
            accessibilityRole="header"
            testID={`${testID}-title`}
          >
            {title}
          </Text>
          <Text style={[TYPOGRAPHY.caption, { color: colors.text.secondary }]}>
            {getRelativeTime(t, timestamp)}
          </Text>
          <Text style={[styles.body, { color: colors.text.primary }]} testID={`${testID}-body`}>
            {body}
          </Text>
        </View>
      </PromptBody>
      <View style={styles.buttons}>
        {hasAction && (
          <Button
            variant="gradient"
            title={t('notifications.goToScreen', { screen: nameOf(actionScreen) })}
            numberOfLines={1}
            onPress={onAction}
            testID={`${testID}-action-button`}
          />
        )}
        <Button
          variant={hasAction ? 'outline' : 'gradient'}
          title={t('common.dismiss')}
          onPress={onDismiss}
          testID={`${testID}-dismiss-button`}
        />
      </View>
    </PromptLayer>
  );
}

/**
 * The body's margin adds to the gap of the column, so it stands further from the time than the
 * time does from the title.
 */
const styles = StyleSheet.create({
  texts: { alignSelf: 'stretch', gap: SPACING.xs },
  body: { ...TYPOGRAPHY.body, marginTop: SPACING.sm },
  buttons: { alignSelf: 'stretch', gap: SPACING.sm, marginTop: SPACING.xl },
});
