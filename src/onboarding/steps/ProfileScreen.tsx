/*
 * Takes an optional photo and bio and ends the onboarding. Both flow into `useProfileSubmission`,
 * whose handlers the buttons call and whose flags decide what lies over the screen: the overlay
 * while completing, then the gift popup. Photo and submission report through the same toast. The
 * connection decides which button stands foremost, continuing or skipping.
 */
import { useNavigation, usePreventRemove } from '@react-navigation/native';
import { useEffect, useRef } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import { useTranslation } from '@/i18n/translator';
import { Button } from '@/ui/Button';
import { GradientButton } from '@/ui/GradientButton';
import { SPACING } from '@/ui/scales';

import { OnboardingHeader } from '../frame/OnboardingHeader';
import { OnboardingScreenWrapper } from '../frame/OnboardingScreenWrapper';
import { Toast } from '../frame/Toast';
import { useToast } from '../frame/useToast';
import { FreeGemsPopup } from '../gift/FreeGemsPopup';
import { useOnboarding } from '../OnboardingProvider';
import { ProfilePhoto } from '../photo/ProfilePhoto';
import { useProfilePhoto } from '../photo/useProfilePhoto';
import { useProfileSubmission } from '../profile/useProfileSubmission';
import { useOnboardingSync } from '../sync/useOnboardingSync';

import { BioField } from './BioField';
import { CompletionOverlay } from './CompletionOverlay';
import type { OnboardingNavigation } from './routes';

/** The keyboard has come up by then. */
const SCROLL_DELAY_MS = 300;

/** The last step: a photo and a few words, or neither. */
export function ProfileScreen() {
  const { t } = useTranslation();
  const navigation = useNavigation<OnboardingNavigation>();
  const { data, setBio } = useOnboarding();
  const { isOnline } = useOnboardingSync();
  const { message, showToast } = useToast();
  // Must come before the submission, which takes the photo's URL from it.
  const photo = useProfilePhoto(showToast);
  // The field needs a string, the onboarding data holds null for no bio. Clearing the field writes
  // null again, so an empty string is not stored as a second form of the same answer.
  const bio = data.bio ?? '';
  const handleBioChange = (text: string) => setBio(text || null);
  const submission = useProfileSubmission({
    photoUrl: photo.photoUrl,
    bio,
    showInlineToast: showToast,
  });
  // The two flags also hold the user here: while either is true, leaving is blocked for the
  // header's back button as well, and the empty callback drops the attempt without a message.
  const { handleContinue, handleSkip, handleGiftDismiss, isCompleting, isGiftVisible } = submission;
  // Somebody who left now would miss the gift.
  usePreventRemove(isCompleting || isGiftVisible, () => {});

  const scrollArea = useRef<ScrollView>(null);
  // A ref, since the timer's id must outlast a render and nothing is drawn from it.
  const scrollTimer = useRef<ReturnType<typeof setTimeout>>(undefined);
  // The ref is read at unmount, not at mount, so the latest timer is the one cancelled. If the
  // field was never focused, clearing undefined does nothing.
  useEffect(() => () => clearTimeout(scrollTimer.current), []);
  // Brings the bio field and the buttons below it into view once the keyboard is up. A second
  // focus within the delay restarts the wait, so the area scrolls once.
  const showBioField = () => {
    clearTimeout(scrollTimer.current);
    scrollTimer.current = setTimeout(() => scrollArea.current?.scrollToEnd(), SCROLL_DELAY_MS);
  };

  // Compared with null and not tested for truth: a progress of 0 is an upload that has just begun.
  const isUploading = photo.uploadProgress !== null;
  // Online, the main button continues and waits for a running upload; offline, skipping takes its
  // place and continuing becomes the plain button. Overlay and popup come after the wrapper, so
  // they are drawn over the header too. The overlay is mounted only when needed, whereas the popup
  // stays mounted and follows `visible`.
  return (
    <>
      <OnboardingScreenWrapper>
        <Toast message={message} top={SPACING.sm} />
        <OnboardingHeader
          title={t('onboarding.profileTitle')}
          showBackButton
          onBackPress={() => navigation.popTo('Birthday')}
          testID="profile-screen-header"
        />
        <ScrollView
          ref={scrollArea}
          contentContainerStyle={styles.content}
          showsVerticalScrollIndicator={false}
          keyboardShouldPersistTaps="handled"
        >
          <ProfilePhoto photo={photo} isOnline={isOnline} />
          <BioField bio={bio} onChange={handleBioChange} onFocus={showBioField} />
          <View style={styles.buttons}>
            {isOnline ? (
              <>
                <GradientButton
                  title={t('onboarding.letsGo')}
                  onPress={() => void handleContinue()}
                  disabled={isUploading}
                  loading={submission.isLoading}
                  testID="onboarding-profile-continue-button"
                />
                <Button
                  variant="plain"
                  title={t('onboarding.skipForNow')}
                  onPress={() => void handleSkip()}
                  disabled={submission.isLoading}
                  accessibilityLabel="Skip for now"
                  testID="onboarding-profile-skip-button"
                />
              </>
            ) : (
              <>
                <GradientButton
                  title={t('onboarding.skipForNow')}
                  onPress={() => void handleSkip()}
                  loading={submission.isLoading}
                  testID="onboarding-profile-skip-button-primary"
                />
                <Button
                  variant="plain"
                  title={t('onboarding.continueWithBioOnly')}
                  onPress={() => void handleContinue()}
                  disabled={submission.isLoading}
                  accessibilityLabel="Continue with bio only"
                  testID="onboarding-profile-continue-button-secondary"
                />
              </>
            )}
          </View>
        </ScrollView>
      </OnboardingScreenWrapper>
      {isCompleting && <CompletionOverlay />}
      <FreeGemsPopup visible={isGiftVisible} onDismiss={() => void handleGiftDismiss()} />
    </>
  );
}

/**
 * Content and buttons both grow: on a tall screen the buttons sit at the bottom, and when the
 * content is taller than the screen it simply scrolls.
 */
const styles = StyleSheet.create({
  content: {
    flexGrow: 1,
    alignItems: 'center',
    gap: SPACING.xl,
    paddingHorizontal: SPACING.xl,
    paddingTop: SPACING.sm,
    paddingBottom: SPACING.lg,
  },
  buttons: { flexGrow: 1, alignSelf: 'stretch', justifyContent: 'flex-end', gap: SPACING.xs },
});
