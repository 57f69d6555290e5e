import { View } from 'react-native';

export default function App() {
  return <View testID="app" style={{ flex: 1 }} />;
}
