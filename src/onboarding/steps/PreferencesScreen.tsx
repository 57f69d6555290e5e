/*
 * Asks whom the user is interested in and plays a film to match behind the toggles. `selection`
 * drives everything: its value picks the poster, and its index in the options picks the film and
 * the genders to send. Going on tells the server the list of genders and keeps the single word in
 * the onboarding data, where the gender step reads it to order its options.
 */
import { useIsFocused } from '@react-navigation/native';
import { useMemo, useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import { useTranslation } from '@/i18n/translator';
import { GradientButton } from '@/ui/GradientButton';
import { impactLight } from '@/ui/haptics';
import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

import { OnboardingScreenWrapper } from '../frame/OnboardingScreenWrapper';
import { useOnboarding } from '../OnboardingProvider';
import type { Gender, InterestedIn } from '../types';
import { PREFERENCE_FILMS } from '../videos/films';
import { getLocalizedPreferenceUri } from '../videos/remoteVideos';
import { useVideoSources } from '../videos/useVideoSources';
import { VideoBox } from '../videos/VideoBox';
import { VideoPlayer, type PlayerCallbacks } from '../videos/VideoPlayer';

import { useStepContinue } from './useStepContinue';

interface PreferenceOption {
  /**
   * Kept in the onboarding data, and also the key of the option's film and poster.
   */
  value: InterestedIn;
  /**
   * A closed set of three translation keys, so a misspelt one does not compile. `Both` goes with
   * the value 'everyone'.
   */
  labelKey: `onboarding.preference${'Men' | 'Women' | 'Both'}`;
  /** What the server is told. */
  genders: Gender[];
}

/**
 * The order counts twice: the toggles show in it, and `videos` is mapped from it, so that one
 * `index` points at the same option in this list and in `sources`.
 */
const PREFERENCE_OPTIONS: readonly PreferenceOption[] = [
  {
    value: 'men',
    labelKey: 'onboarding.preferenceMen',
    genders: ['male'],
  },
  {
    value: 'women',
    labelKey: 'onboarding.preferenceWomen',
    genders: ['female'],
  },
  {
    value: 'everyone',
    labelKey: 'onboarding.preferenceBoth',
    genders: ['male', 'female', 'non-binary'],
  },
];

export function PreferencesScreen() {
  const { t, i18n } = useTranslation();
  const { colors } = useTheme();
  const { data } = useOnboarding();
  const continueWith = useStepContinue('preferences', 'SizzleReel');
  // Starts at 'men' when there is no stored answer, so one option is selected from the start and
  // the button needs no disabled state.
  const [selection, setSelection] = useState(data.interestedIn ?? 'men');
  // Not -1 for any selection, as the options cover all three values of `InterestedIn`.
  const index = PREFERENCE_OPTIONS.findIndex(({ value }) => value === selection);

  const { language } = i18n;
  // `useVideoSources` gets the same array until the language changes. Tapping a toggle leaves the
  // list alone and only moves `index`.
  const videos = useMemo(
    () =>
      PREFERENCE_OPTIONS.map(({ value }) => ({
        name: value,
        asset: PREFERENCE_FILMS[value].video,
        remoteUri: getLocalizedPreferenceUri(language, value),
      })),
    [language],
  );
  // Read by position: with 'women' selected, `index` is 1 and the player gets `sources[1]`.
  const { sources, playerCallbacks } = useVideoSources(videos, '[PreferencesScreen]');

  // The haptic call comes first and is awaited, so poster, film and toggle change together once it
  // has resolved.
  const choose = async (value: InterestedIn) => {
    await impactLight();
    setSelection(value);
  };

  // For 'everyone' the server gets all three genders, while the onboarding data gets just the
  // word. The defaults turn an index without an option into an empty list where destructuring
  // undefined would throw.
  const handleContinue = () => {
    const { genders = [] } = PREFERENCE_OPTIONS[index] ?? {};
    void continueWith({ interested_genders: genders }, { interestedIn: selection });
  };

  // The poster follows `selection` directly and needs no source, so it can change even while the
  // film for that option has none; the player is then given null.
  return (
    <OnboardingScreenWrapper>
      <Text style={[styles.title, { color: colors.text.primary }]} accessibilityRole="header">
        {t('onboarding.preferencesTitle')}
      </Text>
      <VideoBox
        poster={PREFERENCE_FILMS[selection].poster}
        player={<AndroidPreferencePlayer source={sources[index] ?? null} {...playerCallbacks} />}
      >
        <View style={styles.toggles} accessibilityRole="radiogroup">
          {PREFERENCE_OPTIONS.map(({ value, labelKey }) => {
            const isSelected = value === selection;
            return (
              <Pressable
                key={value}
                style={({ pressed }) => [
                  styles.toggle,
                  { backgroundColor: isSelected ? colors.primary : colors.background.secondary },
                  pressed && styles.pressed,
                ]}
                onPress={() => void choose(value)}
                accessibilityRole="radio"
                aria-checked={isSelected}
                testID={`preferences-toggle-${value}`}
              >
                <Text
                  style={[
                    styles.label,
                    { color: colors.text.primary },
                    isSelected && styles.selectedLabel,
                  ]}
                  numberOfLines={1}
                  adjustsFontSizeToFit
                >
                  {t(labelKey)}
                </Text>
              </Pressable>
            );
          })}
        </View>
      </VideoBox>
      <View style={styles.footer}>
        <GradientButton
          title={t('common.next')}
          onPress={handleContinue}
          testID="preferences-continue-button"
        />
      </View>
    </OnboardingScreenWrapper>
  );
}

/**
 * The callbacks come from `useVideoSources` and are handed on to `VideoPlayer` as they are.
 */
interface AndroidPreferencePlayerProps extends PlayerCallbacks {
  source: string | null;
}

/** Runs on while the choice is on the screen, not beneath the later steps. */
function AndroidPreferencePlayer(props: AndroidPreferencePlayerProps) {
  // `useIsFocused` renders its component again when the focus changes. Called here, it redraws the
  // player alone and not the whole screen with its toggles.
  return <VideoPlayer {...props} loop isPlaying={useIsFocused()} />;
}

/**
 * `selectedLabel` stands last in the label's style list, so its white replaces the theme's text
 * colour on the selected toggle.
 */
const styles = StyleSheet.create({
  title: {
    marginTop: SPACING.xl,
    marginBottom: SPACING.lg,
    marginHorizontal: SPACING.xl,
    fontFamily: 'DMSans-Bold',
    fontSize: 22,
    textAlign: 'center',
  },
  toggles: {
    position: 'absolute',
    bottom: SPACING.lg,
    alignSelf: 'center',
    width: '100%',
    // Wider than the video on a small screen, so that the words have room.
    minWidth: 300,
    flexDirection: 'row',
    gap: SPACING.md,
    paddingHorizontal: SPACING.lg,
  },
  toggle: {
    flex: 1,
    alignItems: 'center',
    paddingHorizontal: SPACING.md,
    paddingVertical: 10,
    borderRadius: BORDER_RADIUS.xl,
  },
  pressed: { opacity: 0.8 },
  label: TYPOGRAPHY.label,
  selectedLabel: {
    color: '#FFFFFF',
    textShadowColor: 'rgba(0, 0, 0, 0.3)',
    textShadowOffset: { width: 0, height: 1 },
    textShadowRadius: 2,
  },
  footer: { paddingHorizontal: SPACING.xl, paddingTop: SPACING.lg, paddingBottom: SPACING.xxl },
});
