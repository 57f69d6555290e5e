/*
 * Turns the verdict on a handle into one coloured line, which screen readers announce politely
 * when it changes.
 */
import { useTranslation } from '@/i18n/translator';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

import { USERNAME_MIN_LENGTH, type UsernameStatus } from '../usernames';

/**
 * Has an entry for every verdict but `idle`. `as const` keeps keys and tones as literals, so the
 * lookups below are checked by type.
 */
const LINES = {
  too_short: { mark: '', key: 'characterCreation.usernameTooShort', tone: 'muted' },
  invalid_format: { mark: '', key: 'characterCreation.usernameInvalidFormat', tone: 'error' },
  reserved: { mark: '✗ ', key: 'characterCreation.usernameReserved', tone: 'error' },
  profane: { mark: '✗ ', key: 'characterCreation.usernameProfane', tone: 'error' },
  available: { mark: '✓ ', key: 'characterCreation.usernameAvailable', tone: 'success' },
  taken: { mark: '✗ ', key: 'characterCreation.usernameTaken', tone: 'error' },
} as const;

export function HandleStatusLine({ kind, testID }: UsernameStatus & { testID: string }) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  // Has to come before the lookup, which has no line for `idle`.
  if (kind === 'idle') return null;

  const { mark, key, tone } = LINES[kind];
  // `muted` is not a status colour and is mapped by hand; `taken`, for example, gets
  // `colors.status.error`.
  const color = tone === 'muted' ? colors.text.secondary : colors.status[tone];
  return (
    <Text style={[TYPOGRAPHY.label, { color }]} accessibilityLiveRegion="polite" testID={testID}>
      {mark + t(key, { min: USERNAME_MIN_LENGTH })}
    </Text>
  );
}
