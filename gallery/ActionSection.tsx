/*
 * Shows the app's buttons, icons, header and text input side by side in the gallery, in states
 * worth comparing by eye. The section is one tree of Specimen blocks, and most controls in it have
 * no handler and only display a state. The one piece of state, loading, belongs to the small
 * 'Generate more' button. Colours come from the current theme, so the specimens change with it,
 * while the shapes are fixed in the styles at the end.
 */
import Ionicons from '@expo/vector-icons/Ionicons';
import { NavigationContainer } from '@react-navigation/native';
import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { AnimatedButton } from '@/ui/AnimatedButton';
import { Button, ButtonRow } from '@/ui/Button';
import { CentredHeader } from '@/ui/CentredHeader';
import { DirectionalIcon } from '@/ui/DirectionalIcon';
import { GradientButton } from '@/ui/GradientButton';
import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { ShareButton } from '@/ui/ShareButton';
import { Text } from '@/ui/Text';
import { TextInput } from '@/ui/TextInput';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

import { row, Section, Specimen } from './Section';

/**
 * Each variant becomes a row of three buttons, as it is, disabled and busy, so six variants give
 * eighteen. The name also serves as React key and title, so it must be unique. 'as const' keeps
 * the names as literal types; without it they would widen to string.
 */
const VARIANTS = ['gradient', 'solid', 'danger', 'quiet', 'outline', 'plain'] as const;

/**
 * The long German titles show how a button copes with more text than usual; in the ButtonRow the
 * second is held to one line and the first is not. CentredHeader gets a NavigationContainer of its
 * own, and with documentTitle disabled that container leaves the title of the browser's tab alone.
 */
export function ActionSection() {
  const { colors } = useTheme();
  // Only the last small GradientButton reads this; the large 'Continue' with loading set stays
  // busy for good.
  const [loading, setLoading] = useState(false);
  // One element used in three large buttons, the disabled one among them, which is therefore
  // handed the same white icon.
  const gem = <Ionicons name="diamond" size={18} color={colors.white} />;

  return (
    <Section title="Things to touch">
      <Specimen label="Button: as it is, disabled, busy">
        {VARIANTS.map((variant) => (
          <ButtonRow key={variant}>
            <Button variant={variant} title={variant} />
            <Button variant={variant} title={variant} disabled />
            <Button variant={variant} title={variant} busy />
          </ButtonRow>
        ))}
      </Specimen>
      <Specimen label="Button: icon, pill, small; ButtonRow with long titles" style={row}>
        <Button variant="outline" icon="play" title="Watch an ad" />
        <Button pill title="Confirm" />
        <Button size="small" pill variant="quiet" icon="camera" title="Change" />
        <ButtonRow style={{ width: '100%' }}>
          <Button variant="quiet" title="Vielleicht später noch einmal" />
          <Button variant="gradient" title="Weiter zum Geschäft" numberOfLines={1} />
        </ButtonRow>
      </Specimen>
      <Specimen label="GradientButton">
        <GradientButton title="Start Swiping" />
        <GradientButton title="Continue" leadingIcon={gem} />
        <GradientButton title="Continue" disabled leadingIcon={gem} />
        <GradientButton title="Continue" loading />
        <GradientButton
          title="Charaktererstellung für 350 Edelsteine fortsetzen"
          leadingIcon={gem}
        />
      </Specimen>
      <Specimen label="GradientButton, small; the last one loads when pressed" style={row}>
        <GradientButton size="small" title="Select" />
        <GradientButton size="small" title="Select" disabled />
        <GradientButton
          size="small"
          title="Generate more"
          loading={loading}
          onPress={() => {
            setLoading(true);
            // Nothing is loaded here: the timer ends the busy state after 1.5 seconds, so that the
            // change can be watched in both directions.
            setTimeout(() => setLoading(false), 1500);
          }}
        />
      </Specimen>
      <Specimen label="AnimatedButton, ShareButton" style={row}>
        <AnimatedButton
          scaleValue={0.85}
          style={[styles.round, { borderColor: colors.swipe.reject }]}
        >
          <Ionicons name="close" size={32} color={colors.swipe.reject} />
        </AnimatedButton>
        <AnimatedButton
          scaleValue={0.85}
          style={[styles.round, { borderColor: colors.swipe.superLike }]}
        >
          <Ionicons name="star" size={28} color={colors.swipe.superLike} />
        </AnimatedButton>
        <AnimatedButton
          scaleValue={0.85}
          style={[styles.round, { borderColor: colors.swipe.like }]}
        >
          <Ionicons name="heart" size={30} color={colors.swipe.like} />
        </AnimatedButton>
        <ShareButton onShare={async () => ({ title: 'zavrin', shareText: 'Come and play' })} />
      </Specimen>
      <Specimen label="DirectionalIcon" style={row}>
        <DirectionalIcon name="chevron-back" size={28} color={colors.text.primary} />
        <DirectionalIcon name="arrow-back" size={24} color={colors.text.primary} />
        <DirectionalIcon name="chevron-forward" size={18} color={colors.text.tertiary} />
        <DirectionalIcon name="send" size={16} color={colors.primary} />
      </Specimen>
      <Specimen label="CentredHeader" style={styles.bare}>
        <NavigationContainer documentTitle={{ enabled: false }}>
          <CentredHeader
            arrow={<DirectionalIcon name="chevron-back" size={26} color={colors.text.primary} />}
            backTestID="back"
          >
            <Text style={[TYPOGRAPHY.heading, { color: colors.text.primary }]}>Settings</Text>
          </CentredHeader>
        </NavigationContainer>
      </Specimen>
      <Specimen label="TextInput">
        <TextInput
          placeholder="Say something nice"
          placeholderTextColor={colors.placeholder}
          style={[styles.input, { backgroundColor: colors.inputBg, color: colors.text.primary }]}
        />
      </Specimen>
    </Section>
  );
}

/**
 * Border colours are left out because they come from the theme, and the round buttons add theirs
 * where they are used. In input the typography is spread first, so the padding and radius after it
 * win.
 */
const styles = StyleSheet.create({
  bare: { padding: 0 },
  round: {
    width: 64,
    height: 64,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: BORDER_RADIUS.round,
    borderWidth: 2,
  },
  input: {
    ...TYPOGRAPHY.lead,
    padding: SPACING.md,
    borderRadius: BORDER_RADIUS.md,
  },
});
