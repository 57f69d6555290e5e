import type { NativeModule } from './realm';

interface Entry {
  date: number;
  request: {
    identifier: string;
    content: { title: string; body: string; dataString: string };
    trigger: null;
  };
}

/** Where Android itself puts what is pushed while the app is away. */
export class Tray {
  private entries: Entry[] = [];

  get texts(): string[] {
    return this.entries.map(({ request: { content } }) => `${content.title}: ${content.body}`);
  }

  /** The app can read the words of such a push, but not its data (ExpoPresentationDelegate.kt). */
  put(title: string, body: string): void {
    const tag = encodeURIComponent(`FCM-Notification:${Math.round(performance.now() * 1000)}`);
    const identifier = `expo-notifications://foreign_notifications?tag=${tag}&id=0`;
    const dataString = JSON.stringify({ 'android.title': title, 'android.text': body });
    const content = { title, body, dataString };
    this.entries.push({ date: Date.now(), request: { identifier, content, trigger: null } });
  }

  module(): NativeModule {
    return {
      getPresentedNotificationsAsync: async () => this.entries,
      dismissNotificationAsync: async (identifier: string) => {
        this.entries = this.entries.filter(({ request }) => request.identifier !== identifier);
      },
    };
  }
}
