import Ionicons from '@expo/vector-icons/Ionicons';
import { StyleSheet, View } from 'react-native';

import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';

import { TABS, type TabName } from './tabs';

interface TabIconProps {
  tab: TabName;
  isFocused: boolean;
  color: string;
  /** Something new there: so many, or just a dot. */
  news?: number | boolean;
  newsTestID?: string;
}

export function TabIcon({ tab, isFocused, color, news, newsTestID }: TabIconProps) {
  const { colors } = useTheme();
  const { icon } = TABS[tab];
  const mark = { backgroundColor: colors.swipe.reject };
  return (
    <View>
      <Ionicons name={isFocused ? icon : `${icon}-outline`} size={24} color={color} />
      {typeof news === 'number' && news > 0 && (
        <View style={[styles.count, mark]} testID={newsTestID}>
          <Text style={[styles.number, { color: colors.white }]} maxFontSizeMultiplier={1}>
            {news > 99 ? '99+' : news}
          </Text>
        </View>
      )}
      {news === true && <View style={[styles.dot, mark]} testID={newsTestID} />}
    </View>
  );
}

const styles = StyleSheet.create({
  count: {
    position: 'absolute',
    top: -4,
    end: -10,
    minWidth: 18,
    height: 18,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 4,
    borderRadius: 10,
  },
  number: { fontFamily: 'DMSans-Bold', fontSize: 10, lineHeight: 14 },
  dot: { position: 'absolute', top: -2, end: -4, width: 8, height: 8, borderRadius: 4 },
});
