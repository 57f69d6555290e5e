import { useEffect, useState } from 'react';

/** True while something is there, and for the time that it takes to leave. */
export function useLingering(isThere: boolean, leavingMs: number): boolean {
  const [wasThere, setWasThere] = useState(isThere);
  if (isThere && !wasThere) setWasThere(true);
  useEffect(() => {
    if (isThere || !wasThere) return;
    const timer = setTimeout(() => setWasThere(false), leavingMs);
    return () => clearTimeout(timer);
  }, [isThere, wasThere, leavingMs]);
  return isThere || wasThere;
}
