export function DateReplayScreen() {
  return null;
}
