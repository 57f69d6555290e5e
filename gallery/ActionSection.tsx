import Ionicons from '@expo/vector-icons/Ionicons';
import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { AnimatedButton } from '@/ui/AnimatedButton';
import { DirectionalIcon } from '@/ui/DirectionalIcon';
import { GradientButton } from '@/ui/GradientButton';
import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { ShareButton } from '@/ui/ShareButton';
import { TextInput } from '@/ui/TextInput';
import { useTheme } from '@/ui/ThemeProvider';

import { row, Section, Specimen } from './Section';

export function ActionSection() {
  const { colors } = useTheme();
  const [loading, setLoading] = useState(false);
  const gem = <Ionicons name="diamond" size={18} color={colors.white} />;

  return (
    <Section title="Things to touch">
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

const styles = StyleSheet.create({
  round: {
    width: 64,
    height: 64,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: BORDER_RADIUS.round,
    borderWidth: 2,
  },
  input: {
    padding: SPACING.md,
    borderRadius: BORDER_RADIUS.md,
    fontFamily: 'DMSans-Regular',
    fontSize: 16,
  },
});
