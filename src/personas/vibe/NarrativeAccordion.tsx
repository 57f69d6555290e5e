import { LayoutAnimation, Pressable, StyleSheet } from 'react-native';
import Animated, { useAnimatedStyle, withTiming } from 'react-native-reanimated';

import { useTranslation } from '@/i18n/translator';
import { AS_TEXT } from '@/onboarding/zodiac';
import { isLayoutRTL } from '@/ui/layoutDirection';
import { SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';
import { useReducedMotionPreference } from '@/ui/useReducedMotionPreference';

import { Panel } from './Panel';

interface Props {
  title: string;
  content: string;
  level: number;
  isLocked?: boolean;
  isExpanded: boolean;
  onToggle: () => void;
  testID?: string;
}

const TURN_MS = 200;

export function NarrativeAccordion(props: Props) {
  const { title, content, level, isLocked = false, isExpanded, onToggle, testID } = props;
  const { t } = useTranslation();
  const { colors } = useTheme();
  const isMotionReduced = useReducedMotionPreference();
  const color = isLocked ? colors.text.tertiary : colors.text.primary;

  const rotate = `${isExpanded ? 90 : isLayoutRTL() ? 180 : 0}deg`;
  const turn = useAnimatedStyle(() => ({
    transform: [{ rotate: withTiming(rotate, { duration: TURN_MS }) }],
  }));

  const toggle = () => {
    if (!isMotionReduced) {
      LayoutAnimation.configureNext(LayoutAnimation.create(TURN_MS, 'easeInEaseOut', 'opacity'));
    }
    onToggle();
  };

  return (
    <Panel testID={testID}>
      <Pressable
        onPress={toggle}
        disabled={isLocked}
        style={({ pressed }) => [styles.header, pressed && styles.pressed]}
        accessibilityRole="button"
        accessibilityLabel={isLocked ? `${title}, Level ${level}, Locked` : title}
        accessibilityHint={isLocked ? 'Section is locked' : 'Tap to expand or collapse'}
        aria-expanded={isExpanded}
      >
        <Animated.View style={turn}>
          <Text style={[styles.chevron, { color }]}>{`▶${AS_TEXT}`}</Text>
        </Animated.View>
        <Text style={[styles.title, { color }]}>{title}</Text>
        {isLocked && (
          <Text style={[TYPOGRAPHY.caption, { color }]}>
            {t('levelUp.levelDisplay', { level })}
          </Text>
        )}
      </Pressable>
      {isExpanded && !isLocked && (
        <Text style={[styles.content, { color: colors.text.secondary }]}>{content}</Text>
      )}
    </Panel>
  );
}

const styles = StyleSheet.create({
  header: { flexDirection: 'row', alignItems: 'center', gap: SPACING.sm, padding: SPACING.lg },
  pressed: { opacity: 0.7 },
  chevron: { fontSize: 10 },
  title: { ...TYPOGRAPHY.label, flex: 1, fontFamily: 'DMSans-SemiBold' },
  content: { ...TYPOGRAPHY.body, paddingHorizontal: SPACING.lg, paddingBottom: SPACING.lg },
});
