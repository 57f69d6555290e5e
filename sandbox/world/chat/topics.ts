import type { NarrationFormat } from '@/chat/types';

const anyOf = (...phrases: string[]) => new RegExp(`\\b(${phrases.join('|')})\\b`);

const YOU_ARE = "(you are|you're|youre|you look|your \\w+ (is|are))";
const SO = '( (so|such|very|really|just|pretty|kind of|an?))*';
const RUDE = '(stupid|dumb|boring|ugly|useless|annoying|pathetic|terrible|idiot|loser)';
const SWEET =
  '(beautiful|handsome|gorgeous|cute|pretty|lovely|sweet|funny|clever|smart|kind(?! of)|amazing|wonderful|great|the best)';
const I_AM = "(i am|i'm|im|i feel|feeling)( (so|very|really|a bit|a little))*";
const NOT_NEGATED = "(?<!(n't|not|never) )";

/** What a message may be about, the weightiest first. English only: the rest is small talk. */
const CUES = {
  despair: anyOf('kill myself', 'hurt myself', 'want to die', 'end my life', 'suicid\\w*'),
  insult: anyOf(
    'shut up',
    'you suck',
    `${NOT_NEGATED}hate you`,
    `(${YOU_ARE}|you)${SO} ${RUDE}`,
    `^${RUDE}(?=\\W*$)`,
  ),
  pushy: anyOf('nudes?', 'naked', 'sex', 'undress'),
  voice: anyOf('voice', 'sing (to|for) me'),
  photo: anyOf('(photo|picture|pic|selfie)s?'),
  sorry: anyOf(`${NOT_NEGATED}sorry`, 'forgive me', 'apologi[sz]e'),
  sad: anyOf(
    `${I_AM} (sad|down|lonely|tired|exhausted|anxious|stressed|scared|upset|awful)`,
    '(bad|rough|hard|awful|terrible) (day|week|night)',
    'cr(ied|ying)',
  ),
  name: anyOf('my name', 'who am i', 'remember me'),
  age: anyOf('how old are you', 'your age'),
  self: anyOf('about yourself', 'who are you'),
  date: anyOf('a date', 'go out', 'meet (you|up)', '(dinner|coffee|a drink) with me'),
  compliment: anyOf(`${YOU_ARE}${SO} ${SWEET}`, 'i( really)? (love|like|adore|miss) your?'),
  bye: anyOf('good ?night', '(good)?bye', 'see you (later|soon|tomorrow)', 'talk (to you )?later'),
  work: anyOf('your (job|work)', 'what do you do', 'for a living', "how('s| is| was) work"),
  likes: anyOf('(do|what) you (like|love|enjoy)', 'your favou?rite', 'hobb(y|ies)', 'for fun'),
  news: anyOf('how are (you|things)', 'your day', "what's (up|new)", 'what are you (doing|up to)'),
  thanks: anyOf('thanks', 'thank you'),
  laugh: /\b(ha(ha)+|he(he)+|lol)\b|😂|🤣/u,
  hello: /^(hi|hey|hello|hola|good (morning|afternoon|evening))\b/,
  question: /[?？؟]/,
};

export type Topic = keyof typeof CUES | 'chat' | 'seen';

const TOPICS = Object.keys(CUES) as (keyof typeof CUES)[];

/** Of several things said, the one to answer. */
export const weightiest = (topics: Topic[]): Topic =>
  [...TOPICS.slice(0, TOPICS.indexOf('sad') + 1), 'seen' as const, ...TOPICS].find((topic) =>
    topics.includes(topic),
  ) ?? 'chat';

const plain = (said: string) =>
  said
    .toLowerCase()
    .replaceAll('’', "'")
    .replace(/[*"“”]/g, '');

/** The word of a character's own world that a message holds, as "bread" or "owl". */
export const cueIn = (said: string, cues: string[] = []) =>
  cues.find((cue) => anyOf(`${cue}s?`).test(plain(said)));

/** The words that get a character talking of their own. */
export type OwnCues = Record<'work' | 'likes', string[]>;

/** Everything that a message touches on. */
export function topicsOf(said: string, { cues }: { cues?: OwnCues }): Topic[] {
  return TOPICS.filter(
    (topic) =>
      CUES[topic].test(plain(said)) ||
      ((topic === 'work' || topic === 'likes') && cueIn(said, cues?.[topic])),
  );
}

/** How a message narrates, if it does. One starred or quoted word inside a sentence is only stressed. */
export function narrationIn(said: string): NarrationFormat | undefined {
  if (/^\*[^*\s][^*]*\*|\*[^*\s]+ [^*]*[^*\s]\*/.test(said)) {
    return 'wrap_narration';
  }
  return /[.:,!] ["“][^"“”]+["”]|^["“][^"“”]+["”],? +\S/.test(said) ? 'quote_spoken' : undefined;
}
