import { useWindowDimensions } from 'react-native';

const MIN_COLUMN_HEIGHT = 500;
/** In half an upright screen there is no room beside each other either. */
const MIN_WIDTH_BESIDE = 560;

/** Whether a phone lies on its side: what else stands in a column has room only beside each other. */
export function useIsOnItsSide(): boolean {
  const { width, height } = useWindowDimensions();
  return height < MIN_COLUMN_HEIGHT && width >= MIN_WIDTH_BESIDE;
}
