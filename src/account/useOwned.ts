import { useEffect, useMemo } from 'react';

import { useAuth } from './AuthProvider';

interface Owned {
  /**
   * Returns the function that closes it. Children run their effects first, so it may be used before
   * it was opened; once closed it asks for nothing more, and late replies reach nobody.
   */
  open(): () => void;
}

/**
 * One object for each player, closed when their session ends. While nobody is signed in there is
 * one for `null`, so that readers never meet a gap.
 */
export function useOwned<T extends Owned>(make: (userId: string | null) => T): T {
  const userId = useUserId();
  // eslint-disable-next-line react-hooks/exhaustive-deps -- only another player makes another one
  const owned = useMemo(() => make(userId), [userId]);
  useEffect(() => owned.open(), [owned]);
  return owned;
}

/** Null while nobody is signed in. */
export function useUserId(): string | null {
  const { user, isAuthenticated } = useAuth();
  return isAuthenticated ? (user?.user_id ?? '') : null;
}
