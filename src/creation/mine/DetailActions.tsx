/*
 * Lays out what the player can do with a character of their own: change who can see it, share it,
 * chat with it or discard it. Visibility changes and discarding go to own.ask, while sharing and
 * chatting go to the parent's callbacks. The progress of each action is read back from the store
 * of own, where it shows as a busy button or as an error under the section it belongs to.
 */
import { StyleSheet, View } from 'react-native';

import { useStore } from '@/core/Store';
import { useTranslation } from '@/i18n/translator';
import { Button } from '@/ui/Button';
import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

import { ErrorNote } from '../wizard/ErrorNote';

import type { Action, OwnCharacter } from './OwnCharacter';

/**
 * Prefix of the test IDs here, which therefore change together if it does.
 */
const ID = 'my-character-detail';

interface DetailActionsProps {
  own: OwnCharacter;
  name: string;
  onShare: () => void;
  onChat: () => void;
}

export function DetailActions({ own, name, onShare, onChat }: DetailActionsProps) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  // Takes the whole state because failureOf looks up an action by name. Any change in the store
  // therefore renders all the sections again.
  const state = useStore(own, (all) => all);
  // hasMatch decides the chat button's title, label and testID together. onChat is the same in
  // both cases, so the parent has to tell opening a chat from making a match.
  const { visibility, hasMatch } = state;
  const isPublic = visibility === 'public';
  const label = [TYPOGRAPHY.heading, { color: colors.text.primary }];
  // The public pill has no visible border but keeps a transparent one, so it is as large as the
  // private pill and the row doesn't shift when the visibility changes.
  const pill = isPublic
    ? { color: colors.white, backgroundColor: colors.status.success, borderColor: 'transparent' }
    : {
        color: colors.text.primary,
        backgroundColor: colors.background.tertiary,
        borderColor: colors.border.dark,
      };

  // Gives the error note of one action. A progress value is empty, 'busy' or a translation key:
  // empty and 'busy' show no note, and a key is translated into the message.
  function failureOf(action: Action, testID: string) {
    const progress = state[action];
    return progress && progress !== 'busy' && <ErrorNote text={t(progress)} testID={testID} />;
  }

  // Both visibility errors stand outside the choice of buttons, so a message shows whichever
  // buttons are drawn. The discard button is disabled while busy, whereas the others are given
  // busy.
  return (
    <>
      <View style={styles.section}>
        <View style={styles.row}>
          <Text style={label} accessibilityRole="header">
            {t('character.visibility')}
          </Text>
          <Text style={[styles.pill, pill]} testID={`${ID}-visibility-pill-${visibility}`}>
            {t(isPublic ? 'character.public' : 'character.private')}
          </Text>
        </View>
        {visibility === 'private' ? (
          <Button
            title={t('character.makePublic')}
            onPress={() => own.ask('makePublic')}
            busy={state.makePublic === 'busy'}
            accessibilityLabel="Make public"
            testID={`${ID}-make-public`}
          />
        ) : (
          <>
            <Button
              variant="quiet"
              icon="link"
              title={t('character.share')}
              onPress={onShare}
              accessibilityLabel="Share character"
              testID={`${ID}-share-button`}
            />
            <Button
              variant="outline"
              title={t('character.makePrivate')}
              onPress={() => own.ask('makePrivate')}
              busy={state.makePrivate === 'busy'}
              accessibilityLabel="Make private"
              testID={`${ID}-make-private`}
            />
          </>
        )}
        {failureOf('makePublic', `${ID}-make-public-error`)}
        {failureOf('makePrivate', `${ID}-make-private-error`)}
      </View>
      <View style={styles.section}>
        <Text style={label} accessibilityRole="header">
          {t('character.chat')}
        </Text>
        <Button
          title={t(hasMatch ? 'character.openChat' : 'character.match')}
          onPress={onChat}
          busy={state.chat === 'busy'}
          accessibilityLabel={hasMatch ? 'Open chat' : 'Match'}
          testID={hasMatch ? `${ID}-open-chat` : `${ID}-match`}
        />
        {failureOf('chat', `${ID}-match-error`)}
      </View>
      <View style={styles.section}>
        <Button
          variant="outline"
          title={t('character.discard')}
          onPress={() => own.ask('discard')}
          disabled={state.discard === 'busy'}
          style={{ borderColor: colors.status.error }}
          textStyle={{ color: colors.status.error }}
          accessibilityLabel={`Discard ${name}`}
          testID={`${ID}-discard`}
        />
        {failureOf('discard', `${ID}-discard-error`)}
      </View>
    </>
  );
}

/**
 * The pill is a Text, and iOS needs overflow hidden to clip a Text's background to its rounded
 * corners.
 */
const styles = StyleSheet.create({
  section: { gap: SPACING.md },
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  pill: {
    ...TYPOGRAPHY.label,
    fontFamily: 'DMSans-SemiBold',
    paddingVertical: SPACING.xs,
    paddingHorizontal: SPACING.md,
    borderWidth: 1,
    borderRadius: BORDER_RADIUS.round,
    overflow: 'hidden',
  },
});
