/*
 * Works out the columns of the explore grid and the sizes of its tiles from the width at hand.
 */
import { SPACING } from '@/ui/scales';

export const GRID_GAP = SPACING.md;
export const GRID_PADDING = SPACING.lg;

const WIDTH_FOR_A_COLUMN = 280;

export function gridOf(width: number, isWide: boolean) {
  const usable = width - 2 * GRID_PADDING;
  // A usable width of 900 gives floor(3.2) = 3 columns; the wide layout stays between 2 and 4.
  const columns = isWide ? Math.min(4, Math.max(2, Math.floor(usable / WIDTH_FOR_A_COLUMN))) : 2;
  // The gaps between columns come off before the division, so that a row fills the usable width. A
  // width of 0 gives 0 and not a negative tile.
  return { columns, tileWidth: width > 0 ? (usable - GRID_GAP * (columns - 1)) / columns : 0 };
}

export function tileSizeOf(tileWidth = 0) {
  // A missing width gets the smallest tile. Above 200 the sizes grow: a width of 300 gives an icon
  // of 105 and a height of 180.
  if (tileWidth <= 200) return { iconSize: 80, height: 160 };
  return {
    iconSize: Math.min(120, Math.round(0.35 * tileWidth)),
    height: Math.max(160, Math.round(0.6 * tileWidth)),
  };
}
