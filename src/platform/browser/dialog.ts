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

const tint = (percent: number) => `color-mix(in srgb, CanvasText ${percent}%, Canvas)`;

export const fieldStyle =
  `font: inherit; color: inherit; background: ${tint(6)}; border: 0; border-radius: 12px;` +
  'padding: 12px 16px';
const buttonStyle = `${fieldStyle}; text-align: start; cursor: pointer; overflow-wrap: anywhere`;
const dialogStyle =
  'font: 16px/1.4 DMSans-Regular, system-ui; color-scheme: light dark; box-sizing: border-box;' +
  'width: min(360px, 90vw); border: 0; border-radius: 24px; padding: 24px;' +
  'box-shadow: 0 16px 48px rgb(0 0 0 / 0.3); overflow-wrap: anywhere';
const columnStyle = 'display: flex; flex-direction: column; gap: 8px';
const titleStyle = 'font: 600 20px/1.3 Fraunces-SemiBold, serif; margin-bottom: 8px';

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
        element('strong', { textContent: title, style: titleStyle }),
        ...content(close),
        button(cancelLabel, () => close(null)),
      ),
    );
    document.body.append(dialog);
    dialog.showModal();
  });
}
