export function ChatDetailScreen() {
  return null;
}
