/*
 * Lays out a prompt card in which title, body and optional extra content scroll together above a
 * fixed area for buttons. It keeps no state: the caller decides when it is visible and what going
 * back or pressing a button does.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { PromptBody } from '@/ui/PromptBody';
import { PromptModal } from '@/ui/PromptModal';
import { SPACING } from '@/ui/scales';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/ThemeProvider';
import { TYPOGRAPHY } from '@/ui/typography';

interface DialogProps {
  visible: boolean;
  title: string;
  body: string;
  onBack: () => void;
  /** They stay in view while the rest scrolls. */
  buttons: ReactNode;
  maxWidth?: number;
  /**
   * Placed below the body text, inside the part that scrolls.
   */
  children?: ReactNode;
  /**
   * Also the stem for the IDs of the parts: `x` gives `x-scroll`, `x-title` and `x-body`.
   */
  testID: string;
}

export function Dialog({ title, body, buttons, maxWidth = 360, children, ...modal }: DialogProps) {
  const { colors } = useTheme();
  // Read from `modal` rather than destructured above, so that it still reaches `PromptModal` with
  // the other props.
  const { testID } = modal;
  return (
    <PromptModal {...modal} name={title} cardStyle={{ maxWidth }}>
      <PromptBody testID={`${testID}-scroll`}>
        <View style={styles.content}>
          <Text
            style={[TYPOGRAPHY.title, styles.centred, { color: colors.text.primary }]}
            accessibilityRole="header"
            testID={`${testID}-title`}
          >
            {title}
          </Text>
          <Text
            style={[TYPOGRAPHY.body, styles.centred, { color: colors.text.secondary }]}
            testID={`${testID}-body`}
          >
            {body}
          </Text>
          {children}
        </View>
      </PromptBody>
      <View style={styles.buttons}>{buttons}</View>
    </PromptModal>
  );
}

const styles = StyleSheet.create({
  content: { alignSelf: 'stretch', gap: SPACING.md },
  centred: { textAlign: 'center' },
  buttons: { alignSelf: 'stretch', gap: SPACING.md, marginTop: SPACING.xl },
});
