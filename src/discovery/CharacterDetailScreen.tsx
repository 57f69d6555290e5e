export function CharacterDetailScreen() {
  return null;
}
