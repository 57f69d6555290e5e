export function CharacterProfileScreen() {
  return null;
}
