import type { StyleProp, ViewStyle } from 'react-native';

interface Props {
  style?: StyleProp<ViewStyle>;
  testID?: string;
}

export function GemBalanceBadge(_props: Props) {
  return null;
}
