/*
 * Puts the whole gallery together: the providers outside, then one scrolling page with a bar of
 * switches above the sections. The switches for theme, direction and weight act on shared state,
 * which is why no section receives them as props. Two of them reach for globalThis.location and
 * globalThis.sandboxDevice, so the host has to supply both.
 */
import { useFonts } from 'expo-font';
import { StatusBar } from 'expo-status-bar';
import { useEffect } from 'react';
import { I18nManager, Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { SafeAreaProvider } from 'react-native-safe-area-context';

import { translator } from '@/i18n/translator';
import { refreshBoldText, useBoldText } from '@/ui/boldText';
import { FONT_FACES } from '@/ui/fontFaces';
import { isLayoutRTL } from '@/ui/layoutDirection';
import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { ThemeProvider, useTheme } from '@/ui/ThemeProvider';
import { ToastLayer } from '@/ui/ToastLayer';
import { TYPOGRAPHY } from '@/ui/typography';

import { ActionSection } from './ActionSection';
import { CharacterSection } from './CharacterSection';
import { ChatSection } from './ChatSection';
import { FeedbackSection } from './FeedbackSection';
import { FoundationSection } from './FoundationSection';
import { InvitationSection } from './InvitationSection';
import { LevelSection } from './LevelSection';
import { MeterSection } from './MeterSection';
import { ModalSection } from './ModalSection';
import { NotificationSection } from './NotificationSection';
import { PersonaSection } from './PersonaSection';
import { PictureSection } from './PictureSection';
import { WaitingSection } from './WaitingSection';

/** The shared components in their states. */
export function Gallery() {
  // False until the font files are loaded. Page is mounted only after that, so no section is laid
  // out in a fallback font first. ToastLayer does not wait for the fonts and sits outside the
  // ScrollView.
  const [fontsLoaded] = useFonts(FONT_FACES);
  return (
    <SafeAreaProvider>
      <GestureHandlerRootView>
        <ThemeProvider>
          {fontsLoaded && <Page />}
          <ToastLayer />
        </ThemeProvider>
      </GestureHandlerRootView>
    </SafeAreaProvider>
  );
}

function Page() {
  const { colors, theme, setPreference } = useTheme();
  const { enabled: isBold } = useBoldText();
  const isRTL = isLayoutRTL();

  // Keeps the language in step with the direction, Arabic for right to left and English otherwise,
  // so that the mirrored layout is seen with a script that reads that way. The promise is not
  // awaited.
  useEffect(() => {
    void translator.changeLanguage(isRTL ? 'ar' : 'en');
  }, [isRTL]);

  // React Native applies forceRTL at the next start, so the reload has to follow it. The reload
  // also throws away whatever the sections hold in their state.
  const turnLayout = () => {
    I18nManager.forceRTL(!isRTL);
    globalThis.location.reload();
  };
  // React does not notice an assignment to a global property, so the new value is written first
  // and refreshBoldText is called after it. The switch then follows what useBoldText reports, not
  // the press itself.
  const changeWeight = () => {
    globalThis.sandboxDevice.fontWeightAdjustment = isBold ? 0 : 300;
    void refreshBoldText();
  };

  // The sticky index 0 means the bar, which must therefore stay the first child; a section put
  // before it would stick in its place. The bar paints its own background because the sections
  // scroll underneath it.
  return (
    <ScrollView
      style={{ backgroundColor: colors.background.primary }}
      contentContainerStyle={styles.page}
      stickyHeaderIndices={[0]}
    >
      <View style={[styles.bar, { backgroundColor: colors.background.primary }]}>
        <Text style={[styles.wordmark, { color: colors.logo }]}>zavrin</Text>
        <Switch
          label="Dark"
          on={theme === 'dark'}
          onPress={() => setPreference(theme === 'dark' ? 'light' : 'dark')}
        />
        <Switch label="Right to left" on={isRTL} onPress={turnLayout} />
        <Switch label="Bold text" on={isBold} onPress={changeWeight} />
      </View>
      <FoundationSection />
      <ActionSection />
      <WaitingSection />
      <PictureSection />
      <FeedbackSection />
      <MeterSection />
      <LevelSection />
      <ChatSection />
      <CharacterSection />
      <InvitationSection />
      <PersonaSection />
      <NotificationSection />
      <ModalSection />
      <StatusBar style="auto" />
    </ScrollView>
  );
}

/**
 * Keeps no state: it shows what it is given and leaves the change to onPress. The role and
 * aria-checked tell a screen reader what the colour tells the eye.
 */
function Switch({ label, on, onPress }: { label: string; on: boolean; onPress: () => void }) {
  const { colors } = useTheme();
  return (
    <Pressable
      onPress={onPress}
      accessibilityRole="switch"
      aria-checked={on}
      style={[
        styles.switch,
        { backgroundColor: on ? colors.primary : colors.background.secondary },
      ]}
    >
      <Text style={[TYPOGRAPHY.body, { color: on ? colors.white : colors.text.primary }]}>
        {label}
      </Text>
    </Pressable>
  );
}

/**
 * The page fills a narrow window and stops at 1120, centred. The wordmark grows to take the free
 * width, which pushes the switches to the far end of the bar, and they wrap when there is no room.
 */
const styles = StyleSheet.create({
  page: {
    width: '100%',
    maxWidth: 1120,
    alignSelf: 'center',
    paddingHorizontal: SPACING.lg,
    paddingBottom: SPACING.xxl,
  },
  bar: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    gap: SPACING.sm,
    paddingVertical: SPACING.md,
  },
  wordmark: { ...TYPOGRAPHY.headline, flexGrow: 1 },
  switch: {
    paddingVertical: SPACING.sm,
    paddingHorizontal: SPACING.md,
    borderRadius: BORDER_RADIUS.round,
  },
});
