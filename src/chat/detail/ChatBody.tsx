import { useState } from 'react';

import { useStore } from '@/core/Store';
import { DateBody, DateModals } from '@/dates/DateFlow';

import { Today } from '../bubbles/Today';

import { useChatContext } from './ChatContext';
import { ChatFooter } from './ChatFooter';
import { ChatModals } from './ChatModals';
import { Loading } from './Loading';
import { MessageRows } from './MessageRows';
import { Meters } from './Meters';
import { TiredBanner } from './TiredBanner';

/** All below the header: the chat, or the date that has taken its place. */
export function ChatBody() {
  const { conversation } = useChatContext();
  const isLoading = useStore(conversation, ({ history }) => history === 'loading');
  // A second try leaves the composer where it is, with what was typed.
  const [hasTried, setHasTried] = useState(!isLoading);
  if (!isLoading && !hasTried) setHasTried(true);

  return (
    <>
      {hasTried ? (
        <DateBody>
          <Meters />
          <Today>
            <MessageRows />
          </Today>
          <TiredBanner />
          <ChatFooter />
        </DateBody>
      ) : (
        <Loading />
      )}
      <ChatModals />
      <DateModals />
    </>
  );
}
