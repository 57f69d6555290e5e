/*
 * Shows the stamina, energy and gem components, partly from fixed props and partly in small flows
 * that can be played through. WakeUp walks a tired character through a paid wake-up, and Energy
 * gives its dialog the data and the promises it works with. Both wait on the same short timer
 * where a request would take time. The balances are plain props, so a purchase does not lower
 * them.
 */
import Ionicons from '@expo/vector-icons/Ionicons';
import { useState, type ComponentProps } from 'react';
import { StyleSheet, View } from 'react-native';

import type { RewardedAdState } from '@/store/types';
import { Button } from '@/ui/Button';
import { SPACING } from '@/ui/scales';
import { StatusDot } from '@/ui/StatusDot';
import { useTheme } from '@/ui/ThemeProvider';
import { EnergyDialog } from '@/wallet/energy/EnergyDialog';
import { InsufficientGemsContent, InsufficientGemsModal } from '@/wallet/InsufficientGemsModal';
import { StaminaGauge } from '@/wallet/StaminaGauge';
import { TiredStateBanner } from '@/wallet/TiredStateBanner';

import { row, Section, Specimen } from './Section';

const nothing = () => {};
/**
 * Resolves after 1.2 seconds and never rejects. A flow that should fail has to bring that about
 * after the wait, as restore and watch do.
 */
const aMoment = () => new Promise<void>((resolve) => setTimeout(resolve, 1200));

const RESTING = { characterName: 'Mara', minutesToThreshold: 85, onWakeUp: nothing };
const SHORTFALL = { gemsNeeded: 50, currentBalance: 20, actionLabel: 'bring Mara back' };

export function MeterSection() {
  const [isShort, setIsShort] = useState(false);
  const close = () => setIsShort(false);
  return (
    <Section title="Meters">
      <Specimen label="StaminaGauge: full, half, a quarter, low, empty" style={styles.gauges}>
        {[20, 10, 5, 3, 0].map((current) => (
          <Gauge key={current} current={current} showNumeric />
        ))}
      </Specimen>
      <Specimen label="StatusDot: online, busy, resting" style={row}>
        {['online', 'busy', 'resting'].map((status) => (
          <StatusDot key={status} status={status} size={14} />
        ))}
      </Specimen>
      <WakeUp />
      <Specimen label="TiredStateBanner: a free refill, an ad, collapsed" style={styles.chat}>
        <TiredStateBanner {...RESTING} freeRefillCount={2} onUseFreeRefill={nothing} />
        <TiredStateBanner {...RESTING} canWatchAd onWatchAd={nothing} />
        <TiredStateBanner {...RESTING} collapsed />
      </Specimen>
      <Specimen label="EnergyModal" style={row}>
        <Energy title="With a countdown" gemBalance={420} minutes={36} />
        <Energy title="Short of gems, with an ad" gemBalance={20} minutes={36} hasAd />
        <Energy title="Everything fails" gemBalance={420} hasAd fails />
      </Specimen>
      <Specimen label="InsufficientGemsModal">
        <Button title="Spend too much" onPress={() => setIsShort(true)} />
        <InsufficientGemsModal
          {...SHORTFALL}
          visible={isShort}
          onCancel={close}
          onGoToStore={close}
        />
      </Specimen>
      <Specimen label="InsufficientGemsContent" style={styles.layer}>
        <InsufficientGemsContent
          {...SHORTFALL}
          onCancel={nothing}
          onGoToStore={nothing}
          testID="gems-layer"
        />
      </Specimen>
    </Section>
  );
}

/**
 * The props are spread after maximum, so 20 is a default that a caller can override. It is also
 * what the row of gauges is measured against: 10 is half, 5 a quarter. The icon replaces any
 * children passed in.
 */
function Gauge(props: ComponentProps<typeof StaminaGauge>) {
  const { colors } = useTheme();
  return (
    <StaminaGauge maximum={20} {...props}>
      <Ionicons name="person" size={22} color={colors.text.tertiary} />
    </StaminaGauge>
  );
}

