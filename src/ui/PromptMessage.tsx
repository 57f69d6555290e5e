/*
 * Shows a round disc with an icon or a portrait, then an optional badge, a title and a text, all
 * inside the scrolling body of a prompt. The portrait goes through the optimized image, whose
 * fallback is the icon, so a missing address and a failed download end in the same picture.
 */
import Ionicons from '@expo/vector-icons/Ionicons';
import type { ComponentProps, ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { OptimizedImage } from './OptimizedImage';
import { PromptBody } from './PromptBody';
import { BORDER_RADIUS, SPACING } from './scales';
import { Text } from './Text';
import { useTheme } from './ThemeProvider';
import { TYPOGRAPHY } from './typography';

interface PromptMessageProps {
  icon: ComponentProps<typeof Ionicons>['name'];
  iconSize?: number;
  iconColor?: string;
  /**
   * Replaces the tinted disc as a whole, so it brings its own transparency if it needs one.
   */
  discColor?: string;
  /** The address of a portrait, which takes the place of the icon. */
  picture?: string | null;
  /** Above the title. */
  badge?: ReactNode;
  title: string;
  body: string;
  /**
   * The title and the text add "-title" and "-body" to it; the bare name is left for the prompt
   * around them.
   */
  testID: string;
}

/** What a `PromptModal` has to say, under an icon. */
export function PromptMessage({
  icon,
  iconSize = 32,
  iconColor,
  discColor,
  picture,
  badge,
  title,
  body,
  testID,
}: PromptMessageProps) {
  const { colors } = useTheme();
  // The suffix 1F is an alpha of 31 in 255, about 12 percent, so the primary colour has to be
  // written with six hex digits for the disc to be a faint tint of it.
  return (
    <PromptBody>
      <View style={[styles.disc, { backgroundColor: discColor ?? `${colors.primary}1F` }]}>
        <OptimizedImage
          source={picture}
          preset="listAvatar"
          style={styles.picture}
          accessibilityLabel=""
          fallback={<Ionicons name={icon} size={iconSize} color={iconColor ?? colors.primary} />}
        />
      </View>
      {badge}
      <Text
        style={[styles.title, { color: colors.text.primary }]}
        accessibilityRole="header"
        testID={`${testID}-title`}
      >
        {title}
      </Text>
      <Text style={[styles.body, { color: colors.text.secondary }]} testID={`${testID}-body`}>
        {body}
      </Text>
    </PromptBody>
  );
}

/**
 * The disc doesn't clip what it holds, so the portrait needs round corners of its own.
 */
const styles = StyleSheet.create({
  disc: {
    width: 64,
    height: 64,
    alignItems: 'center',
    justifyContent: 'center',
    marginBottom: SPACING.lg,
    borderRadius: BORDER_RADIUS.round,
  },
  picture: { width: '100%', height: '100%', borderRadius: BORDER_RADIUS.round },
  title: { ...TYPOGRAPHY.title, textAlign: 'center' },
  body: { ...TYPOGRAPHY.body, marginTop: SPACING.sm, textAlign: 'center' },
});
