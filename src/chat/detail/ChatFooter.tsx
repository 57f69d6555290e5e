/*
 * Puts the composer below the messages, or the apology button while the relationship is broken,
 * with a spacer for the keyboard beneath either.
 */
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { keyboard } from '@/platform/keyboard';
import { SPACING } from '@/ui/scales';
import { useTheme } from '@/ui/ThemeProvider';

import { Composer } from '../composer/Composer';

import { ApologyButton } from './Apology';
import { useIsBroken } from './useIsBroken';

/** Below the messages, and on the keyboard. */
export function ChatFooter() {
  const { colors } = useTheme();
  // The spacer's least height, which keeps the footer clear of the screen's bottom inset.
  const { bottom } = useSafeAreaInsets();
  // A breakup unmounts the composer; the draft survives because the chat holds it.
  const isBroken = useIsBroken();
  return (
    <View testID="chat-footer">
      {isBroken ? (
        <View style={[styles.apologyBar, { borderTopColor: colors.border.medium }]}>
          <ApologyButton />
        </View>
      ) : (
        <Composer />
      )}
      <keyboard.Spacer minHeight={bottom} />
    </View>
  );
}

const styles = StyleSheet.create({
  apologyBar: { paddingVertical: SPACING.sm, paddingHorizontal: SPACING.lg, borderTopWidth: 1 },
});
