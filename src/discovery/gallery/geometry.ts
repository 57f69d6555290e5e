/** Between two cells, and between a cell and the edge. */
export const CELL_GAP = 2;

export function geometryOf(width: number, isWide: boolean) {
  const columns = isWide ? Math.min(8, Math.max(3, Math.floor(width / 100))) : 3;
  return { columns, side: (width - CELL_GAP * (columns + 1)) / columns };
}
