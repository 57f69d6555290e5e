interface Depth {
  em: number;
  strong: number;
}

/** Text without its paired stars, and how many pairs of each kind enclose it. */
interface Stretch extends Depth {
  text: string;
}

interface StarRun {
  length: number;
  unpaired: number;
  canOpen: boolean;
  canClose: boolean;
  /** The pairs that end before its unpaired stars, and those that begin after them. */
  closes: Depth;
  opens: Depth;
}

type Token = string | StarRun;

const isSpace = (unit = ' ') => /\s/.test(unit);
const isPunctuation = (unit = ' ') => /[\p{P}\p{S}]/u.test(unit);

/** Whether stars between these two neighbours cling to the one that would be inside the pair. */
const clings = (inside?: string, outside?: string) =>
  !isSpace(inside) && (!isPunctuation(inside) || isSpace(outside) || isPunctuation(outside));

function tokenise(text: string): Token[] {
  return text.split(/(\*+)/).map((piece, at, pieces) => {
    if (!piece.startsWith('*')) return piece;
    const before = pieces[at - 1]?.at(-1);
    const after = pieces[at + 1]?.[0];
    return {
      length: piece.length,
      unpaired: piece.length,
      canOpen: clings(after, before),
      canClose: clings(before, after),
      closes: { em: 0, strong: 0 },
      opens: { em: 0, strong: 0 },
    };
  });
}

/** The rule of three: in `*a**b*` the inner run could face either way, and pairs with neither. */
const mayPair = (opener: StarRun, closer: StarRun) =>
  !(opener.canClose || closer.canOpen) ||
  (opener.length + closer.length) % 3 !== 0 ||
  opener.length % 3 === 0;

function pair(runs: StarRun[]): void {
  const openers: StarRun[] = [];
  for (const run of runs) {
    while (run.canClose && run.unpaired > 0) {
      const at = openers.findLastIndex((one) => one.unpaired > 0 && mayPair(one, run));
      const opener = openers[at];
      if (!opener) break;
      // Pairs don't cross: what was opened in between stays text.
      openers.length = at + 1;
      const stars = Math.min(2, opener.unpaired, run.unpaired);
      const kind = stars === 2 ? 'strong' : 'em';
      opener.unpaired -= stars;
      opener.opens[kind] += 1;
      run.unpaired -= stars;
      run.closes[kind] += 1;
    }
    if (run.canOpen) openers.push(run);
  }
}

export function splitAtStars(text: string): Stretch[] {
  const tokens = tokenise(text);
  pair(tokens.filter((token) => typeof token !== 'string'));

  const stretches: Stretch[] = [];
  let em = 0;
  let strong = 0;
  const append = (piece: string) => {
    if (piece === '') return;
    const last = stretches.at(-1);
    if (last?.em === em && last.strong === strong) last.text += piece;
    else stretches.push({ text: piece, em, strong });
  };
  for (const token of tokens) {
    if (typeof token === 'string') {
      append(token);
      continue;
    }
    em -= token.closes.em;
    strong -= token.closes.strong;
    append('*'.repeat(token.unpaired));
    em += token.opens.em;
    strong += token.opens.strong;
  }
  return stretches;
}
