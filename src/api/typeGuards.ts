/** A date that a milestone started in the background, as a reply to a sent message tells it. */
export interface BackgroundPendingDate {
  date_instance_id: number;
  status: string;
  character_name: string;
}

export function isBackgroundPendingDate(value: object): value is BackgroundPendingDate {
  return 'status' in value && 'character_name' in value;
}
