/*
 * Sets up a pretend server and chat for tests of one match's dates, and opens a real DateVisit on
 * them. A test changes the public fields or replaces an answer with `on`, then reads what was
 * asked, told and gained. The standard answers are worked out from the fields at the time of each
 * call. Entering and completing change those fields as well, so later reads agree with them.
 */
import { APIService } from '@/api/apiService';
import { AuthEventEmitter } from '@/api/authEvents';
import type { ActiveDate, ChatMessage, MatchMessages, MatchRef } from '@/chat/types';
import { network } from '@/platform/network';
import { fakeApi, type Asked } from '@/testing/fakeApi';
import { testQueryClient } from '@/testing/providers';
import { TestWallet } from '@/testing/TestWallet';
import type { Gains } from '@/wallet/types';

import type { DateDetails, DateSceneRecord, DateStatus, PendingDateStatus } from '../types';

import { DateVisit } from './DateVisit';

export const MIA: MatchRef = { matchId: 'm', characterId: 'mia', characterName: 'Mia' };

export const scene = (turn: number, more?: Partial<DateSceneRecord>): DateSceneRecord => ({
  scene_id: `s${turn}`,
  turn_number: turn,
  narrative: '',
  character_dialogue: `Line ${turn}`,
  choices: [
    { id: 'a', text: 'Wave' },
    { id: 'b', text: 'Bow' },
  ],
  is_ending: false,
  ...more,
});

export const ENDING = scene(1, { is_ending: true, outcome: 'success', relationship_delta: 12 });

/**
 * The id 7 and the match id "m" are written into the paths of `CALLS`, so changing either here
 * means changing it there.
 */
export const PICNIC: ActiveDate = {
  date_instance_id: 7,
  title: 'Picnic',
  setting: 'A meadow',
  has_entered: true,
  current_turn: 0,
};

export const GENERATING: PendingDateStatus = {
  has_pending_date: true,
  status: 'generating',
  date_instance_id: 7,
};

export const READY: PendingDateStatus = {
  ...GENERATING,
  status: 'ready',
  scenario: { title: 'Picnic', setting: 'A meadow' },
  trigger_source: 'user_request',
};

export const COMPLETION = {
  relationship_delta: 12,
  new_relationship_level: 3,
  new_relationship_xp: 130,
};

export function setOnline(isConnected: boolean): void {
  sandboxDevice.setNetwork({ isConnected });
}

/**
 * `request`, `skip`, `response` and `scene` get no answer in the constructor, so a test that
 * reaches them has to give one with `on`.
 */
const CALLS = {
  state: 'GET /api/matches/m/state',
  status: 'GET /api/matches/m/date/status',
  pending: 'GET /api/matches/m/date/pending',
  request: 'POST /api/matches/m/date/request',
  details: 'GET /api/matches/m/date/7',
  enter: 'POST /api/matches/m/date/7/enter',
  skip: 'POST /api/matches/m/date/7/skip',
  response: 'POST /api/matches/m/date/7/response',
  scene: 'GET /api/matches/m/date/7/scene/*',
  complete: 'POST /api/matches/m/date/7/complete',
} as const;

type Call = keyof typeof CALLS;
/**
 * A function is run at each call and sees the request, while a plain object is returned as it is.
 */
type Answer = object | ((asked: Asked) => object | Promise<object>);

/** The server and the chat around the dates of one match. A test sets what the server holds. */
export class FakeDates {
  pending: PendingDateStatus = { has_pending_date: false };
  active: ActiveDate | null = null;
  scenes: DateDetails['scenes_history'] = [scene(0)];
  /**
   * Shown by `details` only while no date is active, for what the server tells once the date is
   * over.
   */
  settled: Partial<DateDetails> = {};

  readonly api = fakeApi();
  readonly cache = testQueryClient();
  readonly wallet = new TestWallet({ gemBalance: 100 });
  /** What the chat was told to do, in order. */
  readonly told: string[] = [];
  readonly gains: Gains[] = [];
  bubbles: ChatMessage[] = [];
  canReadMessages = true;
  /**
   * Messages that are to go at the next successful refresh.
   */
  private readonly leaving: number[] = [];
  private readonly began = Date.now();
  private readonly times = new Map<Call, number[]>();

