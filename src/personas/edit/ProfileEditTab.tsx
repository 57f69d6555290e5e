import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { useTranslation } from '@/i18n/translator';
import { AnswerField } from '@/ui/AnswerField';
import { noteTouch, useTakesTouches } from '@/ui/impatientTaps';
import { SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

import { AvatarField } from './AvatarField';
import { BirthdayField } from './BirthdayField';
import { Field, GenderChoices } from './fields';
import { LocationField } from './LocationField';
import { toggleInterest } from './profileForm';
import { SaveButton } from './SaveButton';
import { useProfileForm, type ProfileFormHost } from './useProfileForm';

const NAME_MAX_LENGTH = 100;
const BIO_MAX_LENGTH = 500;

interface ProfileEditTabProps extends ProfileFormHost {
  onAvatarUpload?: () => void;
  hideSaveButton?: boolean;
  /** Then the form has come back where the save button was, and further taps may still land there. */
  hasSaved?: boolean;
}

export function ProfileEditTab({
  onAvatarUpload,
  hideSaveButton,
  hasSaved,
  ...host
}: ProfileEditTabProps) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const { bottom } = useSafeAreaInsets();
  const { form, isDirty, isSaving, change, save } = useProfileForm(host);
  const takesTouches = useTakesTouches() || !hasSaved;

  return (
    // What was changed during a save would be lost to its reload.
    <View
      style={[styles.form, (isSaving || !takesTouches) && styles.frozen]}
      onStartShouldSetResponderCapture={noteTouch}
    >
      <AvatarField persona={host.persona} onUploaded={onAvatarUpload} />
      <Field label={t('profile.fieldName')}>
        <AnswerField
          style={styles.name}
          value={form.name}
          onChangeText={(name) => change({ name })}
          editable={!isSaving}
          placeholder={t('profile.namePlaceholder')}
          maxLength={NAME_MAX_LENGTH}
          accessibilityLabel={t('profile.fieldName')}
        />
      </Field>
      <Field label={t('profile.fieldBio')}>
        <AnswerField
          style={styles.bio}
          value={form.bio}
          onChangeText={(bio) => change({ bio })}
          editable={!isSaving}
          placeholder={t('profile.bioPlaceholder')}
          maxLength={BIO_MAX_LENGTH}
          multiline
          textAlignVertical="top"
          accessibilityLabel={t('profile.fieldBio')}
        />
        <Text style={[styles.counter, { color: colors.text.secondary }]}>
          {form.bio.length}/{BIO_MAX_LENGTH}
        </Text>
      </Field>
      <BirthdayField
        birthday={form.birthday}
        isLocked={Boolean(host.persona.birthday_edited_at)}
        onChange={change}
      />
      <GenderChoices
        label={t('profile.fieldGender')}
        isChosen={(gender) => gender === form.gender}
        onPress={(gender) => change({ gender })}
        describe={(gender) => t('profile.selectGender', { gender })}
      />
      <GenderChoices
        label={t('profile.fieldInterestedIn')}
        isChosen={(gender) => form.interests.includes(gender)}
        onPress={(gender) => change({ interests: toggleInterest(form.interests, gender) })}
        describe={(gender) => t('profile.interestedInOption', { gender })}
        hint={t('profile.toggleInterestHint')}
      />
      <LocationField timezone={form.timezone} onChange={(timezone) => change({ timezone })} />
      {isDirty && !hideSaveButton && (
        <View style={{ paddingBottom: bottom + SPACING.xl }}>
          <SaveButton isSaving={isSaving} onPress={save} />
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  form: { gap: SPACING.lg },
  frozen: { pointerEvents: 'box-only' },
  name: { ...TYPOGRAPHY.lead, minHeight: 50 },
  bio: { ...TYPOGRAPHY.lead, minHeight: 100, paddingVertical: SPACING.md },
  counter: { ...TYPOGRAPHY.caption, alignSelf: 'flex-end' },
});
