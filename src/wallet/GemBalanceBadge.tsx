import { useCallback, useState } from 'react';
import { Pressable, type StyleProp, type ViewStyle } from 'react-native';

import { navigationService } from '@/core/navigation';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';

import {
  FloatingEarnText,
  FloatingSpendCountdown,
  type BalanceChange,
} from './badge/BalanceChanges';
import { pill } from './badge/pill';
import { useIsStoreOpen } from './badge/useIsStoreOpen';
import { formatGemBalance } from './formatGemBalance';
import { usePayment } from './PaymentProvider';
import { SkeletonShimmer } from './SkeletonShimmer';

interface Props {
  style?: StyleProp<ViewStyle>;
  testID?: string;
}

export function GemBalanceBadge({ style, testID }: Props) {
  const { colors } = useTheme();
  const gemBalance = usePayment((wallet) => wallet.gemBalance);
  const isLoading = usePayment((wallet) => wallet.isLoading || !wallet.hasLoaded);
  const isStoreOpen = useIsStoreOpen();
  const { changes, endChange } = useBalanceChanges(gemBalance, isLoading);
  const part = (name: string) => testID && `${testID}-${name}`;

  return (
    <Pressable
      style={({ pressed }) => [
        pill.shape,
        { backgroundColor: colors.chat.otherMessage },
        pressed && { opacity: 0.7 },
        style,
      ]}
      onPress={() => navigationService.navigateToTab('Store')}
      disabled={isStoreOpen}
      accessibilityRole="button"
      accessibilityLabel={`${gemBalance} gems${isStoreOpen ? '' : '. Tap to open store.'}`}
      testID={testID ?? 'gem-balance-status'}
    >
      {isLoading ? (
        <SkeletonShimmer width={50} testID={part('skeleton')} />
      ) : (
        <Text style={[pill.text, { color: colors.chat.otherMessageText }]} numberOfLines={1}>
          💎 {formatGemBalance(gemBalance)}
        </Text>
      )}
      {changes
        .filter(({ fromValue, toValue }) => toValue < fromValue)
        .map((change, index) => (
          <FloatingSpendCountdown
            key={change.id}
            change={change}
            onEnd={endChange}
            testID={part(`spend-overlay-${index}`)}
          />
        ))}
      {changes
        .filter(({ fromValue, toValue }) => toValue > fromValue)
        .map((change, index) => (
          <FloatingEarnText
            key={change.id}
            change={change}
            onEnd={endChange}
            testID={part(`earn-animation-${index}`)}
          />
        ))}
    </Pressable>
  );
}

/** The gains and losses to show. What changes while the wallet loads is no news. */
function useBalanceChanges(gemBalance: number, isLoading: boolean) {
  const [changes, setChanges] = useState<BalanceChange[]>([]);
  const [last, setLast] = useState({ gemBalance, isLoading });
  if (last.gemBalance !== gemBalance || last.isLoading !== isLoading) {
    setLast({ gemBalance, isLoading });
    if (last.gemBalance !== gemBalance && !last.isLoading && !isLoading) {
      const id = (changes.at(-1)?.id ?? 0) + 1;
      setChanges([...changes, { id, fromValue: last.gemBalance, toValue: gemBalance }]);
    }
  }
  const endChange = useCallback(
    (ended: number) => setChanges((shown) => shown.filter(({ id }) => id !== ended)),
    [],
  );
  return { changes, endChange };
}
