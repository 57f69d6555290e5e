export function CharacterGalleryScreen() {
  return null;
}
