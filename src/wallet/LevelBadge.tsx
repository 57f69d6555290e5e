import { StyleSheet, View, type StyleProp, type TextStyle, type ViewStyle } from 'react-native';

import { useTranslation } from '@/i18n/translator';
import { BORDER_RADIUS } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';

type Variant = 'primary' | 'secondary' | 'compact' | 'outline';
type Size = 'small' | 'medium' | 'large';

interface Props {
  level: number;
  variant?: Variant;
  size?: Size;
  prefix?: string;
  showPrefix?: boolean;
  style?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
  testID?: string;
}

interface Look {
  pill?: ViewStyle;
  text: TextStyle;
}

const SIZES: Record<Size, Look> = {
  small: { pill: { paddingHorizontal: 8, paddingVertical: 2 }, text: { fontSize: 11 } },
  medium: { text: { fontSize: 13 } },
  large: {
    pill: { paddingHorizontal: 14, paddingVertical: 6, borderRadius: BORDER_RADIUS.lg },
    text: { fontSize: 16 },
  },
};

export function LevelBadge({
  level,
  variant = 'primary',
  size = 'medium',
  prefix,
  showPrefix = true,
  style,
  textStyle,
  testID,
}: Props) {
  const { t } = useTranslation();
  const look = useLook(variant);
  return (
    <View style={[styles.pill, look.pill, SIZES[size].pill, style]} testID={testID}>
      <Text style={[styles.text, look.text, SIZES[size].text, textStyle]}>
        {showPrefix ? `${prefix ?? t('character.levelPrefix')} ${level}` : level}
      </Text>
    </View>
  );
}

function useLook(variant: Variant): Look {
  const { colors, theme } = useTheme();
  switch (variant) {
    case 'primary':
      return { pill: { backgroundColor: colors.primary }, text: { color: colors.white } };
    case 'secondary':
      return {
        pill: {
          paddingVertical: 4,
          backgroundColor: colors.background.secondary,
          borderWidth: theme === 'dark' ? 1 : 0,
          borderColor: colors.border.medium,
        },
        text: { fontFamily: 'DMSans-SemiBold', color: colors.text.secondary },
      };
    case 'compact':
      return {
        pill: { ...styles.circle, backgroundColor: colors.primary },
        text: { color: colors.white },
      };
    case 'outline':
      return {
        pill: { borderWidth: 1.5, borderColor: colors.primary },
        text: { color: colors.primary },
      };
  }
}

const styles = StyleSheet.create({
  pill: {
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 10,
    paddingVertical: 3,
    borderRadius: BORDER_RADIUS.md,
  },
  // At least: with a prefix or a size's margins it grows to a pill, where a circle would cut the text.
  circle: {
    minWidth: 32,
    minHeight: 32,
    paddingHorizontal: 0,
    paddingVertical: 0,
    borderRadius: 16,
  },
  text: { fontFamily: 'DMSans-Bold' },
});
