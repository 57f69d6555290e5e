export interface DeviceLocale {
  /** Such as "pt-BR". */
  languageTag: string | null;
  /** Such as "pt". */
  languageCode: string | null;
}

export interface DeviceLocales {
  /** The user's languages, most preferred first. */
  getPreferred(): DeviceLocale[];
}
