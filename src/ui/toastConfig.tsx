import { StyleSheet } from 'react-native';
import { BaseToast, type BaseToastProps, type ToastConfig } from 'react-native-toast-message';

import { COLORS } from './colors';
import { BORDER_RADIUS, SPACING } from './scales';
import { useTheme } from './ThemeProvider';
import { LocalNotificationToast, MessageToast, NewMatchToast } from './toastCards';
import { MAX_FONT_SCALE } from './typography';

const TEXT_PROPS = { maxFontSizeMultiplier: MAX_FONT_SCALE };

function PlainToast({ edgeColor, ...toast }: BaseToastProps & { edgeColor: string }) {
  const { colors } = useTheme();
  return (
    <BaseToast
      {...toast}
      style={[styles.card, { backgroundColor: colors.cardBg, borderLeftColor: edgeColor }]}
      contentContainerStyle={styles.content}
      text1Style={[styles.title, { color: colors.text.primary }]}
      text1NumberOfLines={2}
      text1Props={TEXT_PROPS}
      text2Style={[styles.body, { color: colors.text.secondary }]}
      text2NumberOfLines={3}
      text2Props={TEXT_PROPS}
    />
  );
}

const styles = StyleSheet.create({
  card: {
    width: '92%',
    maxWidth: 480,
    height: 'auto',
    minHeight: 56,
    borderRadius: BORDER_RADIUS.md,
  },
  content: { paddingHorizontal: SPACING.lg, paddingVertical: SPACING.md },
  title: { fontFamily: 'DMSans-SemiBold', fontSize: 15, lineHeight: 20, fontWeight: '600' },
  body: { fontFamily: 'DMSans-Regular', fontSize: 14, lineHeight: 19 },
});

/** How each type of toast is drawn, for every toast host of the app. */
export const toastConfig: ToastConfig = {
  success: (toast) => <PlainToast {...toast} edgeColor={COLORS.status.success} />,
  error: (toast) => <PlainToast {...toast} edgeColor={COLORS.status.error} />,
  info: (toast) => <PlainToast {...toast} edgeColor={COLORS.primary} />,
  notification: (toast) => <MessageToast {...toast} />,
  newMatch: (toast) => <NewMatchToast {...toast} />,
  localNotification: (toast) => <LocalNotificationToast {...toast} />,
};
