type Properties<Tag extends keyof HTMLElementTagNameMap> = Partial<
  Omit<HTMLElementTagNameMap[Tag], 'style'>
> & { style?: string };

export function element<Tag extends keyof HTMLElementTagNameMap>(
  tag: Tag,
  { style, ...properties }: Properties<Tag>,
  ...children: (Node | string)[]
): HTMLElementTagNameMap[Tag] {
  const created = Object.assign(document.createElement(tag), properties);
  if (style) created.style.cssText = style;
  created.append(...children);
  return created;
}

export const button = (label: string, onclick: () => void) =>
  element('button', { type: 'button', textContent: label, onclick, style: buttonStyle });

const buttonStyle = 'font: inherit; padding: 10px 14px; text-align: start; cursor: pointer';
const dialogStyle =
  'font: 16px system-ui; color-scheme: light dark; box-sizing: border-box; width: min(360px, 90vw);' +
  'border: 1px solid gray; border-radius: 12px; padding: 20px';
const columnStyle = 'display: flex; flex-direction: column; gap: 10px';

/** What the phone's own dialogs do, in the page. Resolves to null when the user closes it. */
export function openDialog<Result>(
  title: string,
  content: (close: (result: Result) => void) => (Node | string)[],
  cancelLabel = 'Cancel',
): Promise<Result | null> {
  // Outside a page nobody answers.
  if (!globalThis.document) return Promise.resolve(null);
  return new Promise((resolve) => {
    const close = (result: Result | null) => {
      dialog.remove();
      resolve(result);
    };
    const dialog = element(
      'dialog',
      { ariaLabel: title, style: dialogStyle, oncancel: () => close(null) },
      element(
        'div',
        { style: columnStyle },
        element('strong', { textContent: title }),
        ...content(close),
        button(cancelLabel, () => close(null)),
      ),
    );
    document.body.append(dialog);
    dialog.showModal();
  });
}
