import { StyleSheet } from 'react-native';

import { COLORS } from '@/ui/colors';
import { BORDER_RADIUS, SPACING } from '@/ui/scales';
import { TYPOGRAPHY } from '@/ui/typography';

/** What the two ways of listing a persona have in common. */
export const cardStyles = StyleSheet.create({
  card: {
    gap: SPACING.md,
    padding: SPACING.lg,
    borderWidth: 2,
    borderColor: 'transparent',
    borderRadius: BORDER_RADIUS.lg,
    backgroundColor: COLORS.surface,
    boxShadow: `0 2px 8px ${COLORS.shadow.light}`,
  },
  header: { flexDirection: 'row', alignItems: 'center', gap: SPACING.md },
  name: { ...TYPOGRAPHY.heading, flexShrink: 1, color: COLORS.text.primary },
  note: { ...TYPOGRAPHY.note, color: COLORS.text.secondary },
  line: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: SPACING.sm },
});
