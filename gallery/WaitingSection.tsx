/*
 * Shows what the app displays while it waits, fails or has nothing to list, along with two hooks
 * that drive changing numbers. The components are given fixed props and a retry handler that does
 * nothing, so these specimens need no server. The live part is `Numbers`, which owns the
 * countdown's target and the count of completions and feeds both hooks. It is a component of its
 * own, so its state changes render it again without the rest of the section.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { AnimatedLogo } from '@/ui/AnimatedLogo';
import { EmptyState } from '@/ui/EmptyState';
import { FullScreenLoader } from '@/ui/FullScreenLoader';
import { GradientButton } from '@/ui/GradientButton';
import { GrainOverlay } from '@/ui/GrainOverlay';
import { LoadErrorState } from '@/ui/LoadErrorState';
import { MeshGradient } from '@/ui/MeshGradient';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TypingDotsIndicator } from '@/ui/TypingDotsIndicator';
import { TYPOGRAPHY } from '@/ui/typography';
import { UpdateCheckIndicator } from '@/ui/UpdateCheckIndicator';
import { useCountdownTimer } from '@/ui/useCountdownTimer';
import { useCountUp } from '@/ui/useCountUp';

import { row, Section, Specimen } from './Section';

export function WaitingSection() {
  const { colors, theme } = useTheme();
  return (
    <Section title="While something happens">
      <Specimen label="MeshGradient, GrainOverlay, AnimatedLogo" style={styles.screen}>
        <View style={[styles.brand, { backgroundColor: colors.backgroundPrimary }]}>
          <MeshGradient theme={theme} />
          <GrainOverlay />
          <AnimatedLogo textColor={colors.logo} />
        </View>
      </Specimen>
      <Specimen label="LoadErrorState" style={styles.screen}>
        <LoadErrorState
          message="We couldn't load your profile. Please check your connection and try again."
          onRetry={() => {}}
        />
      </Specimen>
      <Specimen label="FullScreenLoader" style={styles.screen}>
        <FullScreenLoader text="Painting your date" subtext="This takes about a minute" />
      </Specimen>
      <Specimen label="EmptyState" style={styles.screen}>
        <EmptyState title="No matches yet" message="Somebody is waiting to be found.">
          <GradientButton title="Start Swiping" />
        </EmptyState>
      </Specimen>
      <Specimen label="UpdateCheckIndicator">
        <UpdateCheckIndicator phase="checking" />
        <UpdateCheckIndicator phase="downloading" />
        <UpdateCheckIndicator phase="updating" color={colors.text.secondary} />
      </Specimen>
      <Specimen label="TypingDotsIndicator">
        <TypingDotsIndicator />
        <TypingDotsIndicator dotColor={colors.primary} dotSize={12} />
      </Specimen>
      <Specimen label="useCountdownTimer, useCountUp" style={row}>
        <Numbers />
      </Specimen>
    </Section>
  );
}

function Numbers() {
  const { colors } = useTheme();
  // The date is made in an initializer and kept in state, so the hook gets the same object on
  // later renders and not a target that moves on with the clock. It starts 36 × 3,600,000 =
  // 129,600,000 ms ahead, which is a day and a half.
  const [target, setTarget] = useState(() => new Date(Date.now() + 36 * 3_600_000));
  // A new target does not reset this count, so it adds up over all countdowns since mounting and
  // shows how often the callback has really run.
  const [completions, setCompletions] = useState(0);
  // The doubled arrow is needed: `useState` calls a function it is given, so the outer one is the
  // initializer and the inner one is the value kept. The callback thus has the same identity on
  // every render, and its updater form reads the current count and not the one from the first
  // render.
  const [countCompletion] = useState(() => () => setCompletions((count) => count + 1));
  const { formatted, isComplete } = useCountdownTimer(target, countCompletion);
  // The claim button below starts from the value shown at that moment, so with 120 on screen it
  // asks for a run from 120 to 620, and a second press in mid-run goes on from wherever the number
  // stands.
  const balance = useCountUp(120, { duration: 1500 });

  // Digits of equal width and a minimum width keep the buttons beside the numbers from shifting as
  // the digits change.
  const number = [TYPOGRAPHY.headline, styles.number, { color: colors.text.primary }];
  return (
    <>
      <Text style={number}>{isComplete ? `Done: ${completions}` : formatted}</Text>
      <GradientButton
        size="small"
        title="3 seconds"
        onPress={() => setTarget(new Date(Date.now() + 3000))}
      />
      <Text style={number}>{balance.formatted}</Text>
      <GradientButton
        size="small"
        title="Claim 500"
        onPress={() => balance.startAnimation(balance.value, balance.value + 500)}
      />
    </>
  );
}

/**
 * The full-screen components get a fixed height here, which gives `flex: 1` in `brand` a definite
 * space to fill.
 */
const styles = StyleSheet.create({
  screen: { height: 420, padding: 0 },
  brand: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  number: { minWidth: 112, fontVariant: ['tabular-nums'] },
});
