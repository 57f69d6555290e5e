/** Where the cache keeps what the chat reads. Messages are not there: each match has its own list. */
export const chatKeys = {
  list: ['chats', 'list'] as const,
  matchState: (matchId: string) => ['matchState', matchId] as const,
};
