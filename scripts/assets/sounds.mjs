/*
 * Computes the app's sounds sample by sample and has ffmpeg filter and encode them. A voice is a
 * function from seconds to loudness; the lists below give voices a start and a gain, mix adds them
 * up into one mono track, and save pipes that track to ffmpeg. No recording is read, so a sound
 * changes only with the numbers here.
 */
import { Buffer } from 'node:buffer';
import { spawnSync } from 'node:child_process';

import { requireFfmpeg } from '../lib/install.mjs';
import { assetPath } from './studio.mjs';

const RATE = 44100;

/** Mixes voices, functions of the seconds since their start, into one track. */
function mix(seconds, voices) {
  // Each voice runs until the track ends, so the length given here cuts off whatever still rings.
  // The sum isn't clamped and may pass 1, which is why the two mixes of many voices go through a
  // limiter when saved.
  const track = new Float32Array(Math.round(seconds * RATE));
  for (const { at = 0, gain = 1, voice } of voices) {
    const first = Math.round(at * RATE);
    for (let i = first; i < track.length; i += 1) track[i] += gain * voice((i - first) / RATE);
  }
  return track;
}

const sine = (frequency, t) => Math.sin(2 * Math.PI * frequency * t);
/**
 * Halves with each halfLife: after 0.28 s at 0.28 the factor is 0.5, after 0.56 s it is 0.25.
 */
const decay = (t, halfLife) => 0.5 ** (t / halfLife);
const attack = (t, length) => Math.min(1, t / length);

/** A small bell with a warm body: two strings, barely out of tune, under a bright stroke. */
const bell = (frequency) => (t) =>
  attack(t, 0.003) *
  (0.5 * (sine(frequency * 0.9985, t) + sine(frequency * 1.0015, t)) * decay(t, 0.28) +
    0.22 * sine(frequency * 2, t) * decay(t, 0.13) +
    0.12 * sine(frequency * 4.02, t) * decay(t, 0.04));

/** Phase follows the falling pitch, so that the thump has a body and no click. */
const heartbeat = (t) =>
  attack(t, 0.004) *
  Math.sin(2 * Math.PI * (95 * t + 3.2 * (1 - Math.exp(-t / 0.035)))) *
  decay(t, 0.045);

/**
 * Two tones 0.6 % apart drift in and out of step: at 220 Hz they swell about 1.3 times a second.
 */
const pad = (frequency) => (t) =>
  attack(t, 0.35) * decay(t, 0.5) * (sine(frequency * 0.997, t) + sine(frequency * 1.003, t));

/**
 * Twelve semitones double the pitch: 0 gives 440 Hz, 12 gives 880 and -12 gives 220.
 */
const note = (semitonesFromA4) => 440 * 2 ** (semitonesFromA4 / 12);

const click = (t) =>
  decay(t, 0.0016) * (0.5 * sine(2350, t) + 0.35 * sine(1180, t)) +
  decay(t, 0.0045) * 0.3 * sine(420, t);

const match = [
  { at: 0, gain: 0.85, voice: heartbeat },
  { at: 0.17, gain: 0.6, voice: heartbeat },
  ...[0, 4, 7, 11, 14].map((step, i) => ({
    at: 0.36 + i * 0.085,
    gain: 0.3 + i * 0.03,
    voice: bell(note(step)),
  })),
  { at: 0.8, gain: 0.34, voice: bell(note(16)) },
  ...[-12, -5, 4].map((step) => ({ at: 0.36, gain: 0.07, voice: pad(note(step)) })),
];

const win = [
  ...[3, 5, 8, 10, 12, 15, 17].map((step, i) => ({
    at: i * 0.048,
    gain: 0.2 + i * 0.012,
    voice: bell(note(step)),
  })),
  ...[8, 15, 20, 24].map((step, i) => ({
    at: 0.4 + i * 0.012,
    gain: 0.3,
    voice: bell(note(step)),
  })),
];

/**
 * After the two gains come four delays in milliseconds, then one decay for each of them; both
 * lists must stay equally long.
 */
const ROOM = 'aecho=0.9:0.7:37|61|97|151:0.22|0.17|0.13|0.09';

function save(name, track, filters, ...encoding) {
  const file = assetPath(`sounds/${name}`);
  // Raw samples carry no header, so format, rate and channel count have to be told and must match
  // what mix makes.
  const input = ['-f', 'f32le', '-ar', String(RATE), '-ac', '1', '-i', 'pipe:0'];
  const { status, stderr } = spawnSync(
    'ffmpeg',
    ['-y', '-loglevel', 'error', ...input, '-af', filters, ...encoding, '-bitexact', file],
    { input: Buffer.from(track.buffer) },
  );
  // The status is null when ffmpeg could not be started or was killed, and that counts as a
  // failure, too.
  if (status !== 0) throw new Error(`ffmpeg could not write ${name}: ${stderr}`);
}

export function makeSounds() {
  requireFfmpeg();
  const mp3 = ['-c:a', 'libmp3lame', '-b:a', '96k'];
  save('typing-click.wav', mix(0.035, [{ voice: click }]), 'afade=t=out:st=0.025:d=0.01');
  save('match.mp3', mix(2.2, match), `${ROOM},afade=t=out:st=1.5:d=0.7,alimiter=limit=0.8`, ...mp3);
  save(
    'checkin-win.mp3',
    mix(1.6, win),
    `${ROOM},afade=t=out:st=1:d=0.6,alimiter=limit=0.8`,
    ...mp3,
  );
}
