import { useState } from 'react';
import { Platform, Pressable, StyleSheet, View, type TextProps } from 'react-native';

import { useTranslation } from '@/i18n/translator';
import { SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

const FOLDED_LINES = 3;

export function BioSection({ description }: { description: string }) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const [isExpanded, setExpanded] = useState(false);
  const [lines, setLines] = useState(0);

  // A browser tells only the height of a text.
  const counting: TextProps =
    Platform.OS === 'web'
      ? {
          onLayout: ({ nativeEvent }) =>
            setLines(Math.round(nativeEvent.layout.height / TYPOGRAPHY.lead.lineHeight)),
        }
      : { onTextLayout: ({ nativeEvent }) => setLines(nativeEvent.lines.length) };

  return (
    <View style={styles.bio}>
      <Text
        {...counting}
        style={[TYPOGRAPHY.lead, { color: colors.text.secondary }]}
        numberOfLines={isExpanded ? undefined : FOLDED_LINES}
        testID="character-profile-description"
      >
        {description}
      </Text>
      {lines >= FOLDED_LINES && (
        <Pressable
          style={styles.toggle}
          onPress={() => setExpanded(!isExpanded)}
          hitSlop={SPACING.md}
          accessibilityRole="button"
          aria-expanded={isExpanded}
          testID="bio-read-more-toggle"
        >
          <Text style={[TYPOGRAPHY.label, { color: colors.primary }]}>
            {t(isExpanded ? 'character.readLess' : 'character.readMore')}
          </Text>
        </Pressable>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  bio: { gap: SPACING.xs },
  toggle: { alignSelf: 'flex-start' },
});
