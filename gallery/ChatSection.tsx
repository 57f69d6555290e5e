/*
 * Shows chat messages and indicators in the gallery on sample data. Each entry of SAMPLES becomes
 * one specimen, with its key as the label and its messages as the bubbles. A sample wallet reaches
 * them through WalletContext, and they share one VoicePlayer.
 */
import { useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';

import { MessageItem } from '@/chat/bubbles/MessageItem';
import { SendingPhotoIndicator } from '@/chat/bubbles/SendingPhotoIndicator';
import { TypingIndicator } from '@/chat/bubbles/TypingIndicator';
import { VoicePlayer } from '@/chat/media/VoicePlayer';
import { SPACING } from '@/ui/scales';
import { useTheme } from '@/ui/ThemeProvider';
import { toastManager } from '@/ui/toastManager';
import { WalletContext } from '@/wallet/PaymentProvider';

import { AVATAR, SAMPLES, wallet } from './chatSamples';
import { Section, Specimen } from './Section';

const MARA = { characterName: 'Mara', characterAvatar: AVATAR };
/**
 * Returns a handler, so that the action isn't carried out but only named in a toast.
 */
const tell = (text1: string) => () => toastManager.show('info', { text1 });

export function ChatSection() {
  const { colors } = useTheme();
  // The function runs on the first render only, so later renders keep the same player. The effect
  // opens it after mounting, and React would run a function returned by open as the cleanup.
  const [player] = useState(() => new VoicePlayer());
  useEffect(() => player.open(), [player]);
  const chat = [styles.chat, { backgroundColor: colors.background.primary }];

  // A message starts a group when the one before it has another sender_type. For the first one,
  // messages[-1] is undefined and so differs.
  return (
    <WalletContext value={wallet}>
      <Section title="Chat">
        {Object.entries(SAMPLES).map(([label, messages]) => (
          <Specimen key={label} label={label} style={chat}>
            {messages.map((message, at) => (
              <MessageItem
                {...MARA}
                key={message.message_id}
                message={message}
                isFirstInGroup={messages[at - 1]?.sender_type !== message.sender_type}
                audioPlayback={player}
                onLongPress={tell('Held')}
                onGoToStore={tell('To the store')}
              />
            ))}
          </Specimen>
        ))}
        <Specimen label="TypingIndicator, SendingPhotoIndicator" style={chat}>
          <TypingIndicator {...MARA} />
          <TypingIndicator characterName="Mara" statusText="planning something special…" />
          <SendingPhotoIndicator style={styles.preview} />
        </Specimen>
      </Section>
    </WalletContext>
  );
}

const styles = StyleSheet.create({
  chat: { paddingHorizontal: 0, gap: 0 },
  preview: { margin: SPACING.md },
});
