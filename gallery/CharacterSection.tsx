/*
 * Shows the character components in the gallery with made-up data: category icons and pills,
 * cards, the unlock hint, a secret and a photo grid. MARA and TRAITS go together, as the cards and
 * the hint are given both her requirements and the player's traits. The data is constant, so
 * within this section only the theme changes what is passed on.
 */
import { StyleSheet, View } from 'react-native';

import { CATEGORY_STYLES, getCategoryAccentColor } from '@/discovery/categories';
import { CategoryIcon } from '@/discovery/CategoryIcon';
import { CategoryPills } from '@/discovery/CategoryPills';
import { CharacterCard } from '@/discovery/CharacterCard';
import { PhotoGridPreview } from '@/discovery/PhotoGridPreview';
import { SecretCard } from '@/discovery/SecretCard';
import type { Character } from '@/discovery/types';
import { UnlockProgressHint } from '@/discovery/UnlockProgressHint';
import { calculateUnlockProximity } from '@/discovery/unlockProximity';
import { useTheme } from '@/ui/ThemeProvider';

import { portrait } from './PictureSection';
import { row, Section, Specimen } from './Section';

/**
 * 'unknown' is added to show what the icon and the pills do with a key outside the table.
 */
const KEYS = [...Object.keys(CATEGORY_STYLES), 'unknown'];

const MARA: Character = {
  character_id: 'mara',
  name: 'Mara',
  tagline: '27 · Keeps a lighthouse, and her word',
  avatars: [portrait('#FF8FA3', '#5838fa')],
  categories: [{ key: 'slow-burn' }, { key: 'enemies-to-lovers' }, { key: 'rebel' }],
  unlock_requirements: { traits: { warmth: 70, depth: 50, spark: 80 } },
};
/**
 * Against MARA's requirements, warmth is 4 short of 70, depth is 10 above 50 and spark is 50 short
 * of 80, so near, met and far all appear. Depth is an object with a value, which covers a second
 * shape of trait.
 */
const TRAITS = { warmth: 66, depth: { value: 60 }, spark: 30 };

/**
 * Each entry names only what sets it apart, and the spread at the end lays it over the locked
 * defaults: the second photo keeps is_unlocked false and costs 35 gems. Spread first, the entry
 * would be undone by the defaults.
 */
const PHOTOS = [
  { is_unlocked: true },
  { requires_gem_unlock: true, gem_cost: 35 },
  { unlock_level: 5 },
].map((lock, index) => ({
  image_id: String(index),
  url: portrait('#4A90E2', '#1ABC9C'),
  is_unlocked: false,
  requires_gem_unlock: false,
  gem_cost: null,
  unlock_level: null,
  ...lock,
}));

export function CharacterSection() {
  const isDark = useTheme().theme === 'dark';
  const progress = { userTraits: TRAITS, showUnlockProgress: true };
  return (
    <Section title="Characters">
      <Specimen label="CategoryIcon" style={row}>
        {KEYS.map((key) => (
          <CategoryIcon key={key} categoryKey={key} color={getCategoryAccentColor(key, isDark)} />
        ))}
      </Specimen>
      <Specimen label="CategoryPills: small, medium">
        <CategoryPills categories={MARA.categories} />
        <CategoryPills categories={KEYS.map((key) => ({ key }))} size="md" maxVisible={12} />
      </Specimen>
      <Specimen label="CharacterCard: small without a photo, large">
        <View style={styles.cards}>
          <CharacterCard character={{ ...MARA, avatars: [] }} {...progress} />
          <CharacterCard character={MARA} variant="large" showCategoryTags {...progress} />
        </View>
      </Specimen>
      <Specimen label="UnlockProgressHint: detailed; SecretCard">
        <UnlockProgressHint
          proximity={calculateUnlockProximity(MARA.unlock_requirements, TRAITS)}
          variant="detailed"
        />
        <SecretCard secret={{ content: 'I say good night to the lamp. Out loud, and by name.' }} />
      </Specimen>
      <Specimen label="PhotoGridPreview: open, for gems, at a level">
        <PhotoGridPreview images={PHOTOS} characterName="Mara" onViewAll={() => {}} />
      </Specimen>
    </Section>
  );
}

const styles = StyleSheet.create({ cards: { flexDirection: 'row', alignItems: 'flex-start' } });