  constructor() {
    setOnline(true);
    // The endings that the test before has read are another player's, however short it was.
    AuthEventEmitter.resetDebounce();
    AuthEventEmitter.emitAuthCleared();
    // The balance is not really read again; the call is only noted in `told`, where its order
    // among the other steps can be checked.
    jest.spyOn(this.wallet, 'refreshUserState').mockImplementation(async () => {
      this.told.push('read wallet');
    });
    // Wrapped in a function so that a date set later by the test, or by `enter`, is the one given.
    this.on('state', () => ({ match_id: 'm', active_date: this.active }));
    this.on('status', () => this.status());
    this.on('pending', () => this.pending);
    this.on('details', () => this.details());
    this.on('enter', () => this.enter());
    this.on('complete', () => this.complete());
  }

  /** The answers are given in turn, and the last one from then on. */
  on(call: Call, ...answers: [Answer, ...Answer[]]): void {
    this.api.answer({
      [CALLS[call]]: (asked: Asked) => {
        // Noted before the answer is worked out, so a call whose answer throws is counted too. One
        // made 2500 ms after construction is kept as 2.5.
        this.times.set(call, [...this.secondsOf(call), (Date.now() - this.began) / 1000]);
        // With answers A and B, the first call gets A, and the second and all later ones get B.
        const answer = answers.length > 1 ? answers.shift() : answers[0];
        return typeof answer === 'function' ? answer(asked) : answer;
      },
    });
  }

  readonly secondsOf = (call: Call) => this.times.get(call) ?? [];
  readonly askedFor = (call: Call) => this.api.askedFor(CALLS[call]);

  status = (): DateStatus => ({
    can_request_date: true,
    current_level: 3,
    min_level: 2,
    pending_date: this.pending.has_pending_date
      ? { awaiting_start: this.pending.status === 'ready' }
      : null,
  });

  details = (): DateDetails => ({
    ...PICNIC,
    scenes_history: this.scenes,
    current_turn: this.scenes?.at(-1)?.turn_number ?? 0,
    is_complete: false,
    relationship_delta: 0,
    ...(!this.active && this.settled),
  });

  enter = () => {
    this.pending = { has_pending_date: false };
    // Set before `details` is called, or the reply would have `settled` laid over it.
    this.active = PICNIC;
    return { date_state: this.details() };
  };

  complete = () => {
    this.active = null;
    return COMPLETION;
  };

  private readonly messages: MatchMessages = {
    write: (type, contents) => {
      const sent = { match_id: 'temp', sender_id: 'temp', received_reactions: [], timestamp: '' };
      // Each written message has the id -1, so removing -1 takes away all of them at once.
      const message: ChatMessage = { ...sent, message_id: -1, sender_type: 'user', type, contents };
      this.bubbles.push(message);
      return message;
    },
    add: (message) => void this.bubbles.push(message),
    // Puts a new array in place, so a test has to read `bubbles` afresh and not keep an earlier
    // reference.
    remove: (id) => void (this.bubbles = this.bubbles.filter((held) => held.message_id !== id)),
    removeUnlessKept: (id) => void this.leaving.push(id),
    refresh: async () => {
      this.told.push('read messages');
      // A refresh that cannot read leaves the list untouched, and the messages go at the next one
      // that can.
      if (this.canReadMessages) this.leaving.splice(0).forEach(this.messages.remove);
    },
  };

  /**
   * Has to stand below `messages`, since fields are set in the order they are written.
   */
  readonly host = {
    messages: this.messages,
    gained: (gains: Gains) => void this.gains.push(gains),
    askForReview: () => void this.told.push('ask for review'),
  };

  /** Opens the chat, as its screen does. */
  visit() {
    const { cache, wallet } = this;
    const visit = new DateVisit(MIA, { ...this.host, server: APIService, cache, network, wallet });
    const leave = visit.open();
    // Follows `open`, because the story's `see` does nothing while it is closed.
    visit.comeBack();
    // `leave` and `finale` are added to the visit itself, so what is returned is still the real
    // DateVisit.
    return Object.assign(visit, { leave, finale: visit.story.finale });
  }
}
