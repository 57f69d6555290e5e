import { useIsFocused } from '@react-navigation/native';
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { GestureDetector } from 'react-native-gesture-handler';

import { useStore } from '@/core/Store';
import { prefetchImages } from '@/ui/prefetchImages';

import { photosOf } from '../swipeCard/photosOf';
import { SwipeCard } from '../swipeCard/SwipeCard';
import { useSwipeGesture } from '../swipeCard/useSwipeGesture';
import type { Character } from '../types';

import type { Deck } from './Deck';
import type { SuperLike } from './SuperLike';

/** Enough for the quickest thumb, and little for one who stops at the next card. */
const CARDS_AHEAD = 3;

interface CardStackProps {
  deck: Deck;
  superLike: SuperLike;
  current: Character;
  /** The texts stand beside the cards. */
  isWide: boolean;
  showCreatorHandle: boolean;
}

/** The card on top, and the one behind it. */
export function CardStack({ deck, superLike, current, isWide, showCreatorHandle }: CardStackProps) {
  const characters = useStore(deck, (state) => state.characters);
  const currentIndex = useStore(deck, (state) => state.currentIndex);
  const isSwiping = useStore(deck, (state) => state.isSwiping);
  const isSuperLiking = useStore(superLike, ({ step }) => step.name !== 'idle');
  const isFocused = useIsFocused();

  const onSwipeLeft = () => deck.handleSwipe('left', current);
  const onSwipeRight = () => deck.handleSwipe('right', current);
  const swiping = isSwiping || isSuperLiking;
  const { panHandlers, pan, swipeDirection } = useSwipeGesture({
    onSwipeLeft,
    onSwipeRight,
    swiping,
    currentIndex,
  });

  useEffect(() => {
    const ahead = characters.slice(currentIndex + 1, currentIndex + 1 + CARDS_AHEAD);
    const firstPhotos = ahead.flatMap((character) => photosOf(character).slice(0, 1));
    prefetchImages([...firstPhotos, ...photosOf(current).slice(1)], 'galleryImage');
  }, [characters, currentIndex, current]);

  const next = characters[currentIndex + 1];
  const look = { hideInfoOverlay: isWide, imageContain: isWide, showCreatorHandle };

  return (
    <GestureDetector gesture={panHandlers}>
      <View style={styles.stack} collapsable={false}>
        {next && <SwipeCard key={next.character_id} character={next} isNext {...look} />}
        <SwipeCard
          key={current.character_id}
          character={current}
          isPaused={!isFocused}
          pan={pan}
          swipeDirection={swipeDirection}
          onReject={() => void onSwipeLeft()}
          onSuperLike={() => superLike.ask(current)}
          onLike={() => void onSwipeRight()}
          actionsDisabled={swiping}
          {...look}
        />
      </View>
    </GestureDetector>
  );
}

const styles = StyleSheet.create({
  stack: { flex: 1 },
});
