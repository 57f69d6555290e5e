type Answer = (request: Request) => Response | Promise<Response>;

/**
 * Takes the place of the network in a test, for `fetch` and for axios, which stands on it there.
 * An origin without an answer can't be reached. Returns the list of requests that left.
 */
export function fakeNetwork(answers: Record<string, Answer>): Request[] {
  const requests: Request[] = [];
  jest.spyOn(globalThis, 'fetch').mockImplementation(async (input, init) => {
    const request = new Request(input, init);
    const answer = answers[new URL(request.url).origin];
    requests.push(request.clone());
    return Promise.race([(answer ?? unreachable)(request), rejectOnAbort(request.signal)]);
  });
  return requests;
}

const rejectOnAbort = (signal: AbortSignal) =>
  new Promise<never>((_, reject) => {
    signal.addEventListener('abort', () => reject(signal.reason));
  });

export const unreachable = (): never => {
  throw new TypeError('Failed to fetch');
};

/** A server that never answers. */
export const silence = () => new Promise<never>(() => {});

export const pathsOf = (requests: Request[]) => requests.map(({ url }) => new URL(url).pathname);
