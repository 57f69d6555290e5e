export interface PushMessage {
  messageId?: string;
  notification?: { title?: string; body?: string };
  data: Readonly<Record<string, unknown>>;
}

/** Subscriptions return the function that ends them. */
export interface PushMessaging {
  /** The text by which the server reaches this installation; null in a build without pushes. */
  getToken(): Promise<string | null>;
  /** Nothing that is sent to it arrives any more, and the next one is another. */
  deleteToken(): Promise<void>;
  subscribeToTopic(topic: string): Promise<void>;
  unsubscribeFromTopic(topic: string): Promise<void>;
  onTokenRefresh(listener: (token: string) => void): () => void;
  /** Messages that arrive while the app is open. */
  onMessage(listener: (message: PushMessage) => void): () => void;
  /** A tap on a message in the tray that brought the running app back. */
  onOpenedApp(listener: (message: PushMessage) => void): () => void;
  /** The message whose tap started the app, also in a process that had lived on; it is given once. */
  getLaunchMessage(): Promise<PushMessage | null>;
  /** Messages that arrive while the app is closed or in the background. Set it while the code loads. */
  setBackgroundHandler(handler: (message: PushMessage) => Promise<void>): void;
}
