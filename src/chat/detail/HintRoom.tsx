import { StyleSheet, View } from 'react-native';

import { useStore } from '@/core/Store';

import { useChatContext } from './ChatContext';

/** The composer's hint floats above its bar. Whatever stands there keeps this far away. */
export function HintRoom() {
  const isHintWanted = useStore(useChatContext().prompts, (state) => state.isHintWanted);
  return isHintWanted && <View style={styles.room} />;
}

const styles = StyleSheet.create({ room: { height: 36 } });
