/*
 * Shows the characters of one category under a header that bears its label. A CategoryList made
 * for the route's key holds the state, and the screen subscribes to it, opens it on mount and
 * again when the language changes, and has it load on persona news. The body follows that state: a
 * loading notice, an error with a retry, or the grid.
 */
import type { NativeStackScreenProps } from '@react-navigation/native-stack';
import { useEffect, useMemo } from 'react';
import { StyleSheet, View } from 'react-native';

import type { RootStackParamList } from '@/core/navigation.types';
import { useStore } from '@/core/Store';
import { useTranslation } from '@/i18n/translator';
import { usePersonaNews } from '@/personas/usePersonaNews';
import { CentredHeader } from '@/ui/CentredHeader';
import { DirectionalIcon } from '@/ui/DirectionalIcon';
import { LoadingNotice, Notice } from '@/ui/Notice';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

import { CategoryList } from './category/CategoryList';
import { CharacterGrid } from './category/CharacterGrid';

export function CategoryScreen({ route }: NativeStackScreenProps<RootStackParamList, 'Category'>) {
  // The label comes with the route, so the header can be drawn before any reply.
  const { categoryKey, categoryLabel } = route.params;
  const { t, i18n } = useTranslation();
  const { colors } = useTheme();
  // Kept for as long as the key is the same. A list made on each render would lose its state and
  // be opened over and over by the effect below.
  const list = useMemo(() => new CategoryList(categoryKey), [categoryKey]);
  // Loading is looked at before the error, and an error takes over the screen only while there are
  // no characters; with cards at hand, a failed reload leaves the grid.
  const { characters, isLoading, error } = useStore(list, (state) => state);

  // The server writes the cards in the app's language.
  useEffect(() => list.open(), [list, i18n.language]);
  // Handed over as a bare function, here and to the retry button, so load must not depend on being
  // called as a method.
  usePersonaNews(list.load);

  return (
    <View style={styles.screen}>
      <CentredHeader
        arrow={<DirectionalIcon name="arrow-back" size={24} color={colors.text.primary} />}
        backTestID="category-back-button"
        style={[styles.header, { borderBottomColor: colors.border.light }]}
      >
        <Text
          style={[TYPOGRAPHY.heading, { color: colors.text.primary }]}
          numberOfLines={1}
          accessibilityRole="header"
        >
          {categoryLabel}
        </Text>
      </CentredHeader>
      {isLoading ? (
        <LoadingNotice text={t('category.loadingCharacters')} />
      ) : error && characters.length === 0 ? (
        <Notice
          text={error}
          retry={{
            onPress: list.load,
            accessibilityLabel: 'Retry loading characters',
            testID: 'category-retry-button',
          }}
        />
      ) : (
        <CharacterGrid characters={characters} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  header: { borderBottomWidth: 1 },
});
