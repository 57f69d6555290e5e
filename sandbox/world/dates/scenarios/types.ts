/*
 * Anybody may go on any date, so a text knows the character only as `{name}`, `{them}` and `{their}`.
 * A blank line parts paragraphs.
 */

export interface Answer {
  text: string;
  /** 2 brings the two closer, 1 does no harm, -1 does. */
  warmth: 2 | 1 | -1;
  /** What comes of it: the first paragraph of the next scene. */
  sequel: string;
  /** Takes the place of the next scene. */
  detour?: Scene;
  /** Comes back in the last scene before the ending. */
  echo?: string;
}

export interface Scene {
  narrative: string;
  /** What the character says. */
  line: string;
  answers: Answer[];
}

export interface Ending {
  narrative: string;
  line: string;
  synopsis: string;
}

export interface Scenario {
  id: string;
  title: string;
  setting: string;
  mood: string;
  /** A wish with one of these words gets this date. */
  cues: string[];
  scenes: Scene[];
  endings: Record<'success' | 'neutral' | 'failed', Ending>;
  /** Its last scene is no ending: it lasts until the player finishes the date. */
  lingers?: boolean;
}
