import type { Character } from '../characters';

const RATE = 16000;
const SYLLABLE_SECONDS = 0.17;

/** The two resonances of the mouth that make a vowel, in hertz. */
const VOWELS: Record<string, [number, number]> = {
  a: [730, 1090],
  e: [530, 1840],
  i: [300, 2200],
  o: [570, 840],
  u: [320, 870],
  y: [300, 2000],
};

const PITCH = { male: 110, female: 205, 'non-binary': 155 };

/** Semitones of a pentatonic scale: whatever their order, it sounds like humming. */
const TUNE = [0, 2, 4, 2, 0, -3, 0, 4, 7, 4, 2];

/** A letter for each syllable, a mark for each pause. */
const beatsOf = (text: string) =>
  (text.toLowerCase().match(/[aeiouy]+|[.,:!?]/g) ?? []).map((beat) => beat[0]!);

export const secondsOf = (text: string) =>
  Math.round(beatsOf(text).length * SYLLABLE_SECONDS * 100) / 100;

function hum(beats: string[], pitch: number): Float32Array {
  const length = Math.round(SYLLABLE_SECONDS * RATE);
  const samples = new Float32Array(beats.length * length);
  beats.forEach((beat, index) => {
    const resonances = VOWELS[beat];
    if (!resonances) {
      return;
    }
    const note = pitch * 2 ** (TUNE[index % TUNE.length]! / 12);
    for (let overtone = note; overtone < 3000; overtone += note) {
      const gain = resonances.reduce(
        (sum, at) => sum + 1 / (1 + ((overtone - at) / 110) ** 2),
        0.3,
      );
      for (let n = 0; n < length; n++) {
        const swell = Math.sin((Math.PI * n) / length);
        samples[index * length + n]! +=
          ((swell * gain * note) / overtone) * Math.sin((2 * Math.PI * overtone * n) / RATE);
      }
    }
  });
  return samples;
}

function wave(samples: Float32Array): Buffer {
  const file = Buffer.alloc(44 + 2 * samples.length);
  file.write('RIFF', 0);
  file.writeUInt32LE(file.length - 8, 4);
  file.write('WAVEfmt ', 8);
  file.writeUInt32LE(16, 16);
  // Plain samples, in one channel, of two bytes each.
  file.writeUInt16LE(1, 20);
  file.writeUInt16LE(1, 22);
  file.writeUInt32LE(RATE, 24);
  file.writeUInt32LE(2 * RATE, 28);
  file.writeUInt16LE(2, 32);
  file.writeUInt16LE(16, 34);
  file.write('data', 36);
  file.writeUInt32LE(2 * samples.length, 40);
  const peak = samples.reduce((most, sample) => Math.max(most, Math.abs(sample)), 1);
  samples.forEach((sample, n) =>
    file.writeInt16LE(Math.round((16000 * sample) / peak), 44 + 2 * n),
  );
  return file;
}

/** A WAV file of a character humming a text: its vowels and pauses, at a pitch of their own. */
export const speak = ({ gender, age, pitch = 1 }: Character, text: string): Buffer =>
  wave(hum(beatsOf(text), pitch * PITCH[gender] * (1 + (30 - Math.min(age, 70)) / 100)));
