import { Platform } from 'react-native';

/** For the end of a drag: a browser clicks the button on which a mouse began it. */
export function swallowClick(): void {
  if (Platform.OS !== 'web') return;
  const swallow = (click: Event) => click.stopPropagation();
  window.addEventListener('click', swallow, true);
  setTimeout(() => window.removeEventListener('click', swallow, true));
}
