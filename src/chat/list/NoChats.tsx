import { useNavigation } from '@react-navigation/native';
import { useEffect } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';

import { navigationService } from '@/core/navigation';
import { useTranslation } from '@/i18n/translator';
import { GradientButton } from '@/ui/GradientButton';
import { SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

import { useMessages } from '../MessagesProvider';

import type { ChatList } from './ChatList';

/** Unless there is a match that the server has yet to list. */
export function NoChats({ list }: { list: ChatList }) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const navigation = useNavigation();
  const isMatchNew = useMessages((messages) => messages.isMatchNew);

  // The watch for its first words reads them too, but keeps its failures to itself.
  useEffect(() => {
    if (isMatchNew && navigation.isFocused()) list.catchUp();
  }, [isMatchNew, list, navigation]);

  if (isMatchNew)
    return <ActivityIndicator style={styles.fill} size="large" color={colors.primary} />;
  return (
    <View style={styles.area} testID="matches-empty-container">
      <View style={[styles.disc, { backgroundColor: `${colors.primary}26` }]} aria-hidden>
        <Text style={styles.sign} allowFontScaling={false}>
          💬
        </Text>
      </View>
      <Text style={[styles.title, { color: colors.text.primary }]} accessibilityRole="header">
        {t('matches.emptyTitle')}
      </Text>
      <Text style={[styles.message, { color: colors.text.secondary }]}>
        {t('matches.emptySubtitle')}
      </Text>
      <GradientButton
        title={t('matches.startSwiping')}
        onPress={() => navigationService.navigateToTab('Swipe')}
        testID="matches-empty-start-swiping-button"
      />
    </View>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  area: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: SPACING.xxl },
  disc: {
    width: 100,
    height: 100,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 50,
  },
  sign: { fontSize: 44 },
  title: { ...TYPOGRAPHY.headline, marginTop: SPACING.xl, textAlign: 'center' },
  message: {
    ...TYPOGRAPHY.lead,
    marginTop: SPACING.sm,
    marginBottom: SPACING.xl,
    textAlign: 'center',
  },
});
