export function SwipeScreen() {
  return null;
}
