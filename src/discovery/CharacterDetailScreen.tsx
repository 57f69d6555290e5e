import { ScreenHeader } from '@/ui/ScreenHeader';

import type { Character } from './types';

interface Props {
  route: { params: { character: Character } };
}

export function CharacterDetailScreen({ route }: Props) {
  return <ScreenHeader title={route.params.character.name} />;
}
