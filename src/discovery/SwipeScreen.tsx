/*
 * Shows one deck of characters to swipe, from everybody or from a single category. `useDeck`
 * supplies the deck and the rules for likes and super likes, and the screen picks one view from
 * the deck's state: spinner, cards, failure or an empty deck. The header, the spoken name and the
 * prompts live outside that choice, so they keep their own state while the view below changes.
 */
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { useStore } from '@/core/Store';
import { useLayoutMode } from '@/core/useLayoutMode';
import { AD_PLACEMENT, useRewardedAd } from '@/store/useRewardedAd';
import { SPACING } from '@/ui/scales';
import { Spoken } from '@/ui/Spoken';
import { useTheme } from '@/ui/ThemeProvider';

import { CardStack } from './deck/CardStack';
import { CategoryHeader } from './deck/CategoryHeader';
import { currentOf } from './deck/Deck';
import { DetailsPanel } from './deck/DetailsPanel';
import { EmptyCategory, EmptyDeck, FailedDeck } from './deck/emptyViews';
import { LimitPrompt } from './deck/LimitPrompt';
import { SuperLikePrompts } from './deck/SuperLikePrompts';
import { useDeck } from './deck/useDeck';
import { FeedbackPrompt } from './feedback/FeedbackPrompt';
import { POPULAR_CUSTOMS_CATEGORY_KEY } from './keys';

/** Without any, it deals from everybody. Another category needs another screen. */
interface SwipeScreenProps {
  /**
   * Decides whether there is a header at all. It is compared with `undefined`, so an id of 0 or -1
   * counts as a category.
   */
  categoryId?: number;
  categoryName?: string;
  /**
   * Selects the view for an empty category and marks the popular one. Without it an empty deck
   * gets the general view, even if there is an id.
   */
  categoryKey?: string;
  onBack?: () => void;
}

export function SwipeScreen({ categoryId, categoryName, categoryKey, onBack }: SwipeScreenProps) {
  const { colors } = useTheme();
  const { top, bottom } = useSafeAreaInsets();
  const { isWide } = useLayoutMode();
  // Changes both what the deck asks for and whether cards name their creator.
  const isPopular = categoryKey === POPULAR_CUSTOMS_CATEGORY_KEY;
  const { deck, allowance, superLike } = useDeck({ categoryId, isPopular });
  const ad = useRewardedAd({ placement: AD_PLACEMENT.SWIPE });
  const isLoading = useStore(deck, (state) => state.isLoading);
  const hasFailed = useStore(deck, (state) => state.hasFailed);
  const current = useStore(deck, currentOf);

  // A failed deck isn't empty: it has no card either, but needs a retry instead of the news that
  // nobody is left.
  const isEmpty = !isLoading && !hasFailed && !current;
  // With an id but no key, the header is there during loading, cards and failure, and goes once
  // the deck is empty, because the general view then takes the whole screen.
  const hasHeader = categoryId !== undefined && !(isEmpty && !categoryKey);

  // The order of the checks matters. Loading hides even a card that is still there, and a card
  // goes before a failure, so a deal that fails while one is left doesn't take it away.
  function content() {
    if (isLoading) {
      return <ActivityIndicator style={styles.fill} size="large" color={colors.primary} />;
    }
    if (current) {
      return (
        <View style={styles.panels}>
          <View style={isWide ? styles.wideCards : styles.fill}>
            <View style={[styles.fill, { margin: isWide ? SPACING.lg : SPACING.md }]}>
              <CardStack {...{ deck, superLike, current, isWide }} showCreatorHandle={isPopular} />
            </View>
          </View>
          {isWide && <DetailsPanel character={current} showCreatorHandle={isPopular} />}
        </View>
      );
    }
    if (hasFailed) return <FailedDeck onRetry={deck.loadSwipeDeck} />;
    // Nothing but an empty deck gets this far. A key without an id has no header, and so ends up
    // in the general view too.
    if (!hasHeader || !categoryKey) return <EmptyDeck onReload={deck.loadSwipeDeck} />;
    return <EmptyCategory categoryKey={categoryKey} categoryName={categoryName} onBack={onBack} />;
  }

  return (
    // The wide layout has neither a header above its tabs nor a bar below them.
    <View style={[styles.screen, isWide && { paddingTop: top, paddingBottom: bottom }]}>
      <Spoken id={current?.character_id} words={current?.name} />
      {hasHeader && <CategoryHeader title={categoryName} onBack={onBack} />}
      {content()}
      {/* Beside every view: the swipe that brings a prompt may be the deck's last. */}
      <LimitPrompt allowance={allowance} ad={ad} />
      <SuperLikePrompts superLike={superLike} />
      <FeedbackPrompt deck={deck} />
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, overflow: 'hidden' },
  fill: { flex: 1 },
  panels: { flex: 1, flexDirection: 'row' },
  // A card flies over the texts beside it.
  wideCards: { flex: 55, zIndex: 1 },
});
