import type { ReactNode } from 'react';
import { ScrollView, StyleSheet, type StyleProp, type ViewStyle } from 'react-native';

interface PromptBodyProps {
  children: ReactNode;
  style?: StyleProp<ViewStyle>;
  testID?: string;
}

/** What a card says above its buttons. Where the screen is too low for all of it, it scrolls. */
export function PromptBody({ children, style, testID }: PromptBodyProps) {
  return (
    <ScrollView
      style={[styles.body, style]}
      contentContainerStyle={styles.content}
      alwaysBounceVertical={false}
      keyboardShouldPersistTaps="handled"
      testID={testID}
    >
      {children}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  body: { alignSelf: 'stretch', flexGrow: 0 },
  content: { alignItems: 'center' },
});
