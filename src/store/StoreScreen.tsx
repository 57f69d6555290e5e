import { RefreshControl, ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { navigationService } from '@/core/navigation';
import { useLayoutMode } from '@/core/useLayoutMode';
import { ConfettiAnimation } from '@/ui/ConfettiAnimation';
import { SPACING } from '@/ui/scales';
import { useTheme } from '@/ui/ThemeProvider';
import { getCharacterCreationFreeBalance, usePayment } from '@/wallet/PaymentProvider';

import { CheckInSection } from './CheckInSection';
import { DailyGems } from './screen/DailyGems';
import { FreeCharactersCard } from './screen/FreeCharactersCard';
import { StoreBannerCard } from './screen/StoreBannerCard';
import { StoreGemAdCard } from './screen/StoreGemAdCard';
import { useConfetti } from './screen/useConfetti';
import { useStoreVisits } from './screen/useStoreVisits';

const openCommunity = () =>
  navigationService.navigate('MainTabs', {
    screen: 'Explore',
    params: { screen: 'ExploreGrid', params: { initialSegment: 'customs' } },
  });

export function StoreScreen() {
  const { colors } = useTheme();
  const { top, bottom } = useSafeAreaInsets();
  const { isWide } = useLayoutMode();
  const banners = usePayment((wallet) => wallet.storeBanners);
  const freeCharacters = usePayment((wallet) =>
    getCharacterCreationFreeBalance(wallet.featureCredits),
  );
  const pull = useStoreVisits();
  const { showsConfetti, celebrate } = useConfetti();

  return (
    // The wide layout has neither a header above its tabs nor a bar below them.
    <View
      style={[
        styles.screen,
        { backgroundColor: colors.background.primary },
        isWide && { paddingTop: top },
      ]}
    >
      <ScrollView
        contentContainerStyle={[styles.cards, isWide && { paddingBottom: bottom + SPACING.lg }]}
        refreshControl={
          <RefreshControl
            {...pull}
            colors={[colors.primary]}
            progressBackgroundColor={colors.surface}
          />
        }
        testID="store-screen"
      >
        {banners.map((banner, position) => (
          <StoreBannerCard key={position} banner={banner} testID={`store-banner-${position}`} />
        ))}
        <DailyGems onClaimed={celebrate} />
        <CheckInSection onGemsClaimed={(_from, _to, isGemDay) => isGemDay && celebrate()} />
        {freeCharacters > 0 && (
          <FreeCharactersCard count={freeCharacters} onPress={openCommunity} />
        )}
        <StoreGemAdCard />
      </ScrollView>
      {showsConfetti && <ConfettiAnimation count={60} />}
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, overflow: 'hidden' },
  cards: {
    width: '100%',
    maxWidth: 640,
    alignSelf: 'center',
    gap: SPACING.md,
    padding: SPACING.lg,
  },
});
