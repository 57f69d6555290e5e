/*
 * Renders the closing step of the wizard: a square picture, a title that greets the character by
 * name, an optional tagline and two buttons. It keeps no state and neither fetches nor navigates;
 * the data comes in as props, and each button only calls back to the parent. The start button
 * hands over the same ids, name and picture that the screen is showing, so the chat can open
 * without looking them up again.
 */
import { ScrollView, StyleSheet, View } from 'react-native';

import { useTranslation } from '@/i18n/translator';
import { Button } from '@/ui/Button';
import { GradientButton } from '@/ui/GradientButton';
import { OptimizedImage } from '@/ui/OptimizedImage';
import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

import type { WizardRoutes } from '../wizard/routes';
import { StepFrame } from '../wizard/StepFrame';

/**
 * The params of the Done route are props here, so a parent can spread the route in and then
 * override single values with fresher ones.
 */
type DoneScreenProps = WizardRoutes['Done'] & {
  onStartChatting: (chat: {
    matchId: string;
    characterId: string;
    characterName: string;
    characterAvatar?: string;
  }) => void;
  onBackToExplore: () => void;
  testID?: string;
};

export function DoneScreen({
  characterId,
  matchId,
  name,
  referenceImageUrl: picture,
  tagline,
  onStartChatting,
  onBackToExplore,
  testID = 'character-creation-done',
}: DoneScreenProps) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  // Depends on the theme, so it can't live in the static sheet below. The hero and the outline
  // button share it.
  const panel = { backgroundColor: colors.background.secondary };

  // The scroll content pads itself by SPACING.xl on both sides, so adding twice that to the
  // maximum leaves 480 for the content. The `!!` before the tagline turns an empty string into
  // false, which renders nothing, where a bare string would stand outside a Text.
  return (
    <StepFrame maxWidth={480 + 2 * SPACING.xl} testID={testID}>
      <ScrollView contentContainerStyle={styles.content}>
        <View style={[styles.hero, panel]} testID={`${testID}-hero`}>
          <OptimizedImage
            source={picture}
            preset="characterCard"
            contentPosition="top"
            style={StyleSheet.absoluteFill}
            accessibilityLabel={`${name} reference image`}
          />
        </View>
        <Text
          style={[styles.title, { color: colors.text.primary }]}
          accessibilityRole="header"
          testID={`${testID}-title`}
        >
          {t('characterCreation.meetName', { name })}
        </Text>
        {!!tagline && (
          <Text
            style={[styles.tagline, { color: colors.text.secondary }]}
            testID={`${testID}-tagline`}
          >
            {tagline}
          </Text>
        )}
        <View style={styles.buttons}>
          <GradientButton
            title={t('characterCreation.startChatting')}
            onPress={() =>
              onStartChatting({
                matchId,
                characterId,
                characterName: name,
                characterAvatar: picture,
              })
            }
            style={styles.start}
            testID={`${testID}-start-chatting`}
          />
          <Button
            variant="outline"
            title={t('characterCreation.backToExplore')}
            onPress={onBackToExplore}
            style={panel}
            textStyle={styles.back}
            accessibilityLabel="Back to Explore"
            testID={`${testID}-back-to-explore`}
          />
        </View>
      </ScrollView>
    </StepFrame>
  );
}

/**
 * In `content`, flexGrow lets a short page fill the height and be centred, while a taller one
 * still scrolls. The image fills the hero absolutely, so `overflow` is what clips it to the
 * rounded corners. The title's fontSize must follow the spread to win over the one in the
 * typography.
 */
const styles = StyleSheet.create({
  content: { flexGrow: 1, justifyContent: 'center', gap: SPACING.xl, padding: SPACING.xl },
  hero: {
    width: 240,
    height: 240,
    alignSelf: 'center',
    borderRadius: BORDER_RADIUS.xxl,
    overflow: 'hidden',
  },
  title: { ...TYPOGRAPHY.headline, fontSize: 30, textAlign: 'center' },
  tagline: { ...TYPOGRAPHY.lead, textAlign: 'center' },
  buttons: { gap: SPACING.md },
  back: { fontSize: 15 },
  start: { borderRadius: BORDER_RADIUS.md },
});
