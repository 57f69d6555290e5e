import { StyleSheet, View } from 'react-native';

import { useTranslation } from '@/i18n/translator';
import { SPACING } from '@/ui/scales';
import { StatusDot } from '@/ui/StatusDot';
import { Text } from '@/ui/Text';
import { TYPOGRAPHY } from '@/ui/typography';

interface NameRowProps {
  name: string;
  /** Without it no presence is shown. */
  isOnline?: boolean;
  color: string;
  presenceColor: string;
}

export function NameRow({ name, isOnline, color, presenceColor }: NameRowProps) {
  const { t } = useTranslation();
  return (
    <View style={styles.row}>
      <Text style={[styles.name, { color }]} numberOfLines={1} accessibilityRole="header">
        {name}
      </Text>
      {isOnline !== undefined && (
        <View style={styles.presence}>
          <StatusDot status={isOnline ? 'online' : 'offline'} size={10} />
          <Text style={[TYPOGRAPHY.label, { color: presenceColor }]}>
            {t(isOnline ? 'character.onlineNow' : 'character.resting')}
          </Text>
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: SPACING.md },
  name: { flexShrink: 1, fontFamily: 'DMSans-Bold', fontSize: 28 },
  presence: { flexDirection: 'row', alignItems: 'center', gap: 6 },
});
