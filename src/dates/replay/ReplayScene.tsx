import { StyleSheet, View } from 'react-native';

import { OptimizedImage } from '@/ui/OptimizedImage';
import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

import { cleanChoiceText, CUSTOM_CHOICE_ID } from '../reader/choiceText';
import type { DateSceneRecord } from '../types';

interface Speaker {
  characterName: string;
  characterAvatar?: string;
}

/** What the user did at the end of a scene; empty where that isn't known. */
export function answerOf({ choices, user_choice_id, custom_text }: DateSceneRecord): string {
  const choice = choices?.find(({ id }) => id === user_choice_id);
  if (choice) return cleanChoiceText(choice.text);
  return user_choice_id === CUSTOM_CHOICE_ID ? (custom_text ?? '') : '';
}

/** A scene as it was played: the story, the character's line and the user's answer. */
export function ReplayScene({ scene, ...speaker }: Speaker & { scene: DateSceneRecord }) {
  const { colors } = useTheme();
  const { chat } = colors;
  const answer = answerOf(scene);

  return (
    <>
      <Text style={[styles.story, { color: colors.text.primary }]}>{scene.narrative}</Text>
      {!!scene.character_dialogue && (
        <View style={styles.row}>
          <Avatar {...speaker} />
          <View style={[styles.bubble, styles.theirs, { backgroundColor: chat.otherMessage }]}>
            <Text style={[TYPOGRAPHY.body, { color: chat.otherMessageText }]}>
              {scene.character_dialogue}
            </Text>
          </View>
        </View>
      )}
      {answer !== '' && (
        <View
          style={[styles.bubble, styles.mine, { backgroundColor: chat.myMessage }]}
          testID="date-replay-answer"
        >
          <Text style={[TYPOGRAPHY.body, { color: chat.myMessageText }]}>{answer}</Text>
        </View>
      )}
    </>
  );
}

function Avatar({ characterName, characterAvatar }: Speaker) {
  const { colors } = useTheme();
  const [initial] = characterName;
  return (
    <OptimizedImage
      source={characterAvatar}
      preset="chatAvatar"
      contentPosition="top"
      style={styles.avatar}
      accessibilityLabel={`${characterName} avatar`}
      fallback={
        <View
          style={[styles.avatar, styles.placeholder, { backgroundColor: colors.primary }]}
          accessibilityLabel={`${characterName} avatar placeholder`}
        >
          <Text style={[TYPOGRAPHY.label, { color: colors.white }]}>{initial}</Text>
        </View>
      }
    />
  );
}

const styles = StyleSheet.create({
  story: { ...TYPOGRAPHY.story, marginBottom: SPACING.sm },
  row: { flexDirection: 'row', alignItems: 'flex-end', gap: SPACING.sm },
  avatar: { width: 32, height: 32, borderRadius: BORDER_RADIUS.round },
  placeholder: { alignItems: 'center', justifyContent: 'center' },
  bubble: {
    maxWidth: '75%',
    paddingVertical: 10,
    paddingHorizontal: 14,
    borderRadius: BORDER_RADIUS.xl,
  },
  theirs: { borderBottomStartRadius: SPACING.xs },
  mine: { alignSelf: 'flex-end', borderBottomEndRadius: SPACING.xs },
});
