import { createContext, useContext, type ReactNode } from 'react';

type CharacterListener = (
  characterId: string,
  characterName: string,
  characterAvatar: string | null,
) => void;

interface MessagesContextValue {
  totalUnreadCount: number;
  refreshUnreadCount(): Promise<void>;
  onNewUnreadMessage(listener: CharacterListener): () => void;
  onPhotoReady(listener: CharacterListener): () => void;
}

const MessagesContext = createContext<MessagesContextValue | null>(null);

export function MessagesProvider({ children }: { children: ReactNode }) {
  return (
    <MessagesContext.Provider
      value={{
        totalUnreadCount: 0,
        refreshUnreadCount: async () => {},
        onNewUnreadMessage: () => () => {},
        onPhotoReady: () => () => {},
      }}
    >
      {children}
    </MessagesContext.Provider>
  );
}

export function useMessages(): MessagesContextValue {
  const context = useContext(MessagesContext);
  if (!context) throw new Error('useMessages must be used within a MessagesProvider');
  return context;
}
