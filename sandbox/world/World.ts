import { Clock } from './Clock';
import { Players } from './players';
import { Sessions } from './Sessions';
import { Signer } from './Signer';

/** Everything the server knows. It lives in memory and starts afresh with the process. */
export class World {
  readonly clock = new Clock();
  readonly signer = new Signer(this.clock);
  readonly players = new Players(this.clock);
  readonly sessions = new Sessions(this.clock);

  startAfresh(): void {
    this.clock.reset();
    this.players.clear();
    this.sessions.clear();
  }
}
