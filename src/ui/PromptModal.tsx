import type { ReactNode } from 'react';
import { Modal, StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import type { useCoordinatedModal } from '@/core/useCoordinatedModal';

import { BORDER_RADIUS, SPACING } from './scales';
import { useTheme } from './ThemeProvider';

interface PromptModalProps {
  coordinated: Pick<ReturnType<typeof useCoordinatedModal>, 'presented' | 'onShow' | 'onDismiss'>;
  /** Android's back button. Without it only the prompt's own buttons close it. */
  onBack?: () => void;
  cardStyle?: StyleProp<ViewStyle>;
  children: ReactNode;
  testID: string;
}

/** A question or a notice on a card in the middle of the dimmed screen. */
export function PromptModal({
  coordinated,
  onBack,
  cardStyle,
  children,
  testID,
}: PromptModalProps) {
  const { colors } = useTheme();
  const { top, bottom } = useSafeAreaInsets();
  return (
    <Modal
      visible={coordinated.presented}
      onShow={coordinated.onShow}
      onDismiss={coordinated.onDismiss}
      onRequestClose={onBack ?? stay}
      transparent
      animationType="fade"
      statusBarTranslucent
      navigationBarTranslucent
      testID={testID}
    >
      <View
        style={[
          styles.backdrop,
          { paddingTop: top + SPACING.xl, paddingBottom: bottom + SPACING.xl },
        ]}
      >
        <View
          style={[
            styles.card,
            { backgroundColor: colors.surface, borderColor: `${colors.text.secondary}30` },
            cardStyle,
          ]}
          testID={`${testID}-content`}
        >
          {children}
        </View>
      </View>
    </Modal>
  );
}

const stay = () => {};

const styles = StyleSheet.create({
  backdrop: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: SPACING.xl,
    backgroundColor: 'rgba(0, 0, 0, 0.6)',
  },
  card: {
    width: '100%',
    maxWidth: 360,
    maxHeight: '100%',
    alignItems: 'center',
    padding: SPACING.xl,
    borderWidth: 1,
    borderRadius: BORDER_RADIUS.lg,
    boxShadow: '0 12px 32px rgba(0, 0, 0, 0.3)',
  },
});
