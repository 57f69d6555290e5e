import { BadNetwork } from './BadNetwork';
import { Cast } from './Cast';
import { Clock } from './Clock';
import { Log } from './Log';
import { PlannedReplies } from './PlannedReplies';
import { Players } from './players';
import { PushService } from './PushService';
import { addSeasonedPlayers } from './seasoned';
import type { ServerState } from './ServerState';
import { normalState } from './ServerState';
import { Sessions } from './Sessions';
import { Signer } from './Signer';

/** What the app told the server or an outside service. */
export interface Report {
  kind: string;
  at: string;
  /** Whose session brought it to the server. */
  player?: string;
  /** Who heard it, if not the server. */
  service?: string;
  content: unknown;
}

export interface LoggedRequest {
  at: string;
  method: string;
  url: string;
  status: number;
  player: string | null;
  headers: Record<string, unknown>;
}

/** What the ad network told us about an ad that somebody watched to its end. */
export interface AdReward {
  custom_data: string;
  user_id: string;
  ad_unit_id: string;
}

/** Everything the server knows. It lives in memory and is gone with the process. */
export class World {
  readonly clock = new Clock();
  readonly signer = new Signer(this.clock);
  readonly push = new PushService(this.clock);
  cast!: Cast;
  players!: Players;
  sessions!: Sessions;
  reports!: Log<Report>;
  requests!: Log<LoggedRequest>;
  replies!: PlannedReplies;
  network!: BadNetwork;
  adRewards!: Map<string, AdReward>;
  state!: ServerState;

  constructor() {
    this.startAfresh();
  }

  startAfresh(): void {
    this.clock.reset();
    this.cast = new Cast();
    this.players = new Players(this.clock);
    this.sessions = new Sessions(this.clock);
    this.reports = new Log();
    this.requests = new Log();
    this.replies = new PlannedReplies();
    this.network = new BadNetwork();
    this.adRewards = new Map();
    this.state = normalState();
    addSeasonedPlayers(this.players, this.cast, this.clock);
  }
}
