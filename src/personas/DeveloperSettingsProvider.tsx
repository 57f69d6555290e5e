/*
 * Keeps the developer mode switch and its settings on the device and offers them through a
 * context. Both are read once on mounting; until that is done, or if it fails, the switch is off
 * and the defaults hold. Changes go to storage first and into state after, so a failed write
 * leaves the state as it was. The switch belongs to the device, while the right to use it follows
 * the signed-in account.
 */
import { createContext, useContext, useEffect, useMemo, useState, type ReactNode } from 'react';

import { useAuth } from '@/account/AuthProvider';
import { StorageService, type DeveloperSettings } from '@/api/storage';
import { logger } from '@/core/logger';
import { settings as buildSettings } from '@/platform/settings';

interface DeveloperSettingsContextValue {
  developerModeEnabled: boolean;
  /** The signed-in account is one of the staff. */
  canEnableDeveloperMode: boolean;
  /** They stay on the device for whoever signs in next: heed them only in developer mode. */
  settings: DeveloperSettings;
  /**
   * For an account outside the staff it logs a warning and resolves without a change. A failed
   * write rejects.
   */
  enableDeveloperMode(): Promise<void>;
  /**
   * Works for any account, and puts the settings back to their defaults as well.
   */
  disableDeveloperMode(): Promise<void>;
  updateSettings(change: Partial<DeveloperSettings>): Promise<void>;
}

const DEFAULTS: DeveloperSettings = { suggestReplyEnabled: false };

export function isStaffEmail(email: string | null | undefined): boolean {
  const domain = buildSettings.staffEmailDomain;
  // Every address ends with an empty text, and a stranger's can end with a bare domain.
  return domain.startsWith('@') && (email ?? '').trim().toLowerCase().endsWith(domain);
}

/**
 * If either read fails the whole fails, so a switch is never applied without its settings.
 */
const loadDeveloperSettings = () =>
  Promise.all([StorageService.isDeveloperModeEnabled(), StorageService.getDeveloperSettings()]);

const DeveloperSettingsContext = createContext<DeveloperSettingsContextValue | null>(null);

export function DeveloperSettingsProvider({ children }: { children: ReactNode }) {
  // Worked out anew when the account changes, with no need to read storage again.
  const isStaff = isStaffEmail(useAuth().user?.email);
  const [isSwitchedOn, setSwitchedOn] = useState(false);
  const [settings, setSettings] = useState(DEFAULTS);

  useEffect(() => {
    loadDeveloperSettings().then(
      ([wasSwitchedOn, stored]) => {
        setSwitchedOn(wasSwitchedOn);
        setSettings(stored);
      },
      (error: unknown) => logger.error('Failed to load developer settings:', error),
    );
  }, []);

  // The functions close over `isStaff` and `settings`, so both must be dependencies: with old
  // settings, updateSettings would merge into them and undo a change made since.
  const value = useMemo(() => {
    const keepMode = async (on: boolean) => {
      await StorageService.setDeveloperModeEnabled(on);
      setSwitchedOn(on);
    };
    const keepSettings = async (next: DeveloperSettings) => {
      await StorageService.saveDeveloperSettings(next);
      setSettings(next);
    };
    return {
      developerModeEnabled: isSwitchedOn && isStaff,
      canEnableDeveloperMode: isStaff,
      settings,
      async enableDeveloperMode() {
        if (!isStaff) return logger.warn('Developer mode is only available to staff accounts');
        await keepMode(true);
        logger.log('Developer mode enabled');
      },
      async disableDeveloperMode() {
        // The mode goes first, so it is already off if saving the defaults fails.
        await keepMode(false);
        await keepSettings(DEFAULTS);
        logger.log('Developer mode disabled');
      },
      async updateSettings(change: Partial<DeveloperSettings>) {
        const next = { ...settings, ...change };
        await keepSettings(next);
        logger.log('Developer settings updated:', next);
      },
    };
  }, [isStaff, isSwitchedOn, settings]);

  return <DeveloperSettingsContext value={value}>{children}</DeveloperSettingsContext>;
}

/**
 * The context's default is null, so use outside the provider throws here instead of passing for a
 * mode that is off.
 */
export function useDeveloperSettings(): DeveloperSettingsContextValue {
  const context = useContext(DeveloperSettingsContext);
  if (!context) {
    throw new Error('useDeveloperSettings must be used within DeveloperSettingsProvider');
  }
  return context;
}
