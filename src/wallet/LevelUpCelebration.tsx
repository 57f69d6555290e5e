import { useEffect } from 'react';
import { SafeAreaProvider } from 'react-native-safe-area-context';

import { Modal } from '@/ui/Modal';
import { ModalToastLayer } from '@/ui/ToastLayer';
import { toastManager } from '@/ui/toastManager';

import { CelebrationScene, type CelebrationSceneProps } from './celebration/CelebrationScene';

interface Props extends CelebrationSceneProps {
  onShow: () => void;
  onDismiss: () => void;
}

/** The full-screen view of one relationship level-up. Only its claim button closes it. */
export function LevelUpCelebration({ onShow, onDismiss, ...scene }: Props) {
  const { isVisible } = scene;
  useEffect(() => (isVisible ? toastManager.hold() : undefined), [isVisible]);

  return (
    <Modal
      visible={isVisible}
      onShow={onShow}
      onDismiss={onDismiss}
      onRequestClose={stay}
      transparent
      animationType="fade"
      statusBarTranslucent
      navigationBarTranslucent
      testID="level-up-celebration"
    >
      <SafeAreaProvider>
        <CelebrationScene {...scene} />
      </SafeAreaProvider>
      <ModalToastLayer isOpen={isVisible} />
    </Modal>
  );
}

const stay = () => {};
