/*
 * Builds an alert out of plain DOM elements and opens it as a modal dialog. The document itself is
 * the only state: a dialog counts as open while its element is attached, and pressing one of its
 * buttons detaches it. The styles travel inside each dialog and go with it.
 */
import type { AlertButton } from 'react-native';

const STYLE = `
  dialog.system { box-sizing: border-box; width: min(320px, calc(100vw - 48px)); padding: 24px;
    border: none; border-radius: 20px; background: Canvas; color: CanvasText;
    font: 15px/21px DMSans-Regular, system-ui; overflow-wrap: break-word; }
  dialog.system::backdrop { background: rgba(0, 0, 0, 0.5); }
  dialog.system h2 { margin: 0 0 8px; font: 18px/24px DMSans-Bold, system-ui; }
  dialog.system p { margin: 0; white-space: pre-line; }
  dialog.system :is(h2, p) { unicode-bidi: plaintext; }
  dialog.system div { display: flex; flex-wrap: wrap; justify-content: flex-end; gap: 8px;
    margin-top: 24px; }
  dialog.system button { min-height: 44px; padding: 0 16px; border: none; border-radius: 12px;
    background: #5838fa; color: white; font: 15px DMSans-SemiBold, system-ui; cursor: pointer; }
  dialog.system button.cancel { background: color-mix(in srgb, CanvasText 10%, Canvas);
    color: CanvasText; }
  dialog.system button.destructive { background: #d70015; }
`;

/** React Native has no alert in the browser. This one lies above every modal, as the phone's does. */
export function openSystemDialog(title: string, message: string, buttons: AlertButton[]): void {
  const dialog = element('dialog', '', 'system');
  dialog.setAttribute('role', 'alertdialog');
  dialog.setAttribute('aria-label', title);
  // Without it the Escape key closes the dialog and nobody hears an answer.
  dialog.setAttribute('closedby', 'none');

  const row = element('div');
  for (const { text, style, onPress } of buttons) {
    // The button's `style` becomes its class, so that "cancel" and "destructive" pick up their
    // colours from `STYLE`.
    const button = element('button', text, style);
    button.addEventListener('click', () => {
      // Removed before the answer is heard, so that `onPress` may open another dialog and finds
      // this one no longer counted as open.
      dialog.remove();
      onPress?.();
    });
    row.append(button);
  }

  dialog.append(element('style', STYLE), element('h2', title), element('p', message), row);
  // It must be in the document first: `showModal` throws on a detached element.
  document.body.append(dialog);
  dialog.showModal();
}

export const isSystemDialogOpen = (): boolean => document.querySelector('dialog.system') !== null;

function element<K extends keyof HTMLElementTagNameMap>(tag: K, text = '', className = '') {
  const created = document.createElement(tag);
  // Set as text, so markup in a title or message shows literally.
  created.textContent = text;
  created.className = className;
  return created;
}
