import type { StyleProp, ViewStyle } from 'react-native';

interface Props {
  style?: StyleProp<ViewStyle>;
  testID?: string;
  onPress?: () => void;
}

export function NotificationBadge(_props: Props) {
  return null;
}
