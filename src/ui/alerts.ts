/*
 * Turns the system's dialog into promises. showAlert and showConfirm only build a list of choices;
 * showChoice hands it to openSystemDialog and resolves with the value of the button that was
 * pressed.
 */
import { openSystemDialog } from './systemDialog';

interface Choice<T> {
  label: string;
  value: T;
  style?: 'default' | 'cancel' | 'destructive';
}

/** Asks with the system's dialog and waits for the answer. It closes only through its buttons. */
export function showChoice<T>(title: string, message: string, choices: Choice<T>[]): Promise<T> {
  return new Promise((resolve) => {
    openSystemDialog(
      title,
      message,
      choices.map(({ label, value, style }) => ({
        text: label,
        style,
        // The first press settles the promise; a further one changes nothing.
        onPress: () => resolve(value),
      })),
    );
  });
}

export function showAlert(title: string, message: string): Promise<void> {
  return showChoice<void>(title, message, [{ label: 'OK', value: undefined }]);
}

export function showConfirm(
  title: string,
  message: string,
  confirmLabel = 'Confirm',
  cancelLabel = 'Cancel',
): Promise<boolean> {
  // The order of the choices is the order of the buttons: index 0 answers false, index 1 true.
  return showChoice(title, message, [
    { label: cancelLabel, value: false, style: 'cancel' },
    { label: confirmLabel, value: true },
  ]);
}
