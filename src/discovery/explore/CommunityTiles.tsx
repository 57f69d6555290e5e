/*
 * Draws the three tiles of the community group and sends a tap to its screen: the player's own
 * characters, the popular ones to swipe through, or the creation wizard. A draft turns the last
 * tile into one that resumes it. The tiles come back as a bare array, so the container around them
 * lays them out.
 */
import type { CreationDraft } from '@/creation/types';
import { useIsCreationFree } from '@/creation/useIsCreationFree';
import { useTranslation } from '@/i18n/translator';

import { CustomsTile } from '../CustomsTile';
import { POPULAR_CUSTOMS_CATEGORY_KEY } from '../keys';

import { useExploreNavigation } from './navigation';

/**
 * `as const` keeps the ids literal, so an id without a handler in `open` is a type error.
 */
const CUSTOMS_TILES = [
  { id: 'your_characters', labelKey: 'explore.customsYourCharacters', icon: 'people-circle' },
  { id: 'popular_customs', labelKey: 'explore.customsMostPopular', icon: 'flame' },
  { id: 'create_new', labelKey: 'explore.customsCreateNew', icon: 'add-circle-outline' },
] as const;

interface CommunityTilesProps {
  draft: CreationDraft | null;
  tileWidth: number;
}

export function CommunityTiles({ draft, tileWidth }: CommunityTilesProps) {
  const { t } = useTranslation();
  const navigation = useExploreNavigation();
  const isCreationFree = useIsCreationFree();
  // A draft without a name, or with only blanks for one, gets the fallback. Any other name is
  // shown as it was typed, blanks at its ends included.
  const name = draft?.name?.trim() ? draft.name : t('explore.yourCharacterFallback');

  const open = {
    your_characters: () => navigation.navigate('CustomsGrid'),
    popular_customs: () =>
      navigation.navigate('CategorySwipe', {
        categoryId: -1,
        categoryName: t('explore.mostPopularCommunity'),
        categoryKey: POPULAR_CUSTOMS_CATEGORY_KEY,
      }),
    // The wizard looks for the draft itself.
    create_new: () => navigation.navigate('CharacterCreation'),
  };

  return CUSTOMS_TILES.map(({ id, labelKey, icon }, index) => {
    const creates = id === 'create_new';
    // Only the create tile can resume. Its label then holds a name of any length that the player
    // chose, hence `isForeign`.
    const resumes = creates && draft !== null;
    return (
      <CustomsTile
        key={id}
        label={resumes ? t('explore.resumeDraft', { name }) : t(labelKey)}
        isForeign={resumes}
        icon={icon}
        dashed={creates}
        alert={creates && isCreationFree}
        tileWidth={tileWidth}
        onPress={open[id]}
        testID={`explore-customs-tile-${id.replaceAll('_', '-')}-${index}`}
      />
    );
  });
}
