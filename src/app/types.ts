/** Something that the server wants to tell whoever opens the app. */
export interface StartupNotice {
  notification_id: string;
  /** Otherwise it comes each time that the app is opened. */
  show_once?: boolean;
  image_url?: string;
  /** Not shown beside a picture. */
  message?: string;
  store_button?: boolean;
}