function WakeUp() {
  // The steps go round in this order, and each is moved on by something else: pay starts the
  // payment, the timer begins the refill, the gauge reports it complete, the banner reports that
  // it has left, and the button returns to resting. If one of the two components failed to report,
  // the flow would stay at its step.
  const [step, setStep] = useState<'resting' | 'paying' | 'refilling' | 'leaving' | 'awake'>(
    'resting',
  );
  const pay = () => {
    setStep('paying');
    void aMoment().then(() => setStep('refilling'));
  };
  // The gauge stands at 2 of 20 until the payment is through and gets 20 in the same render as
  // isRefilling, so the rise and the flag arrive together. The banner stays mounted during
  // leaving, because removing it then would cut its exit short and onExitComplete would not bring
  // the flow to awake.
  return (
    <Specimen label="A paid wake-up" style={styles.wakeUp}>
      <View style={styles.header}>
        <Gauge
          current={step === 'resting' || step === 'paying' ? 2 : 20}
          size={56}
          strokeWidth={3}
          isRefilling={step === 'refilling'}
          onRefillComplete={() => setStep('leaving')}
        />
      </View>
      {step === 'awake' ? (
        <Button variant="plain" title="Tire her out" onPress={() => setStep('resting')} />
      ) : (
        <TiredStateBanner
          {...RESTING}
          onWakeUp={pay}
          isWakeUpLoading={step === 'paying'}
          isExiting={step === 'leaving'}
          onExitComplete={() => setStep('awake')}
          testID="wake-up"
        />
      )}
    </Specimen>
  );
}

/**
 * The minutes count from the press that opens the dialog. The fails flag applies to the refill and
 * the ad alike.
 */
interface EnergyProps {
  title: string;
  gemBalance: number;
  minutes?: number;
  hasAd?: boolean;
  fails?: boolean;
}

function Energy({ title, gemBalance, minutes = 0, hasAd = false, fails = false }: EnergyProps) {
  // Also tells whether the dialog is open: null is closed, any time is open.
  const [nextRegenAt, setNextRegenAt] = useState<string | null>(null);
  const [state, setState] = useState<RewardedAdState>('idle');
  // Worked out at the press and not at mount, so the countdown begins with its full length however
  // long the page has been open. With 36 the time lies 36 × 60,000 milliseconds ahead; with the
  // default of 0 it is the present moment.
  const open = () => setNextRegenAt(new Date(Date.now() + minutes * 60_000).toISOString());
  const close = () => setNextRegenAt(null);
  // Hands the outcome to the dialog as a promise: it resolves without a value, or rejects after
  // the same wait when fails is set.
  const restore = async () => {
    await aMoment();
    if (fails) throw new Error('Refused');
  };
  const watch = () => {
    setState('showing');
    void aMoment().then(() => setState(fails ? 'error' : 'granted'));
  };
  // Derived from the state, so that the error, hasAdFailure and the state passed to the dialog
  // cannot contradict one another.
  const error = state === 'error' ? 'ad-load-failed' : null;

  return (
    <>
      <Button size="small" title={title} onPress={open} />
      <EnergyDialog
        visible={nextRegenAt !== null}
        gemBalance={gemBalance}
        gemCost={50}
        nextRegenAt={nextRegenAt}
        restore={restore}
        ad={{ isReady: hasAd, state, error, hasAdFailure: error !== null, watch }}
        adReward={10}
        onDismiss={close}
        onRewarded={close}
        onGoToStore={close}
      />
    </>
  );
}

/**
 * The gauges copy row and then add their own spacing, which wins over the same keys in row. The
 * minimum height of wakeUp keeps a floor under the specimen when the banner gives way to a single
 * button.
 */
const styles = StyleSheet.create({
  gauges: { ...row, rowGap: SPACING.xl, paddingBottom: SPACING.xxl },
  chat: { paddingHorizontal: 0, gap: 0 },
  wakeUp: { paddingHorizontal: 0, minHeight: 256 },
  header: { alignItems: 'center' },
  layer: { height: 380 },
});
