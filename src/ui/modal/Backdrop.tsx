import { Pressable, StyleSheet, View } from 'react-native';

import { useTranslation } from '@/i18n/translator';

import { useOpeningGuard } from '../useOpeningGuard';

export interface BackdropOptions {
  /** How much of the screen's light it takes, from 0 to 1. */
  dim?: number;
  /** What a screen reader calls it, where a tap on it does something. */
  label?: string;
  testID?: string;
}

interface BackdropProps extends BackdropOptions {
  dim: number;
  onPress?: () => void;
}

export function Backdrop({ dim, label, onPress, testID }: BackdropProps) {
  const { t } = useTranslation();
  const guarded = useOpeningGuard(true);
  const style = [StyleSheet.absoluteFill, { backgroundColor: `rgba(0, 0, 0, ${dim})` }];

  if (!onPress) return <View style={style} testID={testID} />;
  return (
    <Pressable
      style={style}
      onPress={guarded(onPress)}
      accessibilityRole="button"
      accessibilityLabel={label ?? t('common.dismiss')}
      testID={testID}
    />
  );
}
