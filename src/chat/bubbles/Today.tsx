import { createContext, useEffect, useState, type ReactNode } from 'react';

import { useAppForeground } from '@/ui/useAppForeground';

/** The day on which messages tell their times. Whoever reads it draws again once it has passed. */
export const TodayContext = createContext('');

const readDay = () => new Date().toDateString();

export function Today({ children }: { children: ReactNode }) {
  const [today, setToday] = useState(readDay);
  useEffect(() => {
    const midnight = new Date().setHours(24, 0, 1);
    const timer = setTimeout(() => setToday(readDay), midnight - Date.now());
    return () => clearTimeout(timer);
  }, [today]);
  // A phone's timers sleep while the app is away.
  useAppForeground(() => setToday(readDay));
  return <TodayContext value={today}>{children}</TodayContext>;
}
