/*
 * Offers the ways to bring a resting character back: a free refill, or else gems and perhaps an
 * ad. It only chooses the buttons and reports taps through the callbacks; loading flags, prices
 * and counts come from the parent, which also does the paying.
 */
import { StyleSheet, View } from 'react-native';

import { useTranslation } from '@/i18n/translator';
import { Button } from '@/ui/Button';
import { SPACING } from '@/ui/scales';

import { STAMINA_REFILL_COST_GEMS } from '../StaminaProvider';

export interface WakeUpProps {
  characterName: string;
  /** With gems. */
  onWakeUp: () => void;
  isWakeUpLoading?: boolean;
  /**
   * Only shown and read aloud. `onWakeUp` is not told the amount, so the parent must charge the
   * same one.
   */
  refillCostGems?: number;
  onWatchAd?: () => void;
  /**
   * The ad button needs this and `onWatchAd` both, and no free refill on offer.
   */
  canWatchAd?: boolean;
  isAdLoading?: boolean;
  /**
   * Counts only together with `onUseFreeRefill`: with 2 refills but no handler, the button for
   * gems appears.
   */
  freeRefillCount?: number;
  onUseFreeRefill?: () => void;
  /**
   * A prefix: "chat" gives "chat-wake-up-button". Without it the buttons carry no test id.
   */
  testID?: string;
}

/** Who holds a free refill is offered nothing that costs. */
export function WakeUpButtons({
  characterName: name,
  onWakeUp,
  isWakeUpLoading = false,
  refillCostGems: cost = STAMINA_REFILL_COST_GEMS,
  onWatchAd,
  canWatchAd = false,
  isAdLoading = false,
  freeRefillCount: count = 0,
  onUseFreeRefill,
  testID,
}: WakeUpProps) {
  const { t } = useTranslation();
  const isFree = count > 0 && onUseFreeRefill !== undefined;
  // Shared by the free and the paid button, since one loading flag stands for both. While it is
  // set, the button is disabled, so a second tap can't start another refill.
  const wakeUp = { pill: true, disabled: isWakeUpLoading, style: isWakeUpLoading && styles.dimmed };

  return (
    <View style={styles.buttons}>
      {isFree ? (
        <Button
          {...wakeUp}
          variant="gradient"
          icon="flash"
          title={t('character.useFreeRefill', { count })}
          onPress={onUseFreeRefill}
          accessibilityLabel={`Use a free refill to bring ${name} back`}
          testID={testID && `${testID}-free-refill-button`}
        />
      ) : (
        <Button
          {...wakeUp}
          title={t('character.bringThemBack', { cost })}
          onPress={onWakeUp}
          accessibilityLabel={`Bring ${name} back for ${cost} gems`}
          testID={testID && `${testID}-wake-up-button`}
        />
      )}
      {!isFree && canWatchAd && onWatchAd && (
        <Button
          pill
          variant="outline"
          icon="play"
          title={t('character.watchAdToWakeUp')}
          busy={isAdLoading}
          onPress={onWatchAd}
          accessibilityLabel={`Watch ad to wake up ${name}`}
          style={isAdLoading && styles.dimmed}
          testID={testID && `${testID}-watch-ad-button`}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  buttons: { width: '100%', maxWidth: 320, marginTop: SPACING.md, gap: SPACING.sm },
  dimmed: { opacity: 0.6 },
});
