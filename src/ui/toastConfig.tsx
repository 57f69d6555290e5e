import { BaseToast, type BaseToastProps, type ToastConfig } from 'react-native-toast-message';

import { COLORS } from './colors';
import { useTheme } from './ThemeProvider';
import { LocalNotificationToast, MessageToast, NewMatchToast } from './toastCards';
import { MAX_FONT_SCALE } from './typography';

const TEXT_PROPS = { maxFontSizeMultiplier: MAX_FONT_SCALE };

function PlainToast({ edgeColor, ...toast }: BaseToastProps & { edgeColor: string }) {
  const { colors } = useTheme();
  return (
    <BaseToast
      {...toast}
      text1NumberOfLines={2}
      text2NumberOfLines={3}
      style={{
        height: 'auto',
        minHeight: 60,
        backgroundColor: colors.cardBg,
        borderLeftColor: edgeColor,
      }}
      contentContainerStyle={{ paddingVertical: 12 }}
      text1Style={{
        fontFamily: 'DMSans-SemiBold',
        fontSize: 15,
        fontWeight: '600',
        color: colors.text.primary,
      }}
      text2Style={{ fontFamily: 'DMSans-Regular', fontSize: 14, color: colors.text.secondary }}
      text1Props={TEXT_PROPS}
      text2Props={TEXT_PROPS}
    />
  );
}

/** How each type of toast is drawn, for every toast host of the app. */
export const toastConfig: ToastConfig = {
  success: (toast) => <PlainToast {...toast} edgeColor={COLORS.status.success} />,
  error: (toast) => <PlainToast {...toast} edgeColor={COLORS.status.error} />,
  info: (toast) => <PlainToast {...toast} edgeColor={COLORS.primary} />,
  notification: (toast) => <MessageToast {...toast} />,
  newMatch: (toast) => <NewMatchToast {...toast} />,
  localNotification: (toast) => <LocalNotificationToast {...toast} />,
};
