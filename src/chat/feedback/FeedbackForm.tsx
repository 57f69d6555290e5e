import Ionicons from '@expo/vector-icons/Ionicons';
import { Pressable, StyleSheet, View } from 'react-native';

import { useTranslation } from '@/i18n/translator';
import { Button } from '@/ui/Button';
import { OptimizedImage } from '@/ui/OptimizedImage';
import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';
import type { PickedImage } from '@/ui/useImagePicker';

import { FeedbackField } from '../FeedbackField';
import type { FeedbackCategory } from '../types';

const CATEGORIES = [
  { value: 'bug', labelKey: 'feedback.categoryBug', icon: 'bug' },
  { value: 'suggestion', labelKey: 'feedback.categorySuggestion', icon: 'bulb' },
  { value: 'feature_request', labelKey: 'feedback.categoryFeature', icon: 'rocket' },
] as const;

interface FeedbackFormProps {
  category: FeedbackCategory | null;
  setCategory: (category: FeedbackCategory) => void;
  body: string;
  setBody: (body: string) => void;
  screenshot: PickedImage | null;
  onPickScreenshot: () => void;
  onRemoveScreenshot: () => void;
  isPickerOpen: boolean;
  isSubmitting: boolean;
  isFormValid: boolean;
  onSubmit: () => void;
}

export function FeedbackForm(form: FeedbackFormProps) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  return (
    <>
      <Text style={[styles.label, { color: colors.text.secondary }]}>
        {t('feedback.categoryLabel')}
      </Text>
      <Categories {...form} />
      <FeedbackField
        value={form.body}
        onChangeText={form.setBody}
        editable={!form.isSubmitting}
        placeholder={t('feedback.bodyPlaceholder')}
        accessibilityLabel={t('feedback.bodyPlaceholder')}
      />
      {form.category === 'bug' && <Screenshot {...form} />}
      <Button
        title={t('feedback.submitButton')}
        disabled={!form.isFormValid}
        busy={form.isSubmitting}
        onPress={form.onSubmit}
        style={!form.isFormValid && [styles.idle, { backgroundColor: colors.border.medium }]}
        textStyle={!form.isFormValid && { color: colors.text.secondary }}
      />
    </>
  );
}

function Categories({ category, setCategory, isSubmitting }: FeedbackFormProps) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  return (
    <View
      style={[styles.categories, { borderColor: colors.border.dark }]}
      accessibilityRole="radiogroup"
      accessibilityLabel={t('feedback.categoryLabel')}
    >
      {CATEGORIES.map(({ value, labelKey, icon }) => {
        const isChosen = value === category;
        const color = isChosen ? colors.white : colors.text.secondary;
        return (
          <Pressable
            key={value}
            style={[styles.category, isChosen && { backgroundColor: colors.primary }]}
            disabled={isSubmitting}
            onPress={() => setCategory(value)}
            accessibilityRole="radio"
            accessibilityLabel={t(labelKey)}
            aria-checked={isChosen}
          >
            <Ionicons name={isChosen ? icon : `${icon}-outline`} size={18} color={color} />
            <Text style={[TYPOGRAPHY.label, { color }]} numberOfLines={1} adjustsFontSizeToFit>
              {t(labelKey)}
            </Text>
          </Pressable>
        );
      })}
    </View>
  );
}

function Screenshot({ screenshot, isSubmitting, isPickerOpen, ...form }: FeedbackFormProps) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const pick = { onPress: form.onPickScreenshot, disabled: isSubmitting || isPickerOpen };
  if (!screenshot) {
    return <Button {...pick} variant="outline" icon="attach" title={t('feedback.addScreenshot')} />;
  }
  return (
    <View style={styles.attached}>
      <Pressable {...pick} accessibilityRole="button" accessibilityLabel="Replace screenshot">
        <OptimizedImage source={screenshot.uri} style={styles.thumbnail} accessibilityLabel="" />
      </Pressable>
      <Pressable
        style={[styles.remove, { backgroundColor: colors.surface }]}
        hitSlop={SPACING.md}
        disabled={isSubmitting}
        onPress={form.onRemoveScreenshot}
        accessibilityRole="button"
        accessibilityLabel="Remove screenshot"
      >
        <Ionicons name="close-circle" size={24} color={colors.text.secondary} />
      </Pressable>
    </View>
  );
}

const styles = StyleSheet.create({
  label: { ...TYPOGRAPHY.caption, letterSpacing: 0.5, textTransform: 'uppercase' },
  categories: {
    flexDirection: 'row',
    padding: SPACING.xs,
    borderWidth: 1,
    borderRadius: BORDER_RADIUS.md,
  },
  category: {
    flex: 1,
    alignItems: 'center',
    gap: 2,
    paddingHorizontal: SPACING.xs,
    paddingVertical: SPACING.sm,
    borderRadius: BORDER_RADIUS.sm,
  },
  idle: { opacity: 1 },
  attached: { alignSelf: 'flex-start', paddingTop: SPACING.sm, paddingEnd: SPACING.sm },
  thumbnail: { width: 80, height: 80, borderRadius: BORDER_RADIUS.md },
  remove: { position: 'absolute', top: 0, end: 0, borderRadius: BORDER_RADIUS.round },
});
