export function ExploreStack() {
  return null;
}
