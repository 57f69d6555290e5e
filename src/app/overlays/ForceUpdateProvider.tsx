/*
 * Listens for the upgrade event and, after the first one, lays a BlockingNotice over the children,
 * which stay mounted beneath it.
 */
import { useEffect, useState, type ReactNode } from 'react';

import { AuthEventEmitter } from '@/api/authEvents';
import { STORE_URLS } from '@/core/externalLinks';
import { logger } from '@/core/logger';
import { links } from '@/platform/links';

import { BlockingNotice } from './BlockingNotice';
import { SolidButton } from './SolidButton';

/** Covers the app for good once the server has refused its version. */
export function ForceUpdateProvider({ children }: { children: ReactNode }) {
  const [isRequired, setIsRequired] = useState(false);
  const [message, setMessage] = useState('Please update Tamberlyne to continue.');

  // The returned unsubscribe function is the effect's cleanup.
  useEffect(
    () =>
      AuthEventEmitter.onUpgradeRequired((text) => {
        // An event without text keeps the message already there: the default, or that of an
        // earlier event.
        if (text) setMessage(text);
        setIsRequired(true);
      }),
    [],
  );

  return (
    <>
      {children}
      {isRequired && (
        <BlockingNotice emoji="📲" title="Update Required" message={message} zIndex={9999}>
          <SolidButton title="Update Now" onPress={openStore} testID="force-update-button" />
        </BlockingNotice>
      )}
    </>
  );
}

function openStore(): void {
  // A failure is only logged. The notice stays, so the button can be pressed again.
  links
    .open(STORE_URLS.android || STORE_URLS.ios)
    .catch((error) => logger.warn('[ForceUpdate] The store did not open:', error));
}
