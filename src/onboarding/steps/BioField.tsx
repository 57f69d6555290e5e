/*
 * Shows the multiline bio field with a character counter beneath it. The parent owns the text:
 * each edit goes out through `onChange`, cut to the maximum, and comes back as `bio`, from which
 * the counter is drawn.
 */
import { StyleSheet, View } from 'react-native';

import { useTranslation } from '@/i18n/translator';
import { AnswerField } from '@/ui/AnswerField';
import { SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

const BIO_MAX_LENGTH = 500;
/**
 * From this length on the counter takes the warning colour: 449 is still tertiary, 450 warns.
 */
const WARN_FROM = 450;

interface BioFieldProps {
  bio: string;
  onChange: (bio: string) => void;
  onFocus: () => void;
}

/**
 * The length is capped twice, by the field's `maxLength` and by the slice, so `onChange` never
 * passes on more than 500 UTF-16 units. The counter shows the same units, so one emoji can count
 * as two or more.
 */
export function BioField({ bio, onChange, onFocus }: BioFieldProps) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  return (
    <View style={styles.area}>
      <AnswerField
        style={styles.field}
        value={bio}
        onChangeText={(text) => onChange(text.slice(0, BIO_MAX_LENGTH))}
        onFocus={onFocus}
        placeholder={t('onboarding.bioPlaceholder')}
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
    ...TYPOGRAPHY.lead,
    minHeight: 120,
    maxHeight: 200,
    paddingVertical: SPACING.lg,
    lineHeight: 22,
  },
  counter: { ...TYPOGRAPHY.caption, alignSelf: 'flex-end' },
});
