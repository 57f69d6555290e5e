import { audio } from '@/platform/audio';
import type { SoundPlayer, SoundStatus } from '@/platform/audio.types';

class FakeSound implements SoundPlayer {
  playing = false;
  isReleased = false;
  private listener?: (status: SoundStatus) => void;

  constructor(readonly source: string | number) {}

  report(status: Partial<SoundStatus>): void {
    // Given fields win over the defaults: report({ currentTime: 3 }) while playing sends playing
    // true, currentTime 3 and duration 0.
    const { playing } = this;
    const quiet = { currentTime: 0, duration: 0, didJustFinish: false, error: null };
    this.listener?.({ playing, ...quiet, ...status });
  }

  onStatus(listener: (status: SoundStatus) => void) {
    this.listener = listener;
    return () => (this.listener = undefined);
  }

  play = () => void (this.playing = true);
  pause = () => void (this.playing = false);
  seekTo = async () => {};
  release = () => void Object.assign(this, { playing: false, isReleased: true });
}

/** For tests: the players that the app makes from now on. */
export function fakeSounds() {
  const made: FakeSound[] = [];
  jest.spyOn(audio, 'createPlayer').mockImplementation((source) => {
    const sound = new FakeSound(source);
    made.push(sound);
    return sound;
  });
  return {
    made,
    last: () => made.at(-1)!,
    audible: () => made.filter(({ playing }) => playing).map(({ source }) => source),
  };
}
