import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { useTranslation } from '@/i18n/translator';
import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { TextInput } from '@/ui/TextInput';
import { useTheme } from '@/ui/ThemeProvider';

const BIO_MAX_LENGTH = 500;
const WARN_FROM = 450;

interface BioFieldProps {
  bio: string;
  onChange: (bio: string) => void;
  onFocus: () => void;
}

export function BioField({ bio, onChange, onFocus }: BioFieldProps) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const [isFocused, setIsFocused] = useState(false);
  return (
    <View style={styles.area}>
      <TextInput
        style={[
          styles.field,
          {
            color: colors.text.primary,
            backgroundColor: colors.inputBg,
            borderColor: isFocused ? colors.primary : colors.border.medium,
          },
        ]}
        value={bio}
        onChangeText={(text) => onChange(text.slice(0, BIO_MAX_LENGTH))}
        onFocus={() => {
          setIsFocused(true);
          onFocus();
        }}
        onBlur={() => setIsFocused(false)}
        placeholder={t('onboarding.bioPlaceholder')}
        placeholderTextColor={colors.placeholder}
        maxLength={BIO_MAX_LENGTH}
        multiline
        textAlignVertical="top"
        accessibilityLabel="Bio text field"
        testID="onboarding-profile-bio-input"
      />
      <Text
        style={[
          styles.counter,
          { color: bio.length < WARN_FROM ? colors.text.tertiary : colors.text.warning },
        ]}
      >
        {bio.length}/{BIO_MAX_LENGTH}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  area: { alignSelf: 'stretch', gap: SPACING.xs },
  field: {
    minHeight: 120,
    maxHeight: 200,
    padding: SPACING.lg,
    borderWidth: 1.5,
    borderRadius: BORDER_RADIUS.lg,
    fontFamily: 'DMSans-Regular',
    fontSize: 16,
    lineHeight: 22,
  },
  counter: { alignSelf: 'flex-end', fontFamily: 'DMSans-Regular', fontSize: 12 },
});
