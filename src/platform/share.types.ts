export interface Share {
  /** Opens the share sheet; tells what the user did, as far as the system says. */
  text(message: string, title?: string): Promise<'shared' | 'dismissed'>;
}
