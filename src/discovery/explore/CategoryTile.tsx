/*
 * Dresses a category as a tile: the key decides its accent colour and its icon, and `Tile` does
 * the drawing. A tap hands back id, key and label together, so one handler can serve a whole grid.
 */
import { memo } from 'react';

import { getCategoryAccentColor, isKnownCategory } from '../categories';
import { CategoryIcon } from '../CategoryIcon';

import { Tile } from './Tile';

/** A category as its tile names it. */
export interface NamedCategory {
  id: number;
  categoryKey: string;
  label: string;
}

interface CategoryTileProps extends NamedCategory {
  tileWidth?: number;
  isDarkMode: boolean;
  onPress: (category: NamedCategory) => void;
  testID?: string;
}

/**
 * `memo` helps only while the caller passes the same `onPress` from one render to the next. A
 * category with an unknown key counts as foreign, so `Tile` keeps its label at full size and
 * doesn't shrink it.
 */
export const CategoryTile = memo(function CategoryTile({
  id,
  categoryKey,
  label,
  isDarkMode,
  onPress,
  ...tile
}: CategoryTileProps) {
  const accent = getCategoryAccentColor(categoryKey, isDarkMode);
  return (
    <Tile
      {...tile}
      label={label}
      isForeign={!isKnownCategory(categoryKey)}
      accent={accent}
      glows={isDarkMode}
      icon={(size) => <CategoryIcon categoryKey={categoryKey} color={accent} size={size} />}
      onPress={() => onPress({ id, categoryKey, label })}
      accessibilityLabel={`${label} category`}
      accessibilityHint={`Tap to browse ${label} characters`}
    />
  );
});
