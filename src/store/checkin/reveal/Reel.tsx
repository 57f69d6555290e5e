import { StyleSheet, View } from 'react-native';

import type { CheckInItem } from '../../types';

import { RewardItemTile, type RewardTileState } from './RewardItemTile';
import { useGiftBoxSpin } from './useGiftBoxSpin';

interface Props {
  items: CheckInItem[];
  targetIndex: number;
  isSpinning: boolean;
  onTick: () => void;
  onLand: () => void;
}

/** All that the box might have held. A step draws the two tiles that it changes, and no more. */
export function Reel({ items, ...spin }: Props) {
  const highlightIndex = useGiftBoxSpin({ ...spin, itemCount: items.length });
  const reelTileState = (index: number): RewardTileState => {
    if (spin.isSpinning) return index === highlightIndex ? 'highlighted' : 'silhouette';
    return index === spin.targetIndex ? 'spotlit' : 'dimmed';
  };

  if (items.length === 0) return null;
  return (
    <View style={styles.grid}>
      {items.map((item, index) => (
        <RewardItemTile
          key={index}
          item={item}
          state={reelTileState(index)}
          testID={`reveal-item-${index}`}
        />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  grid: { alignSelf: 'stretch', flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center' },
});
