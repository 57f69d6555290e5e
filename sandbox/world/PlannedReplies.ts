/** A reply that the controls put in place of the real one. */
export interface PlannedReply {
  method?: string;
  /** An asterisk stands for one whole segment. */
  path: string;
  /** Without a status the request is only delayed; 0 breaks the connection. */
  status?: number;
  body?: unknown;
  headers: Record<string, string>;
  delay_ms: number;
  times: number;
  /** The call is carried out, and only its reply is late or lost. */
  carried_out?: boolean;
}

function matches(pattern: string, path: string): boolean {
  const wanted = pattern.split('/');
  const given = path.split('/');
  return (
    wanted.length === given.length &&
    wanted.every((segment, index) => segment === '*' || segment === given[index])
  );
}

/** The next replies of some paths, used up in the order they were planned. */
export class PlannedReplies {
  private replies: PlannedReply[] = [];

  add(reply: PlannedReply): void {
    this.replies.push({ ...reply });
  }

  list(): PlannedReply[] {
    return this.replies;
  }

  take(method: string, path: string): PlannedReply | undefined {
    const reply = this.replies.find(
      (planned) => (planned.method ?? method) === method && matches(planned.path, path),
    );
    if (reply) {
      reply.times--;
      this.replies = this.replies.filter(({ times }) => times > 0);
    }
    return reply;
  }
}
