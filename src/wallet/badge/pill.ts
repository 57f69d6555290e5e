import { StyleSheet } from 'react-native';

export const pill = StyleSheet.create({
  shape: {
    minWidth: 70,
    paddingVertical: 6,
    paddingHorizontal: 12,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 16,
  },
  text: { fontFamily: 'DMSans-SemiBold', fontSize: 14, fontWeight: '600' },
});
