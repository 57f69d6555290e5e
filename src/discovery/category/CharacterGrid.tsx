import { useNavigation } from '@react-navigation/native';
import { memo } from 'react';
import { FlatList, StyleSheet, useWindowDimensions } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { SPACING } from '@/ui/scales';

import { CardFrame } from '../card/CardFrame';
import { CategoryChips } from '../card/CategoryChips';
import type { Character } from '../types';

const GAP = SPACING.md;
const PADDING = SPACING.lg;

export function CharacterGrid({ characters }: { characters: Character[] }) {
  const { bottom } = useSafeAreaInsets();
  const rowWidth = useWindowDimensions().width - 2 * PADDING;
  const isAlone = (index: number) => index % 2 === 0 && index === characters.length - 1;
  return (
    <FlatList
      data={characters}
      numColumns={2}
      keyExtractor={({ character_id }) => character_id}
      renderItem={({ item, index }) => (
        <Card
          character={item}
          index={index}
          width={isAlone(index) ? rowWidth : (rowWidth - GAP) / 2}
        />
      )}
      // These count rows, of which a phone shows three.
      initialNumToRender={4}
      windowSize={11}
      columnWrapperStyle={styles.row}
      contentContainerStyle={{ padding: PADDING, paddingBottom: bottom + PADDING - GAP }}
      showsVerticalScrollIndicator={false}
      testID="category-character-list"
    />
  );
}

interface CardProps {
  character: Character;
  index: number;
  width: number;
}

const Card = memo(function Card({ character, index, width }: CardProps) {
  const navigation = useNavigation();
  const { name, tagline, categories } = character;
  return (
    <CardFrame
      character={character}
      drawnWidth={width}
      style={styles.card}
      onPress={() => navigation.navigate('CharacterDetail', { character })}
      accessibilityLabel={tagline ? `${name}, ${tagline}` : name}
      testID={`category-character-${index}`}
    >
      {!!categories?.length && <CategoryChips categories={categories} />}
    </CardFrame>
  );
});

const styles = StyleSheet.create({
  row: { gap: GAP, marginBottom: GAP },
  card: { flex: 1 },
});
