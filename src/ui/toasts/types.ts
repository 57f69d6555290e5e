import type { ToastConfigParams } from 'react-native-toast-message';

/** What comes from a push or from the server may be missing or null. */
type Loose<Fields> = { [Field in keyof Fields]?: Fields[Field] | null };

type Character = { characterName: string; characterAvatar: string };

/** The kinds of toast, and the `props` that each one reads. */
export interface ToastProps {
  success: object;
  error: object;
  info: object;
  notification: Loose<Character>;
  xpChange: Loose<{ xpGained: number; newLevel: number; previousLevel: number }>;
  awake: Loose<Character>;
  /** `icon` is the server's name for one. */
  socialNotification: Loose<{ icon: string; title: string; body: string }>;
  newMatch: Loose<Character>;
  /** `icon` is an emoji; without it `notificationType` chooses one. */
  localNotification: Loose<
    Character & { title: string; body: string; icon: string; notificationType: string }
  >;
  traitChange: Loose<{ toastMessage: string; capped: boolean }>;
}

export type ToastType = keyof ToastProps;

/** What the host hands to a renderer. */
export type Toast<Type extends ToastType> = ToastConfigParams<ToastProps[Type]>;

/** The host gives every toast a press handler. This one tells a card that it has none. */
export const NO_ACTION = () => {};
