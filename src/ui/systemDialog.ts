import { Alert, type AlertButton } from 'react-native';

/** The system's own dialog, which closes only through its buttons. */
export function openSystemDialog(title: string, message: string, buttons: AlertButton[]): void {
  Alert.alert(title, message, buttons);
}
