/*
 * Types out one paragraph and turns taps into progress. Taps around the text arrive at the outer
 * Pressable and go through the typewriter's skip(), while taps on the text are handled by
 * TypewriterText itself. Both ways first complete the text and then call onAdvance, and they
 * differ in whether the next page fades in.
 */
import { useRef, useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import { useTranslation } from '@/i18n/translator';
import { SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

import { PAGE } from './page';
import { TypewriterText, type TypewriterHandle } from './TypewriterText';

interface NarrationProps {
  text: string;
  /** Its number in the scene. */
  paragraph: number;
  disabled: boolean;
  /**
   * `fades` is true for a tap beside the text and false for one on the text.
   */
  onAdvance: (how: { fades: boolean }) => void;
}

/** One paragraph. The first tap shows it whole, the next one turns the page. */
export function Narration({ text, paragraph, disabled, onAdvance }: NarrationProps) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const typewriter = useRef<TypewriterHandle>(null);
  // Holds the number of the paragraph that was completed, not a flag. When the paragraph goes from
  // 2 to 3, `finished` is still 2, so the hint hides in that same render without a reset.
  // Paragraphs count from 1, so 0 matches none.
  const [finished, setFinished] = useState(0);
  const isWhole = finished === paragraph;

  const handleContinue = () => {
    // skip() acts as well as answers: on a half-typed text it shows the rest and returns false, so
    // the page stays. Only on a whole text does it return true.
    if (typewriter.current?.skip()) onAdvance({ fades: true });
  };

  return (
    <Pressable
      onPress={handleContinue}
      disabled={disabled}
      style={styles.area}
      accessibilityRole="button"
      accessibilityLabel={text}
      accessibilityHint={t('date.tapToContinue')}
      testID="date-scene-tap-area"
    >
      <View style={PAGE}>
        <TypewriterText
          ref={typewriter}
          text={text}
          style={[TYPOGRAPHY.story, { color: colors.text.primary }]}
          onComplete={() => setFinished(paragraph)}
          onTapWhileComplete={() => onAdvance({ fades: false })}
        />
      </View>
      {/* Keeps its room while it is unseen, or the paragraph would jump when it comes. */}
      <Text
        style={[
          styles.hint,
          { color: colors.text.secondary },
          (!isWhole || disabled) && styles.unseen,
        ]}
        aria-hidden={!isWhole || disabled}
      >
        {t('date.tapToContinue')}
      </Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  area: { flexGrow: 1, minHeight: 200, justifyContent: 'center', paddingVertical: SPACING.xl },
  hint: { ...TYPOGRAPHY.note, marginTop: SPACING.xxl, textAlign: 'center' },
  unseen: { opacity: 0 },
});
