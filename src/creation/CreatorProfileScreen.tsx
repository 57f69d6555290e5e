export function CreatorProfileScreen() {
  return null;
}
