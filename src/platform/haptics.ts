/*
 * Translates the app's words for strengths and outcomes into Expo's enums and passes the calls on.
 */
import * as ExpoHaptics from 'expo-haptics';

export interface Haptics {
  impact(strength: 'light' | 'medium' | 'heavy'): Promise<void>;
  notification(kind: 'success' | 'warning' | 'error'): Promise<void>;
  selection(): Promise<void>;
}

const { ImpactFeedbackStyle, NotificationFeedbackType } = ExpoHaptics;
/**
 * Each strength that `impact` accepts needs a key here, or the lookup would yield undefined. The
 * same holds for the kinds below.
 */
const impacts = {
  light: ImpactFeedbackStyle.Light,
  medium: ImpactFeedbackStyle.Medium,
  heavy: ImpactFeedbackStyle.Heavy,
};
const notifications = {
  success: NotificationFeedbackType.Success,
  warning: NotificationFeedbackType.Warning,
  error: NotificationFeedbackType.Error,
};

export const haptics: Haptics = {
  impact: (strength) => ExpoHaptics.impactAsync(impacts[strength]),
  notification: (kind) => ExpoHaptics.notificationAsync(notifications[kind]),
  selection: () => ExpoHaptics.selectionAsync(),
};
