import { StyleSheet } from 'react-native';

import { Text } from '@/ui/Text';

interface TabLabelProps {
  children: string;
  color: string;
  /** Beside the icon where a tablet has the room. */
  position: 'beside-icon' | 'below-icon';
}

export function TabLabel({ children, color, position }: TabLabelProps) {
  return (
    <Text
      style={[styles.label, position === 'beside-icon' && styles.beside, { color }]}
      numberOfLines={1}
    >
      {children}
    </Text>
  );
}

const styles = StyleSheet.create({
  label: {
    flexShrink: 0,
    fontFamily: 'DMSans-SemiBold',
    fontSize: 10,
    lineHeight: 13,
    textAlign: 'center',
  },
  beside: { marginStart: 20, marginTop: 3, fontSize: 13, lineHeight: 17 },
});
